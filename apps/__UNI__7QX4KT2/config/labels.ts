/**
 * Maps the codes for weather, comparisons, humidity, haze and weekdays to the Chinese texts for
 * them; Sunday is 7, not 0.
 */
export const weatherKeyNames = { temperature: '温度', humidity: '湿度', pm: 'PM2.5' }
export const termTypeNames = { lt: '小于', eq: '等于', gt: '大于' }
export const humidityLevelNames = { dry: '干燥', cozy: '舒适', wet: '潮湿' }
export const hazeLevelNames = { 1: '霾', 2: '中度霾', 3: '重度霾', 4: '严重霾' }
export const weekdayNames = { 1: '一', 2: '二', 3: '三', 4: '四', 5: '五', 6: '六', 7: '日' }
