import type { SiteInspectionItemGroup } from '@estate/common/api/equipment/local-inspection'
import type { MarkGroup } from '@estate/components/route/marks'

/** A standard with its items as they are marked on the screen. */
interface Marks extends MarkGroup {
  standard: SiteInspectionItemGroup
}

export const marksOf = (standards: SiteInspectionItemGroup[]): Marks[] =>
  standards.map(standard => ({
    standard,
    name: standard.inspectionName,
    items: standard.items.map(({ inspectionItem, itemCheckResult }) => ({
      text: inspectionItem,
      isAbnormal: Number(itemCheckResult) > 1,
    })),
  }))

export const markedStandards = (marks: Marks[]): SiteInspectionItemGroup[] =>
  marks.map(({ standard, items }) => ({
    ...standard,
    items: standard.items.map((item, index) => ({
      ...item,
      itemCheckResult: items[index]!.isAbnormal ? 2 : 1,
    })),
  }))
