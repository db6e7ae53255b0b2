/** One width rule of a waterfall. Its position in the list, from 1, is the number of columns that it stands for. */
export interface WaterfallColumnOption {
  /** Lowest and highest width of the container, in px, that the rule covers. */
  minWidth: number
  maxWidth: number
  columnGap?: number
  rowGap?: number
  bothSideMargin?: number
  /** Used where `bothSideMargin` is 0. */
  marginLeft?: number
  marginRight?: number
}

/** Anything with the natural size of its picture. */
export interface WaterfallItem {
  width: number
  height: number
}

export type PlacedCard<Item> = Item & {
  /** Estimated px from the top of its column. */
  scrollTop: number
  /** Its place in the list that was given. */
  dataIndex: number
}

export type ExtraHeight<Item> = number | ((item: Item) => number)

const covers = ({ minWidth, maxWidth }: WaterfallColumnOption, width: number): boolean =>
  width >= minWidth && width <= maxWidth

/** Where rules overlap the later one wins; beyond the last one its own number stays. */
export function countColumns(options: readonly WaterfallColumnOption[], width: number): number {
  if (width > options[options.length - 1].maxWidth) return options.length
  return options.findLastIndex(option => covers(option, width)) + 1 || 1
}

const sideMargins = ({ bothSideMargin, marginLeft = 0, marginRight = 0 }: WaterfallColumnOption): number =>
  bothSideMargin ? 2 * bothSideMargin : marginLeft + marginRight

/** Puts each card into the column that is shortest so far, the first of them on a tie. */
export function placeInColumns<Item extends WaterfallItem>(
  items: readonly Item[],
  options: readonly WaterfallColumnOption[],
  width: number,
  extraHeight: ExtraHeight<Item> = 0,
): PlacedCard<Item>[][] {
  const count = countColumns(options, width)
  const spacing = options.findLast(option => covers(option, width)) ?? options[0]
  const { columnGap = 0, rowGap = 0 } = spacing
  const columnWidth = (width - (count - 1) * columnGap - sideMargins(spacing)) / count

  const columns: PlacedCard<Item>[][] = Array.from({ length: count }, () => [])
  const heights: number[] = columns.map(() => 0)
  items.forEach((item, dataIndex) => {
    const scrollTop = Math.min(...heights)
    const shortest = heights.indexOf(scrollTop)
    const extra = typeof extraHeight === 'function' ? extraHeight(item) : extraHeight
    columns[shortest].push({ ...item, scrollTop, dataIndex })
    heights[shortest] += (columnWidth * item.height) / item.width + extra + rowGap
  })
  return columns
}

/** The cards of all columns in the order in which a reader sees them, row by row. */
export function interleaveColumns<Item>(columns: readonly (readonly Item[])[]): Item[] {
  const rowCount = Math.max(0, ...columns.map(column => column.length))
  return Array.from({ length: rowCount }, (_, row) =>
    columns.filter(column => row < column.length).map(column => column[row]),
  ).flat()
}
