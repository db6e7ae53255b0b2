const GAP_PX = 8
/** Of the button that shows the other lines, with its gap. */
const TOGGLE_PX = 44

/** How many chips stand on the first line, beside the button for the rest if there is one. */
export function countOnFirstLine(widths: readonly number[], room: number): number {
  let end = 0
  for (const [index, width] of widths.entries()) {
    if (end + width > room) {
      return end + TOGGLE_PX <= room ? index : Math.max(0, index - 1)
    }
    end += width + GAP_PX
  }
  return widths.length
}
