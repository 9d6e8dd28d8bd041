import { initialOf } from '@platform/pinyin'

export interface PlaceGroup<Place> {
  letter: string
  items: Place[]
}

const { compare } = new Intl.Collator('zh-Hans-CN')
const digitOf = (name: string) => Number(/^\d/.exec(name)?.[0] ?? 0)

/** Cities or projects under their letters; those with digits or without a name come last, under "#". */
export function groupPlaces<Place extends { name: string }>(places: Place[]): PlaceGroup<Place>[] {
  const groups = new Map<string, Place[]>()
  for (const place of places) {
    const letter = initialOf(place.name)
    groups.set(letter, [...(groups.get(letter) ?? []), place])
  }
  const rank = (letter: string) => (letter === '#' ? 'ZZ' : letter)
  return [...groups]
    .sort(([a], [b]) => (rank(a) < rank(b) ? -1 : 1))
    .map(([letter, items]) => ({
      letter,
      items: items.sort((a, b) => digitOf(a.name) - digitOf(b.name) || compare(a.name, b.name)),
    }))
}

export function findPlaces<Place extends { name: string }>(groups: PlaceGroup<Place>[], text: string) {
  const wanted = text.trim().toLowerCase()
  return groups
    .map(({ letter, items }) => ({
      letter,
      items: items.filter(({ name }) => name.toLowerCase().includes(wanted)),
    }))
    .filter(({ items }) => items.length)
}
