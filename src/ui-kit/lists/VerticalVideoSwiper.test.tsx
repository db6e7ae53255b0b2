// @vitest-environment happy-dom
import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { renderView } from '#/foundation/renderView.fixture'
import { emptyList } from '#/foundation/state/pagedList'
import { useToastStore } from '#/foundation/util/Toast'
import english from '../../../translations/en-US.json'
import { VerticalVideoSwiper } from './VerticalVideoSwiper'

/**
 * The height of one page, and so the distance between two scroll positions: page 6 begins at 4800.
 */
const PAGE_PX = 800

i18n.init('en-US', english)
const onLoadMore = vi.fn()
const onChange = vi.fn()
let host: HTMLElement
let feed: HTMLElement

async function show(hasMore: boolean) {
  const items = Array.from({ length: 10 }, (_, index) => ({ id: String(index) }))
  const view = await renderView(
    <VerticalVideoSwiper
      list={{ ...emptyList<{ id: string }>(), items, hasMore }}
      onLoadMore={onLoadMore}
      onChange={onChange}
      renderItem={({ id }, isOpen) => <p>{isOpen ? `open ${id}` : id}</p>}
    />,
  )
  host = view.host
  feed = host.firstElementChild as HTMLElement
  // The test DOM does no layout and would report a height of 0, from which no page could be worked
  // out.
  Object.defineProperty(feed, 'clientHeight', { value: PAGE_PX })
}

/**
 * Sets the position and sends the event by hand, standing in for a swipe that has come to rest on
 * a page.
 */
const goTo = (index: number) =>
  act(async () => {
    feed.scrollTop = index * PAGE_PX
    feed.dispatchEvent(new Event('scroll'))
  })

/** A finger moves up by so much, and nothing gives way. */
const push = (px: number) =>
  act(async () => {
    // Pages out of view are inert, so this finds the paragraph of the open one.
    const page = feed.querySelector('section:not([inert]) p')
    // A positive `px` is a finger going up: 60 ends at 340, while -60 ends lower down at 460.
    for (const [type, clientY] of [['touchstart', 400] as const, ['touchend', 400 - px] as const]) {
      const touches = [{ clientX: 0, clientY }]
      page?.dispatchEvent(
        Object.assign(new Event(type, { bubbles: true }), { touches, changedTouches: touches }),
      )
    }
  })

beforeEach(() => {
  vi.clearAllMocks()
  // The store is shared by all tests here; a notice left from one would be counted in the next.
  useToastStore.setState({ notices: [] })
})

test('only the page in view and its neighbours are drawn, and the next ones are asked for in time', async () => {
  await show(true)
  await goTo(6)
  // The texts of pages 5, 6 and 7 run together: "5", "open 6", "7". With three pages still to come
  // nothing is asked for; on page 7, with two left, the next ones are.
  expect([feed.textContent, onLoadMore.mock.calls.length]).toEqual(['5open 67', 0])
  await goTo(7)
  expect([onChange.mock.lastCall, onLoadMore.mock.calls.length]).toEqual([[{ id: '7' }], 1])
})

// A notice needs both an end of the list and enough travel. 10 px on the first page is too short,
// and on page 5 there is a neighbour to go to. The last page speaks up because `hasMore` is false.
test.each([
  { at: 0, px: -60, says: [english.Common_Filter_Swipe_First_Toast] },
  { at: 0, px: -10, says: [] },
  { at: 5, px: -60, says: [] },
  { at: 9, px: 60, says: [english.Common_Filter_Swipe_Last_Toast] },
])('a finger that moves $px px up on page $at hears $says', async ({ at, px, says }) => {
  await show(false)
  await goTo(at)
  await push(px)
  expect(useToastStore.getState().notices.map(({ content }) => content)).toEqual(says)
})

test('who cannot swipe turns the pages with buttons, and hears which one has come', async () => {
  await show(false)
  const [previous, next] = host.querySelectorAll('button')
  await act(async () => previous.click())
  // On the first page there is nothing before it, so the button brings a notice.
  expect(useToastStore.getState().notices).toHaveLength(1)
  feed.scrollBy = vi.fn()
  await act(async () => next.click())
  expect(feed.scrollBy).toHaveBeenCalledWith(expect.objectContaining({ top: PAGE_PX }))
  await goTo(1)
  // The index counts from 0 and the label from 1, so index 1 reads as 2.
  expect(next.textContent).toBe('Next 2 / 10')
})
