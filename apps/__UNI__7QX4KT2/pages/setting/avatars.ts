import { picture } from '@home/config/environment'

const avatar = (label: string, name: string) => ({ label, address: picture(`avatar/${name}@2x.png`) })

/** The pictures that a user can choose from; the address is what the cloud keeps. */
export const avatars = [
  avatar('老年/男', 'old-man-icon'),
  avatar('中年/男', 'young-men-icon'),
  avatar('小孩/男', 'child-men-icon'),
  avatar('老年/女', 'old-woman-icon'),
  avatar('中年/女', 'young-women-icon'),
  avatar('小孩/女', 'child-women-icon'),
  avatar('通用1', 'scenery-one'),
  avatar('通用2', 'scenery-two'),
  avatar('通用3', 'scenery-three'),
]

export const defaultAvatar = picture('avatar/scenery-one@2x.png')
export const defaultNickname = '请输入用户昵称'
