import { failureText, type RequestResult } from '@platform/http'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import { computed, shallowReactive } from 'vue'
import {
  getCarParks,
  getParkPlaces,
  getParkPlaceTypes,
  getParkRegions,
  type CarPark,
  type ParkPlace,
  type ParkRegion,
} from '@estate/common/api/car/parking'
import { mapData } from '@estate/common/api/request'
import { parkPlaceTypeText } from './park-rows'
import { ask } from '../ask'
import DvActionSheet from '../dv-action-sheet/dv-action-sheet.vue'
import { withoutEndedRule } from './place-rules'

/** Where a car may park, from the whole to the part. */
interface Chosen {
  park?: CarPark
  /** "0" public, "1" owned, "2" rented. */
  type?: string
  region?: ParkRegion
  place?: ParkPlace
}
export type Level = keyof Chosen

interface LevelRow<Item> {
  label: string
  hint: string
  /** What the user reads who chooses a part of it first. */
  missing: string
  load(chosen: Required<Chosen>, personId: string): Promise<RequestResult<Item[]>>
  name(item: Item): string
  id(item: Item): string
}

const rows: { [L in Level]: LevelRow<NonNullable<Chosen[L]>> } = {
  park: {
    label: '车场',
    hint: '请选择停车场',
    missing: '请选择车场',
    load: () => getCarParks(),
    name: ({ parkName }) => parkName,
    id: ({ parkId }) => parkId,
  },
  type: {
    label: '车位类型',
    hint: '请选择车位类型',
    missing: '请选择车位类型',
    load: ({ park: { parkId } }, personId) => getParkPlaceTypes({ personId, parkId }),
    name: parkPlaceTypeText,
    id: String,
  },
  region: {
    label: '车位地址',
    hint: '请选择车位地址',
    missing: '请选择车位地址',
    load: ({ park: { parkId }, type }, personId) => getParkRegions({ personId, parkId, relType: type }),
    name: ({ parkRegionName }) => parkRegionName,
    id: ({ parkRegionId }) => parkRegionId,
  },
  place: {
    label: '车位号',
    hint: '请选择车位号',
    missing: '请选择车位号',
    async load({ type, region: { parkRegionId } }, personId) {
      const answer = await getParkPlaces({ personId, parkRegionId, relType: type })
      return mapData(answer, places => places.map(place => withoutEndedRule(place)))
    },
    name: ({ placeName }) => placeName,
    id: ({ placeId }) => placeId,
  },
}
const levels = Object.keys(rows) as Level[]
const below = (level: Level) => levels.slice(levels.indexOf(level) + 1)

interface Options {
  /** Whose places are offered. */
  personId: () => string
  /** Finds that person, if need be. Without one no types are loaded. */
  findPerson?: () => Promise<RequestResult<string>>
  /** The user reads it who chooses a type before that person is known. */
  missingPerson?: () => string | false
  /** Loads each level by itself, and takes what has no alternative. */
  fills?: boolean
  /** A level has another value, and those below it have none. */
  changed: (level: Level) => void
}

/** The choice of a parking place, level by level. Whatever changes at one level clears everything below it. */
export function usePlaceChoice(page: Page, { personId, findPerson, missingPerson, fills, changed }: Options) {
  const chosen = shallowReactive<Chosen>({})
  const lists = shallowReactive<{ [L in Level]?: NonNullable<Chosen[L]>[] }>({})
  const latest = page.latest()

  const rowOf = (level: Level) => rows[level] as LevelRow<unknown>
  /** Public places have no numbers. */
  const shown = computed(() =>
    levels.filter(level => level !== 'place' || (chosen.type !== undefined && chosen.type !== '0')),
  )
  const isOnlyOne = (level: Level) => !!fills && !!chosen[level] && lists[level]?.length === 1

  async function load(level: Level): Promise<unknown[] | undefined> {
    const isLatest = latest()
    const ask = async () => {
      const person = level === 'type' && (await findPerson?.())
      if (person && !person.success) return person
      return rowOf(level).load(chosen as Required<Chosen>, personId())
    }
    const answer = await page.loading(ask())
    if (!isLatest()) return
    if (!answer.success) return void toast(failureText(answer))
    Object.assign(lists, { [level]: answer.data })
    return answer.data
  }

  async function fill(level: Level) {
    const list = await load(level)
    if (list?.length === 1) await choose(level, list[0])
  }

  /** Forgets a level and all below it. */
  function clear(level: Level) {
    latest.forget()
    for (const lower of [level, ...below(level)]) {
      delete chosen[lower]
      delete lists[lower]
    }
  }

  async function choose(level: Level, item: unknown) {
    const { id } = rowOf(level)
    const present = chosen[level]
    if (present !== undefined && id(present) === id(item)) return
    const [next] = below(level)
    if (next) clear(next)
    Object.assign(chosen, { [level]: item })
    changed(level)
    if (fills && next && shown.value.includes(next)) await fill(next)
  }

  function missingBefore(level: Level) {
    for (const upper of levels.slice(0, levels.indexOf(level))) {
      if (chosen[upper] === undefined) return rows[upper].missing
      const message = upper === 'park' && missingPerson?.()
      if (message) return message
    }
    return ''
  }

  async function offer(level: Level) {
    const message = missingBefore(level)
    if (message) return toast(message)
    const list = lists[level] ?? (await load(level))
    if (!list || isOnlyOne(level) || page.isGone) return
    const index = await ask(DvActionSheet, { itemList: list.map(rowOf(level).name) })
    if (index !== undefined) await choose(level, list[index])
  }

  return {
    chosen,
    clear,
    offer,
    fill,
    /** The rows of a form. */
    rows: computed(() =>
      shown.value.map(level => ({
        level,
        label: rows[level].label,
        hint: rows[level].hint,
        value: chosen[level] === undefined ? '' : rowOf(level).name(chosen[level]),
        isFixed: isOnlyOne(level),
      })),
    ),
  }
}

export type PlaceChoice = ReturnType<typeof usePlaceChoice>
