/** Provinces by their code, each with its capital and, for some, more cities; the last three have none. */
const provinces: Record<string, string> = {
  11: '北京市 北京市',
  12: '天津市 天津市',
  13: '河北省 石家庄市 唐山市 秦皇岛市',
  14: '山西省 太原市 大同市',
  15: '内蒙古自治区 呼和浩特市 包头市',
  21: '辽宁省 沈阳市 大连市',
  22: '吉林省 长春市 吉林市',
  23: '黑龙江省 哈尔滨市 齐齐哈尔市',
  31: '上海市 上海市',
  32: '江苏省 南京市 无锡市 徐州市 常州市 苏州市',
  33: '浙江省 杭州市 宁波市 温州市',
  34: '安徽省 合肥市 芜湖市',
  35: '福建省 福州市 厦门市',
  36: '江西省 南昌市 景德镇市',
  37: '山东省 济南市 青岛市',
  41: '河南省 郑州市 开封市 洛阳市',
  42: '湖北省 武汉市 黄石市',
  43: '湖南省 长沙市 株洲市',
  44: '广东省 广州市 韶关市 深圳市 珠海市 汕头市 佛山市',
  45: '广西壮族自治区 南宁市 柳州市 桂林市',
  46: '海南省 海口市 三亚市',
  50: '重庆市 重庆市',
  51: '四川省 成都市',
  52: '贵州省 贵阳市 六盘水市 遵义市',
  53: '云南省 昆明市',
  54: '西藏自治区 拉萨市',
  61: '陕西省 西安市 铜川市 宝鸡市',
  62: '甘肃省 兰州市',
  63: '青海省 西宁市',
  64: '宁夏回族自治区 银川市',
  65: '新疆维吾尔自治区 乌鲁木齐市',
  71: '台湾省',
  81: '香港特别行政区',
  82: '澳门特别行政区',
}

/** The provinces, or the cities of one. */
export function regionsBelow(code?: string): { name: string; adCode: string }[] {
  if (!code)
    return Object.entries(provinces).map(([key, text]) => ({
      name: text.split(' ')[0]!,
      adCode: `${key}0000`,
    }))
  const key = code.slice(0, 2)
  const [, ...cities] = (provinces[key] ?? '').split(' ')
  return cities.map((name, index) => ({ name, adCode: `${key}0${index + 1}00` }))
}
