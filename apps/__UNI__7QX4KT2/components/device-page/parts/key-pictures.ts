import { picture } from '@home/config/environment'

const names =
  'fallow huike guanying shuimian qiye shengdian qichuang yule jiucan bangong yuedu gengduo bufang chefang lijia huijia quankai quanguan tongyong'

/** The addresses of the pictures that a scene key can have, as its binding keeps them. */
export const keyPictures = () => names.split(' ').map(name => picture(`common/scene-${name}.png`))

/** The file to show for an address: the one of double size. A key without a picture has the last of them. */
export const shownPicture = (address = picture('common/scene-tongyong.png')) =>
  address.replace(/(@2x)?\.png$/, '@2x.png')
