import type { IrBrand } from '../../api/infrared'

export interface BrandSection {
  initial: string
  brands: IrBrand[]
}

const initials = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#']

/** The brands by initial, without the initials that have none. */
export const brandSections = (byInitial: Record<string, IrBrand[]> = {}): BrandSection[] =>
  initials
    .map(initial => ({ initial, brands: byInitial[initial] ?? [] }))
    .filter(({ brands }) => brands.length)

/** The brands whose name or its pronunciation holds the text. */
export function searchBrands(sections: BrandSection[], text: string): IrBrand[] {
  const part = text.toLowerCase()
  return sections
    .flatMap(({ brands }) => brands)
    .filter(({ bn, pinyin = '' }) => [bn, pinyin].some(name => name.toLowerCase().includes(part)))
}
