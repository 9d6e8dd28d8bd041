/** One button of the action bar. */
export interface DetailButtonItem {
  name: string
  icon?: string
  disabled?: boolean
  event?: () => void
}

/**
 * Where the buttons stand: the last two at the right, the last but one small if it has a picture. What comes before
 * them is a small button, or from four on a sheet.
 */
export function buttonPlaces(buttons: DetailButtonItem[]) {
  const [beforeLast, last] = buttons.length > 1 ? buttons.slice(-2) : [undefined, ...buttons]
  const others = buttons.slice(0, -2)
  const isSmall = others.length > 0 && !!beforeLast?.icon
  return {
    sheet: others.length > 1 ? others : [],
    small: [...(others.length === 1 ? others : []), ...(isSmall ? [beforeLast] : [])],
    wide: [isSmall ? undefined : beforeLast, last].filter(button => !!button),
  }
}
