export interface Size {
  width: number
  height: number
}

/** Where a picture lies in an area, in the area's pixels. */
export interface Place extends Size {
  x: number
  y: number
}

/** The picture covers the whole area, centred; what sticks out is cut off equally on both sides. */
export function computeCoverFit({ width, height }: Size, area: Size): Place {
  const isWide = width / height > area.width / area.height
  const drawn = isWide
    ? { width: (width * area.height) / height, height: area.height }
    : { width: area.width, height: (height * area.width) / width }
  return { ...drawn, x: (area.width - drawn.width) / 2, y: (area.height - drawn.height) / 2 }
}

const between = (value: number, low: number, high: number) => Math.min(high, Math.max(low, value))

/** Moves a picture; no part of the area is ever left empty. */
export const moved = (place: Place, x: number, y: number, area: Size): Place => ({
  ...place,
  x: between(place.x + x, area.width - place.width, 0),
  y: between(place.y + y, area.height - place.height, 0),
})

/** Zooms by a factor, up to 8 times the fitting size; the point of the area keeps what it shows. */
export function zoomed(place: Place, factor: number, point: { x: number; y: number }, area: Size): Place {
  const fit = computeCoverFit(place, area)
  const width = between(place.width * factor, fit.width, fit.width * 8)
  const scale = width / place.width
  const grown = {
    width,
    height: place.height * scale,
    x: point.x - (point.x - place.x) * scale,
    y: point.y - (point.y - place.y) * scale,
  }
  return moved(grown, 0, 0, area)
}
