// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { renderView } from '#/foundation/renderView.fixture'
import english from '../../../translations/en-US.json'
import { VirtualList, type VirtualListProps } from './VirtualList'

type Row = { id: string; resource?: { id: string } }

// The list asks i18n for its end text while it renders, so the texts must be there before the
// first test runs.
i18n.init('en-US', english)

/**
 * One row has no resource and the other has a resource with a different id, so both ways to a
 * reported id are met.
 */
const ROWS: Row[] = [{ id: 'message' }, { id: 'entry', resource: { id: 'app' } }]

function show(props: Partial<VirtualListProps<Row>>) {
  return renderView(
    <VirtualList
      originalList={ROWS}
      scrollContainerRef={{ current: document.body }}
      itemRender={({ id }) => id}
      Empty={() => 'empty'}
      Skeleton={() => 'skeleton'}
      LoadingMore={() => 'more'}
      {...props}
    />,
  )
}

const END = english.Comment_NoMore_Text

// Once loading has stopped, rows are followed by the end text whether or not there is more, as the
// last two cases show.
test.each([
  { rows: 0, isLoading: false, hasMore: false, footer: 'empty' },
  { rows: 0, isLoading: true, hasMore: true, footer: 'skeleton' },
  { rows: 2, isLoading: true, hasMore: true, footer: 'more' },
  { rows: 2, isLoading: false, hasMore: false, footer: END },
  { rows: 2, isLoading: false, hasMore: true, footer: END },
])('$rows rows, loading $isLoading, more $hasMore: $footer', async ({ rows, isLoading, hasMore, footer }) => {
  const { host } = await show({ originalList: ROWS.slice(0, rows), isLoading, page: { hasMore } })
  expect(host.textContent).toBe(
    ROWS.slice(0, rows)
      .map(({ id }) => id)
      .join('') + footer,
  )
})

test('rows are reported by their resource, else by themselves', async () => {
  const { host } = await show({})
  const ids = [...host.querySelectorAll<HTMLElement>('[data-id]')].map(row => row.dataset.id)
  expect(ids).toEqual(['message', 'app'])
})

test('a list too short to scroll asks for its next page', async () => {
  const onReachEnd = vi.fn()
  // No scroll event is sent here: the call comes from the check that compares the height of the
  // list with the margin after drawing.
  await show({ onReachEnd })
  expect(onReachEnd).toHaveBeenCalled()
})
