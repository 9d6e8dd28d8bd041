import type { IrBrand } from '@home/api/infrared'

export interface BrandSection {
  letter: string
  items: IrBrand[]
}

const initials = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#']

/** The brands by initial, without the initials that have none. */
export const brandSections = (byInitial: Record<string, IrBrand[]>): BrandSection[] =>
  initials.map(letter => ({ letter, items: byInitial[letter] ?? [] })).filter(({ items }) => items.length)

/** The brands whose name or its pronunciation holds the text. */
export function searchBrands(sections: BrandSection[], text: string): IrBrand[] {
  const part = text.toLowerCase()
  return sections
    .flatMap(({ items }) => items)
    .filter(({ bn, pinyin }) => [bn, pinyin].some(name => name?.toLowerCase().includes(part)))
}
