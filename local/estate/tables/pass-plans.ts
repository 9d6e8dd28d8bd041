/** Which doors the residents of the estate can pass. */
export const passPlanRows: [name: string, rules: string[], isNew?: boolean][] = [
  ['业主标准方案', ['GATE', 'UNIT_LADDER', 'UNIT_LIFT']],
  ['家属通行方案', ['HOUSEHOLD_GATE', 'HOUSEHOLD_LADDER', 'UNIT_LIFT'], true],
  ['租客限时方案', ['FRAME_GATE', 'UNIT_LADDER']],
]
