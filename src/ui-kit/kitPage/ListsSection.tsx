/*
 * Runs the kit's lists on one made-up set of 600 cards: a masonry grid with pull to refresh, a
 * vertical and a horizontal virtual list, and a plain scroll area. Card sizes and colours are
 * computed from the index, so they are the same on each visit. The lists are joined to their
 * scroll boxes through refs.
 */
import { useRef, useState } from 'react'
import { wait } from '#/foundation/util/wait'
import { Chip } from '#/ui-kit/controls/Chip'
import { HorizontalVirtualList } from '#/ui-kit/lists/HorizontalVirtualList'
import { MasonryGrid, type MasonryGridHandle } from '#/ui-kit/lists/MasonryGrid'
import { PullToRefresh } from '#/ui-kit/lists/PullToRefresh'
import { ScrollArea } from '#/ui-kit/lists/ScrollArea'
import { VirtualList } from '#/ui-kit/lists/VirtualList'
import { Sample } from './Sample'

/**
 * A fixed height gives each list a window to scroll in. Without it the box would grow with its
 * content and there would be nothing to scroll.
 */
const FRAME = { height: 420 }
const CELL = { height: 28, borderRadius: 'var(--radius-4)' }

/**
 * Heights vary from 80 to 189 without randomness: index 0 gives 80, 1 gives 127, 2 gives 174, and
 * 3 wraps to 111, since 141 % 110 is 31.
 */
const cards = Array.from({ length: 600 }, (_, index) => ({
  id: String(index),
  width: 100,
  height: 80 + ((index * 47) % 110),
}))

/**
 * Neighbouring ids land 47 degrees apart on the colour wheel. CSS wraps larger angles, so id 8
 * with 376 degrees looks like 16.
 */
const colorOf = (id: string) => `hsl(${Number(id) * 47} 70% 82%)`

function Card({ id, height }: { id: string; height: number }) {
  return (
    <div style={{ height, padding: 8, borderRadius: 'var(--radius-12)', background: colorOf(id) }}>{id}</div>
  )
}

export function ListsSection() {
  // Given to the grid and also to PullToRefresh as checkPullableRef, which is how the two are
  // connected. A refresh just waits 1500 ms and changes no data.
  const gridRef = useRef<MasonryGridHandle>(null)
  // The ref object itself is passed on, not its current value, which is still null during the
  // first render.
  const listRef = useRef<HTMLDivElement>(null)
  const stripRef = useRef<HTMLDivElement>(null)
  // An index into cards, not an id. Tapping a strip cell stores the index that itemRender
  // received.
  const [selectedIndex, setSelectedIndex] = useState(3)

  return (
    <>
      <Sample name="PullToRefresh around a MasonryGrid" layout="frame">
        <PullToRefresh checkPullableRef={gridRef} onRefresh={() => wait(1500)}>
          <div style={FRAME}>
            <MasonryGrid
              ref={gridRef}
              data={cards}
              gap={6}
              noRepeated
              renderer={({ id, height }) => <Card id={id} height={height * 1.6} />}
            />
          </div>
        </PullToRefresh>
      </Sample>
      <Sample name="VirtualList" layout="frame">
        <div ref={listRef} style={{ ...FRAME, overflowY: 'auto' }}>
          <VirtualList
            originalList={cards}
            scrollContainerRef={listRef}
            gap={6}
            itemRender={({ id, height }) => <Card id={id} height={height} />}
          />
        </div>
      </Sample>
      <Sample name="VirtualList: first page on its way, and empty" layout="frame">
        <div style={{ ...FRAME, overflow: 'hidden' }}>
          <VirtualList originalList={[]} scrollContainerRef={listRef} itemRender={() => null} isLoading />
        </div>
        <VirtualList
          originalList={[]}
          scrollContainerRef={listRef}
          itemRender={() => null}
          Empty={() => <p style={{ padding: 16 }}>Nothing here yet</p>}
        />
      </Sample>
      <Sample name="HorizontalVirtualList" layout="frame">
        <div ref={stripRef} style={{ overflowX: 'auto', padding: 8 }}>
          <HorizontalVirtualList
            originalList={cards}
            scrollContainerRef={stripRef}
            gap={4}
            selectedIndex={selectedIndex}
            itemRender={({ id }, index) => (
              <button
                type="button"
                aria-label={id}
                style={{ ...CELL, width: '100%', background: colorOf(id) }}
                onClick={() => setSelectedIndex(index)}
              />
            )}
          />
        </div>
      </Sample>
      <Sample name="ScrollArea" layout="frame">
        <ScrollArea>
          <div style={{ display: 'flex', gap: 8, padding: 8 }}>
            {cards.slice(0, 20).map(({ id }) => (
              <Chip key={id}>Choice {id}</Chip>
            ))}
          </div>
        </ScrollArea>
      </Sample>
    </>
  )
}
