/*
 * Builds the sections of a filter and keeps their selection in the `select` flag of each choice.
 * New sections start with their first choice selected, `select` moves the flag by comparing
 * `btn_key`, and `chosenChoices` reads it back. Because `select` writes into the records,
 * `usualSections` copies the shared choices on each call; otherwise one page's selection would
 * show up in another.
 */
import type { FilterChoice, FilterSection } from './filter-choices.vue'

export const dateChoices: FilterChoice[] = [
  { name: '全部', btn_key: 'time_all', value: '' },
  { name: '当天', btn_key: 'time_day', value: '1' },
  { name: '昨天', btn_key: 'time_yesterday', value: '2' },
  { name: '本周', btn_key: 'time_week', value: '3' },
  { name: '本月', btn_key: 'time_month', value: '4' },
]

const statusChoices: FilterChoice[] = [
  { name: '全部', btn_key: 'all', value: 'ALL' },
  { name: '待接单', btn_key: 'WAIT_ACCEPT', value: 'WAIT_ACCEPT' },
  { name: '待分派', btn_key: 'ASSIGNED', value: 'ASSIGNED' },
  { name: '处理中', btn_key: 'PROCESSING', value: 'PROCESSING' },
  { name: '已完成', btn_key: 'DONE', value: 'DONE' },
]

/** The sections of a page that gives none. */
export const usualSections = (): FilterSection[] =>
  [
    { sectionName: '状态', subList: statusChoices },
    { sectionName: '巡检日期', subList: dateChoices },
  ].map(({ sectionName, subList }) => ({
    sectionName,
    subList: subList.map((choice, index) => ({ ...choice, select: index === 0 })),
  }))

/** Selects one choice of a section: the first, where none is named. */
export const select = ({ subList }: FilterSection, chosen = subList[0]) =>
  subList.forEach(choice => (choice.select = choice.btn_key === chosen?.btn_key))

/**
 * Gives one entry per section, in their order, so a caller can go by position: a section with
 * nothing selected yields an empty object.
 */
export const chosenChoices = (sections: FilterSection[]): Partial<FilterChoice>[] =>
  sections.map(({ subList }) => subList.findLast(choice => choice.select) ?? {})

/** A section of texts with their codes; the first is selected. */
export const sectionOf = (sectionName: string, codes: Record<string, string>): FilterSection => ({
  sectionName,
  subList: Object.entries(codes).map(([name, value], index) => ({
    name,
    value,
    btn_key: name,
    select: index === 0,
  })),
})
