// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import DvTabMenu from './dv-tab-menu.vue'

beforeEach(() => {
  vi.useFakeTimers()
  // The test DOM does no layout, so the width is set by hand. All shifts of the track below are
  // multiples of these 300 px.
  vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(300)
})
afterEach(() => vi.useRealTimers())

const open = (selectIndex = 0) =>
  mount(DvTabMenu, {
    props: { tabList: [{ name: 'a' }, { name: 'b' }, { name: 'c' }], selectIndex },
    slots: { swiperItem: ({ item }: { item: { name: string } }) => `page ${item.name}` },
  })

test('pages are drawn when they come into reach, and stay', async () => {
  const menu = open()
  const pages = () => menu.findAll('.van-swipe-item').map(page => page.text())
  expect(pages()).toEqual(['page a', '', ''])
  await menu.findAll('button')[2]!.trigger('click')
  // Page b stays empty although it lies between a and c: only a page that is reached gets drawn,
  // and a keeps its content after it is left.
  expect(pages()).toEqual(['page a', '', 'page c'])
  expect(menu.emitted()).toMatchObject({ 'update:selectIndex': [[2]], onTabTap: [[2]], changeSwiper: [[2]] })
})

// Each row holds the first tab, the places of the finger as x,y offsets from its start, the
// milliseconds before it lifts and the expected events. A page is 300 px wide: -60 px within 100
// ms turns it as a flick, the same way in 900 ms doesn't, and -160 px does even when slow, being
// past the middle at 150.
test.for<[string, number, string, number, number[][] | undefined, ending?: string]>([
  ['a flick shows the next page', 0, '-20,0 -60,5', 100, [[1]]],
  ['a flick back shows the one before', 1, '60,5', 100, [[0]]],
  ['the first pixels of a flick may go anywhere', 0, '0,1 -20,2 -60,5', 100, [[1]]],
  ['a slow finger comes past the middle', 0, '-160,5', 900, [[1]]],
  ['a slow short way shows the same page', 0, '-60,5', 900, undefined],
  ['beyond the last page is nothing', 2, '-60,5', 100, undefined],
  ['who scrolls doesn’t swipe', 0, '-1,0 2,30 -60,40', 100, undefined],
  ['a finger that lifts where it began leaves the page there', 0, '-20,0 -75,0 0,0', 900, undefined],
  ['a back gesture, which takes the finger away, turns nothing', 1, '60,5', 100, undefined, 'touchcancel'],
])('%s', async ([, first, way, time, expected, ending = 'touchend']) => {
  const menu = open(first)
  await vi.advanceTimersByTimeAsync(100)
  const card = menu.find('.van-swipe-item').element.appendChild(document.createElement('p'))
  const finger = (name: string, x = 0, y = 0) => {
    const event = new Event(name, { bubbles: true, cancelable: true })
    card.dispatchEvent(Object.assign(event, { touches: [{ clientX: 200 + x, clientY: 200 + y }] }))
  }
  finger('touchstart')
  for (const place of way.split(' ')) finger('touchmove', ...place.split(',').map(Number))
  // A list that is loaded again takes the card from under the finger.
  card.remove()
  vi.advanceTimersByTime(time)
  // The touch ends on the element where it began. That element is detached by now, so the event no
  // longer bubbles to the menu, and the swipe must end all the same.
  finger(ending)
  await nextTick()
  const track = menu.find('.van-swipe__track')
  // This has to be read before the timers run out, while the track is still sliding.
  if (expected) expect(track.attributes('style')).toContain('transition-duration: 300ms')
  await vi.runAllTimersAsync()
  expect(menu.emitted('update:selectIndex')).toEqual(expected)
  expect(menu.emitted('changeSwiper')).toEqual(expected)
  // Without an event the track must rest at the page where it began: tab 2 gives -600px.
  const shown = expected?.[0]![0] ?? first
  expect(track.attributes('style')).toContain(`translateX(${-300 * shown}px)`)
})

test('a page that comes together with its tab is shown', async () => {
  const menu = open()
  // List and index change in one update, so index 3 names a page that wasn't there before; its
  // place is 3 × 300 = 900 px.
  await menu.setProps({ tabList: ['a', 'b', 'c', 'd'].map(name => ({ name })), selectIndex: 3 })
  await vi.runAllTimersAsync()
  expect(menu.find('.van-swipe__track').attributes('style')).toContain('translateX(-900px)')
})
