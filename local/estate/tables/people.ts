export const departmentRows: [name: string, isStation?: boolean][] = [
  ['项目管理部'],
  ['工程部'],
  ['客服部'],
  ['秩序部'],
  ['环境部'],
  ['东区服务站', true],
  ['行政部'],
]

export const staffRows: [name: string, letter: string, department: string, post: string][] = [
  ['郭振华', 'G', '项目管理部', '1'],
  ['林国栋', 'L', '项目管理部', '2'],
  ['陈建国', 'C', '工程部', '4'],
  ['何文斌', 'H', '工程部', '3'],
  ['孙涛', 'S', '工程部', '5'],
  ['王强', 'W', '工程部', '6'],
  ['李志明', 'L', '工程部', '6'],
  ['赵磊', 'Z', '工程部', '6'],
  ['周鹏', 'Z', '工程部', '6'],
  ['黄丽娟', 'H', '客服部', '4'],
  ['吴敏', 'W', '客服部', '6'],
  ['郑雪', 'Z', '客服部', '6'],
  ['马超群', 'M', '秩序部', '4'],
  ['刘勇', 'L', '秩序部', '5'],
  ['杨帆', 'Y', '秩序部', '6'],
  ['徐刚', 'X', '秩序部', '6'],
  ['1号岗亭', '#', '秩序部', '6'],
  ['罗秀英', 'L', '环境部', '4'],
  ['高翠兰', 'G', '环境部', '6'],
  ['谢芳', 'X', '环境部', '6'],
  ['邓佳', 'D', '东区服务站', '6'],
  ['冯晓东', 'F', '东区服务站', '6'],
]

/** Departments of the large project, and how its staff are called: surnames with their letters, and given names. */
export const largeDepartments = [
  ['工程部', '客服部', '秩序部', '环境部', '绿化部', '安防中心', '财务部', '人事行政部', '经营部'],
  Array.from({ length: 30 }, (_, index) => `第${index + 1}服务组`),
].flat()
export const surnames: Record<string, string> = {
  A: '艾安',
  B: '白包',
  C: '蔡曹陈程',
  D: '邓丁董',
  F: '方冯傅',
  G: '高郭',
  H: '韩何黄洪',
  J: '江金',
  K: '康柯',
  L: '李梁林刘',
  M: '马毛',
  N: '倪聂',
  O: '欧区',
  P: '潘彭',
  Q: '秦仇',
  R: '任阮',
  S: '沈宋苏单',
  T: '谭唐',
  W: '王吴魏',
  X: '谢徐许解',
  Y: '杨叶余',
  Z: '张赵郑曾查',
}
export const givenNames = [
  ...['志远', '文静', '晓峰', '雨桐', '建华', '丽萍', '俊杰', '淑芬', '国庆', '思琪', '海涛', '玉兰', '明哲'],
  ...['佳怡', '永强', '春燕', '子轩', '秀珍', '一鸣', '梦洁', '伟', '芳', '磊', '敏', '欣妍', '德胜', '慧敏'],
]

export const residentRows = [
  '林晓梅',
  '张浩然',
  '周子涵',
  '吴建平',
  '陈思远',
  '黄雅琴',
  '蔡明辉',
  '许静怡',
  '郑海波',
  '苏婉清',
  '高远',
]

/** Residents whom staff have registered, and how far their faces have come on the way to the doors. */
export const registeredRows: Record<string, string> = {
  周子涵: '',
  苏婉清: '1',
  郑海波: '2',
  黄雅琴: '0',
  吴建平: '4',
  高远: '2',
}
