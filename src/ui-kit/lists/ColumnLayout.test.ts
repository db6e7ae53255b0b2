// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { ColumnLayout } from './ColumnLayout'

/**
 * New objects at each call: remembered heights hang on the object, not on the id, so tests don't
 * share them.
 */
const items = (count: number) => Array.from({ length: count }, (_, index) => ({ id: String(index) }))

/**
 * Asking for the positions places the whole list, also what lies far below the screen.
 */
const placesOf = (layout: ColumnLayout<{ id: string }>) =>
  [...layout.getPositions().values()].map(({ column, top }) => [column, top])

/** Lets the frames pass in which items around the screen come. */
const settle = () => vi.advanceTimersByTimeAsync(2000)

// Frames and timers must be fake before a layout asks for one; `settle` then moves them on.
beforeEach(() => {
  vi.useFakeTimers()
})

test('each item goes into the shortest column, the first of them on a tie', async () => {
  const layout = new ColumnLayout()
  const cards = items(4)
  layout.look(0, 800, 1000)
  layout.arrange({ items: cards, columnCount: 2, gap: 4 })
  // Nothing is measured yet, so all cards have the same guessed height and each row begins with a
  // tie.
  expect(placesOf(layout).map(([column]) => column)).toEqual([0, 1, 0, 1])
  cards.forEach((card, index) => {
    layout.measure(card, [100, 300, 100, 100][index])
  })
  await settle()
  expect(placesOf(layout)).toEqual([
    [0, 0],
    [1, 0],
    [0, 104],
    [0, 208],
  ])
  // The last card begins at 208, is 100 high and has a gap of 4 after it: 312. The other column
  // ends at 304.
  expect(layout.getWindow().height).toBe(312)
})

test('only what is near the screen exists, and what is on it comes at once', async () => {
  const layout = new ColumnLayout()
  const rows = items(5000)
  layout.look(0, 800, 1000)
  layout.arrange({ items: rows })
  for (const row of rows) layout.measure(row, 100)
  await settle()
  expect(layout.getWindow().cells.length).toBeLessThan(25)

  layout.look(200_000, 200_800, 1000)
  // Strict bounds leave out rows 1999 and 2008, which only touch the edges of the screen.
  const onScreen = layout.getWindow().cells.filter(cell => cell.top > 199_900 && cell.top < 200_800)
  expect(onScreen.map(cell => cell.item.id)).toEqual(rows.slice(2000, 2008).map(row => row.id))
  await settle()
  // With the margin the range is 199,000 to 201,800. Rows with tops from 198,900 to 201,800 touch
  // it: 30.
  expect(layout.getWindow().cells.length).toBe(30)
})

test('a list that is built anew is as long as before', async () => {
  const cards = items(50)
  const first = new ColumnLayout()
  first.arrange({ items: cards })
  for (const card of cards) first.measure(card, 90)
  await settle()
  const second = new ColumnLayout()
  second.look(4000, 4500, 0)
  second.arrange({ items: cards })
  // 50 remembered heights of 90 make 4500. With the first guess of 240 it would be 12,000.
  expect(second.getWindow().height).toBe(4500)
})

test('a wall that is built anew has each card in its column, also those that flew past', async () => {
  const cards = items(60)
  const build = () => {
    const layout = new ColumnLayout()
    layout.look(0, 500, 200)
    layout.arrange({ items: cards, columnCount: 3 })
    return layout
  }
  const first = build()
  for (const index of [0, 1, 2, 3, 4, 5, 40, 41, 42, 50]) {
    first.measure(cards[index], 90 + ((index * 37) % 80))
    // Each pause lets the layout place cards with the average known so far, which changes with the
    // next measurement.
    await settle()
  }
  // Must come before the second build: it places the remaining cards, and their guessed heights
  // are remembered for that one.
  const places = placesOf(first)
  expect(placesOf(build())).toEqual(places)
})

test('views hear of a scroll only when an item comes or goes', async () => {
  const layout = new ColumnLayout()
  const rows = items(100)
  layout.look(0, 500, 0)
  layout.arrange({ items: rows })
  for (const row of rows) layout.measure(row, 100)
  await settle()
  const listener = vi.fn()
  layout.subscribe(listener)
  layout.look(10, 510, 0)
  listener.mockClear()
  // Up to 89, row 0 still reaches into the screen and row 6, at 600, is not yet reached. At 130
  // one leaves and the other comes, in a single call.
  for (let top = 11; top < 90; top++) layout.look(top, top + 500, 0)
  expect(listener).not.toHaveBeenCalled()
  layout.look(130, 630, 0)
  expect(listener).toHaveBeenCalledOnce()
})

test('the same item may stand in a list twice', () => {
  const [card] = items(1)
  const layout = new ColumnLayout()
  layout.arrange({ items: [card, card], hasRepeats: true })
  // The key is the id followed by the index. By id alone, the second card would replace the first
  // in the map.
  expect([...layout.getPositions().keys()]).toEqual(['00', '01'])
})
