import { computed, ref, shallowRef, toRaw, watch } from 'vue'
import { bus } from '@platform/bus'
import { usePage } from '@platform/page'
import { getGroupControlList, type GroupControlScene } from '@home/api/group-control'
import { getSceneList } from '@home/api/scene'
import { globalData } from '@home/config/environment'
import { enterFamily, loadFamilies, loadRole } from '@home/store/family'
import { mainStore } from '@home/store/main'
import type { SceneRecord } from '@home/store/scene-types'
import type { SpaceRecord } from '@home/store/types'
import { sleep } from '@home/utils/methods'

/** The cloud needs a moment until its lists tell what was just done. */
const settling = 600

/** The current family's scenes and group controls, kept up to date. The home network knows those of the last answer. */
export function useSceneLists() {
  const store = mainStore()
  const scenes = computed<SceneRecord[]>(() => toRaw(store.sceneListData))
  const groups = shallowRef<GroupControlScene[]>([])
  const listState = ref<'waiting' | 'listed' | 'failed'>('waiting')
  const isLanMode = ref(globalData.lanEnv)

  const page = usePage({ show: update, pullDown: () => load() })
  const loading = page.latest()

  function update() {
    void load()
    if (!globalData.lanEnv && store.curFamilyData.spaceId) void loadFamilies()
  }

  let settled = Promise.resolve()
  let underWay = Promise.resolve()
  /** Ends when the lists show the answer to this question or to the one that has taken its place. */
  const load = () => (underWay = ask())

  async function ask(): Promise<void> {
    const isLatest = loading()
    const { spaceId } = store.curFamilyData
    if (listState.value === 'failed') listState.value = 'waiting'
    if (!spaceId) {
      // The family that is found has its lists loaded by itself.
      const isAnswered = await enterFamily()
      if (isLatest()) listState.value = isAnswered ? 'listed' : 'failed'
      return
    }
    const isRoleKnown = globalData.lanEnv || !!store.curRoleData.roleCode || loadRole()
    await settled
    const [list, groupList] = await Promise.all([getSceneList(spaceId), getGroupControlList(spaceId)])
    if (!isLatest()) return page.isGone ? undefined : underWay
    if (list) store.getSceneListData(list)
    // What can't be had stays as it was.
    if (groupList || globalData.lanEnv) groups.value = groupList ?? []
    listState.value = (list && groupList) || globalData.lanEnv ? 'listed' : 'failed'
    // Without their role an owner can neither add nor edit: that can be asked for again, too.
    if (!(await isRoleKnown) && isLatest()) listState.value = 'failed'
  }

  watch(
    () => store.curFamilyData.spaceId,
    () => {
      groups.value = []
      listState.value = 'waiting'
      void load()
    },
  )
  page.on(bus, 'lanNetWorkUpdate', (isLan: boolean) => {
    isLanMode.value = isLan
    update()
  })

  return {
    /** None to choose from while the cloud is away. */
    families: computed(() => (isLanMode.value ? [] : store.allFamilyData)),
    scenes,
    groups,
    listState,
    load,
    /** After a change: lists that were asked for before it count for nothing. */
    loadChanged() {
      settled = sleep(settling)
      return load()
    },
    chooseFamily(family: SpaceRecord) {
      store.setCurFamilyData(family)
      store.getRefresh(true)
      store.getCurrTabActive('0')
    },
  }
}
