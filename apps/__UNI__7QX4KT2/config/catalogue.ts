/**
 * Builds the built-in product catalogue and looks entries up by product or category. A compact
 * table gives each category's label, panel and serials, and every serial becomes one entry whose
 * id is 0ZV, category and serial: SP03 with 00200 becomes 0ZVSP0300200. Exceptions are looked up
 * by that id and spread last, so they override the category's panel or even the id itself. Both
 * finders take the list as an argument, return its first match, and give undefined when there is
 * none.
 */
export interface ProductCatalogueEntry {
  label: string
  categoryCode: string
  /**
   * An exception turns serial 00102 of SP03 into 0DVSP0300102, so looking up 0ZVSP0300102 in the
   * built-in list finds nothing.
   */
  productId: string
  /** Name of the panel that shows the device. */
  component: string
  /**
   * In the built-in list only GW02 entries have this, so readers must allow for its absence.
   */
  extendedField?: { hasGetaway: boolean; hasTemperatureController: boolean }
  hasScene: boolean
}

/** Category, name, panel, and the part of each product id behind the prefix and the category. */
const categories: [code: string, label: string, component: string, serials: string][] = [
  ['GW00', '多模网关', 'getway-page', '00103'],
  [
    'GW02',
    '中控屏',
    'centercontrolpanel-page',
    '00004 00104 00204 00304 00404 00504 00604 00704 0090C 00A0M 00B0N 00C0O 00D0P 00E0Q 00F0R 00G0S 00H0T 00J0V 00K0W 00L0X 00M0Y 00N0Z 00P01',
  ],
  [
    'SP00',
    '场景面板',
    'sceneswitch-page',
    '00G06 00K06 00L06 00V06 00U06 00T06 00M06 00N06 00P06 00W0B 00X0C 01007 01108 01209 0130A 0140B',
  ],
  [
    'SP01',
    '开关面板',
    'canelswitch-page',
    '00907 00R05 00C05 00S08 00D05 00Q05 00E05 00P05 00J05 00K05 00L05 00M05 00F05 00G05 00H05 00U0A 00V0B 00W0C 00X0D 00U0A 00V0B 00W0C 00X0D 01008 01109 0120A 0130B',
  ],
  ['SP02', '窗帘面板', 'curtain-page', '00003 00103 00203 00303 00403 0050D 0060E 0070F 0060E 0070F 0080G'],
  ['SP03', '调光面板', 'dimmerswitch-page', '00102 00200 00400 00600'],
  ['SP04', '多功能面板', 'multifunction-page', '0000B 0020B 0030B 0040E 0050F 0060G 0070H'],
  ['SP05', '空调面板', 'air-conditioner-page', '00108 00208 00308 00508 0060H'],
  ['SP06', '新风面板', 'new-trend-page', '0010C 0020C 0030C 0050H'],
  ['SP07', '地暖面板', 'underfloor-heating-page', '0010F 0020F 0030F 0040H'],
  ['SS00', '门磁探测器', 'doorcontact-page', '00107'],
  ['SS01', '人体运动感应器', 'humanmotion-page', '00104'],
  ['SS02', '人体存在感应器', 'humanpresence-page', '00100'],
  ['SS03', '水浸探测器', 'waterimmersion-page', '00103'],
  ['SS04', '烟感探测器', 'smokealarm-page', '00108'],
  ['SS05', '燃气探测器', 'gas-page', '0010B'],
  ['SS06', '无线紧急按钮', 'emergencybutton-page', '0010F'],
  ['CT00', '窗帘电机', 'curtainmotor-page', '00100 0030X 0040Y 00200'],
  ['SL00', '智能门锁', 'intelligentdoorlock-page', '00209'],
  ['GW01', '集中器', 'concentrator-page', '00000 00100 00200 00400 00608'],
  ['SS07', '人体存在运动传感器', 'humanbodymotion-page', '0000C 0010C'],
  ['IR00', '红外遥控器', 'hwvirtualdevice-page', '0040E 0000E 0010E 0020E 0030E'],
  ['SS08', '温湿度传感器', 'temperaturesensor-page', '0000H'],
  ['SS09', '环境探测器', 'environmentaldetector-page', '0000K 0010L'],
  ['SL01', '推拉锁', 'pushpulllock-page', '00003'],
]

/** Products that don't follow their category. */
const exceptions: Record<string, Partial<ProductCatalogueEntry>> = {
  '0ZVSP020050D': { component: 'nonIntegrated-cirtain-page' },
  '0ZVSP0300102': { productId: '0DVSP0300102' },
  '0ZVSP0500508': { component: 'hwvirtualdevice-page' },
  '0ZVIR000040E': { component: 'hwdevice-page' },
  '0ZVSS090010L': { component: 'environmentaldetectorco2-page' },
}

/**
 * Bare serials, compared only within GW02; 00104 also exists under SS01, where this list has no
 * effect.
 */
const screensWithoutGateway = '00104 00304 00504 00704 0090C 00E0Q 00J0V 00L0X'.split(' ')
/**
 * Category and serial without the 0ZV prefix, which is the form that `hasScene` compares; with the
 * prefix an entry would never match. GW0100608 isn't listed and so has scenes.
 */
const withoutScenes = ['GW0000103', 'GW0100000', 'GW0100100', 'GW0100200', 'GW0100400']

/** The catalogue that the application brings along; the server's copy replaces it at start-up. */
export const defaultCategoryCodeList: ProductCatalogueEntry[] = categories.flatMap(
  ([categoryCode, label, component, serials]) =>
    serials.split(' ').map(serial => ({
      label,
      categoryCode,
      productId: `0ZV${categoryCode}${serial}`,
      component,
      hasScene: !withoutScenes.includes(categoryCode + serial),
      ...(categoryCode === 'GW02' && {
        extendedField: {
          hasGetaway: !screensWithoutGateway.includes(serial),
          hasTemperatureController: false,
        },
      }),
      ...exceptions[`0ZV${categoryCode}${serial}`],
    })),
)

export const findProduct = (list: ProductCatalogueEntry[], productId?: string) =>
  list.find(entry => entry.productId === productId)

/**
 * The first entry stands for the whole category, so the order of the serials matters: IR00 begins
 * with 0040E and yields hwdevice-page, while 0000E in front would yield hwvirtualdevice-page.
 */
export const findCategory = (list: ProductCatalogueEntry[], categoryCode?: string) =>
  list.find(entry => entry.categoryCode === categoryCode)
