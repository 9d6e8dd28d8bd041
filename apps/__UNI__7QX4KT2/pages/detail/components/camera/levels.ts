const names = ['流畅', '标清', '高清', '超清', '极清']

/** What a picture level is called; a camera may report one that can't be chosen. */
export const levelName = (level?: number) => names[level ?? -1] ?? 'unknown'

export const offeredLevels = [1, 2, 3]
