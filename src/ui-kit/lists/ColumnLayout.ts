import type { Id } from '#/foundation/api/records/common'

export interface ListItem {
  id: Id
}

/** An item with its place in the list, in px from the upper edge. */
export interface PlacedItem<Item> {
  key: string
  item: Item
  index: number
  column: number
  top: number
  height: number
}

/** What is to be drawn now. The object stays the same until that changes. */
interface ListWindow<Item> {
  cells: readonly PlacedItem<Item>[]
  /** Of the whole list. */
  height: number
  /** From the last of these cells to the end of the list. */
  heightBelow: number
}

interface Arrangement<Item> {
  items: readonly Item[]
  columnCount?: number
  gap?: number
  /** The same item may stand in the list twice. */
  hasRepeats?: boolean
}

const FIRST_GUESS_PX = 240
/** An estimate of the whole height may be off by this share before the page hears of a better one. */
const TOLERANCE = 0.1
/** Building a card takes a slow phone 10 ms and more. */
const NEW_PER_FRAME = 1

/** Heights outlive their list: one that is built anew has each item where it was, and its scroll position still fits. */
const knownHeights = new WeakMap<object, number>()

/** For a list that comes back after a reload: 0 where an item was never placed. */
export const heightsOf = (items: readonly object[]): number[] =>
  items.map(item => knownHeights.get(item) ?? 0)

export function knowHeights(items: readonly object[], heights: readonly number[]): void {
  for (const [index, height] of heights.entries()) if (height > 0) knownHeights.set(items[index], height)
}

/**
 * Puts each item into the shortest column by arithmetic alone and says which ones lie in the part that is looked at.
 * Scrolling asks this object; views hear of it only when an item comes or goes. Items below that part are not placed
 * before they are needed, so that a long list costs no more than a short one.
 */
export class ColumnLayout<Item extends ListItem> {
  private items: readonly Item[] = []
  private columnCount = 1
  private gap = 0
  private hasRepeats = false
  private screen = { top: 0, bottom: 0, margin: 0 }

  private readonly heights = new Map<Id, number>()
  private heightSum = 0
  private tallest = 0
  private firstIndexes = new Map<Id, number>()

  /** Tops never fall along the list. Entries from `placedCount` on are old, kept to be used again if they still fit. */
  private readonly placed: PlacedItem<Item>[] = []
  private placedCount = 0
  private columnEnds: number[] = [0]

  private window: ListWindow<Item> = { cells: [], height: 0, heightBelow: 0 }
  private shownKeys = new Set<string>()
  /** How many more items may come before the next frame without being on the screen. */
  private allowance = NEW_PER_FRAME
  private isFrameDue = false
  private isRefreshDue = false
  private readonly listeners = new Set<() => void>()

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  readonly getWindow = (): ListWindow<Item> => this.window

  arrange({ items, columnCount = 1, gap = 0, hasRepeats = false }: Arrangement<Item>): void {
    const isSameGrid = columnCount === this.columnCount && gap === this.gap && hasRepeats === this.hasRepeats
    const firstChange = isSameGrid ? items.findIndex((item, index) => item !== this.items[index]) : 0
    this.items = items
    this.columnCount = columnCount
    this.gap = gap
    this.hasRepeats = hasRepeats
    this.firstIndexes = new Map()
    items.forEach(({ id }, index) => {
      if (!this.firstIndexes.has(id)) this.firstIndexes.set(id, index)
    })
    this.replaceFrom(firstChange < 0 ? items.length : firstChange)
    this.refresh()
  }

  /** Which part of the list is on the screen, in px from its upper edge, and how much around it is to be drawn. */
  look(top: number, bottom: number, margin: number): void {
    this.screen = { top, bottom, margin }
    this.refresh()
  }

  /** Many items report at once; the list moves after the last of them, and before the next paint. */
  measure(item: Item, height: number): void {
    const known = this.heights.get(item.id)
    if (height === 0 || height === known) return
    this.heights.set(item.id, height)
    this.heightSum += height - (known ?? 0)
    knownHeights.set(item, height)
    this.replaceFrom(this.firstIndexes.get(item.id) ?? 0)
    if (this.isRefreshDue) return
    this.isRefreshDue = true
    queueMicrotask(() => this.refresh())
  }

  /** Every item's place, by key. */
  getPositions(): Map<string, PlacedItem<Item>> {
    this.placeUntil(Number.POSITIVE_INFINITY)
    return new Map(this.placed.slice(0, this.placedCount).map(cell => [cell.key, cell]))
  }

  private refresh(): void {
    this.isRefreshDue = false
    this.placeUntil(this.screen.bottom + this.screen.margin)
    const cells = this.pace(this.findNear())
    const height = this.estimateHeight()
    const { window } = this
    const isSame =
      height === window.height &&
      cells.length === window.cells.length &&
      cells.every((cell, index) => isSamePlace(cell, window.cells[index]))
    if (isSame) return
    const end = Math.max(0, ...cells.map(cell => cell.top + cell.height + this.gap))
    this.window = { cells, height, heightBelow: Math.max(0, height - end) }
    this.shownKeys = new Set(cells.map(({ key }) => key))
    for (const listener of this.listeners) listener()
  }

  private replaceFrom(index: number): void {
    if (index > this.placedCount) return
    this.placedCount = index
    const ends: number[] = new Array(this.columnCount).fill(0)
    let missing = this.columnCount
    for (let at = index - 1; at >= 0 && missing > 0; at--) {
      const { column, top, height } = this.placed[at]
      if (ends[column] > 0) continue
      ends[column] = top + height + this.gap
      missing--
    }
    this.columnEnds = ends
  }

  private placeUntil(bottom: number): void {
    while (this.placedCount < this.items.length) {
      const top = Math.min(...this.columnEnds)
      if (top > bottom) return
      const column = this.columnEnds.indexOf(top)
      const cell = this.makeCell(this.placedCount, column, top)
      this.placed[this.placedCount++] = cell
      this.columnEnds[column] = top + cell.height + this.gap
    }
  }

  private makeCell(index: number, column: number, top: number): PlacedItem<Item> {
    const item = this.items[index]
    const height = this.heights.get(item.id) ?? knownHeights.get(item) ?? this.usualHeight()
    // One that flies past is never measured. With another guess the next time, all after it would change columns.
    if (this.heights.size > 0) knownHeights.set(item, height)
    this.tallest = Math.max(this.tallest, height)
    const key = this.hasRepeats ? `${item.id}${index}` : item.id
    const cell = { key, item, index, column, top, height }
    const old = this.placed[index]
    return old?.height === height && isSamePlace(cell, old) ? old : cell
  }

  private usualHeight(): number {
    return this.heights.size > 0 ? Math.round(this.heightSum / this.heights.size) : FIRST_GUESS_PX
  }

  private findNear(): PlacedItem<Item>[] {
    const { top, bottom, margin } = this.screen
    const from = top - margin
    const to = bottom + margin
    const highestTop = from - this.tallest
    let low = 0
    let high = this.placedCount
    while (low < high) {
      const middle = (low + high) >> 1
      if (this.placed[middle].top < highestTop) low = middle + 1
      else high = middle
    }
    const cells: PlacedItem<Item>[] = []
    for (let at = low; at < this.placedCount && this.placed[at].top <= to; at++) {
      if (this.placed[at].top + this.placed[at].height >= from) cells.push(this.placed[at])
    }
    return cells
  }

  /**
   * What is on the screen comes at once. Of the items around it only a few come with each frame, those below first,
   * so that no frame takes long and the margin is filled while the list flies.
   */
  private pace(near: PlacedItem<Item>[]): PlacedItem<Item>[] {
    const { top, bottom } = this.screen
    const isAdmitted = ({ key }: PlacedItem<Item>) => this.shownKeys.has(key) || this.allowance-- > 0
    let first = near.findIndex(cell => cell.top + cell.height >= top)
    if (first < 0) first = near.length
    let last = near.findLastIndex(cell => cell.top <= bottom)
    while (last + 1 < near.length && isAdmitted(near[last + 1])) last++
    while (first > 0 && isAdmitted(near[first - 1])) first--
    if (this.allowance < NEW_PER_FRAME) this.awaitNextFrame()
    return near.slice(first, last + 1)
  }

  private awaitNextFrame(): void {
    if (this.isFrameDue) return
    this.isFrameDue = true
    // The timer ends after the frame has been painted.
    requestAnimationFrame(() =>
      setTimeout(() => {
        const hasWaiting = this.allowance < 0
        this.isFrameDue = false
        this.allowance = NEW_PER_FRAME
        if (hasWaiting) this.refresh()
      }),
    )
  }

  private estimateHeight(): number {
    const end = Math.max(...this.columnEnds)
    const left = this.items.length - this.placedCount
    if (left === 0) return end
    const rowHeight = this.usualHeight() + this.gap
    const estimate = Math.round(Math.min(...this.columnEnds) + (left / this.columnCount) * rowHeight)
    const known = this.window.height
    const isCloseEnough = known > end && Math.abs(known - estimate) < estimate * TOLERANCE
    return isCloseEnough ? known : estimate
  }
}

/** An item's own height moves nothing but what comes after it. */
const isSamePlace = <Item>(one: PlacedItem<Item>, other: PlacedItem<Item>): boolean =>
  one.item === other.item && one.key === other.key && one.column === other.column && one.top === other.top
