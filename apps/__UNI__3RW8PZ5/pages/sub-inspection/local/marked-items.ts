import { defineStore } from 'pinia'
import type { SiteInspectionItemGroup } from '@estate/common/api/equipment/local-inspection'

/** The marks of a point, on their way from its items to the page that records the evidence. */
export const useMarkedItems = defineStore('casheStore', {
  state: () => ({ localinspectionitem: [] as SiteInspectionItemGroup[] }),
  actions: {
    casheLocalinspectionitem(groups: SiteInspectionItemGroup[]) {
      this.localinspectionitem = groups
    },
  },
})
