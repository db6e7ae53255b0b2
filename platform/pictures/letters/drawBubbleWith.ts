import type { Scene } from '../kit/Scene'
import { breakLines, measureText, writeText } from './writeText'

type Bubble = {
  x: number
  y: number
  most: number
  /** Where the speaker's mouth is, across. */
  tail: number
  /** Whoever speaks is above it. */
  isBelow?: boolean
}

/** A speech bubble around a text, as large as the text needs. */
export function drawBubbleWith(
  { pen }: Pick<Scene, 'pen'>,
  text: string,
  { x, y, most, tail, isBelow }: Bubble,
) {
  const size = text.length > 40 ? 15 : 20
  const lines = breakLines(text, 'comic-neue', most / size - 2, 700)
  const longest = Math.max(...lines.map(line => measureText(line, 'comic-neue', 700)))
  const [half, tall] = [
    Math.min(most / 2, Math.max(24, (longest * size) / 2 + 16)),
    lines.length * size * 1.1 + 20,
  ]
  const top = y - tall / 2
  const foot = Math.min(x + half - 24, Math.max(x - half + 24, tail))
  const [left, right, side] = [x - half, x + half, isBelow ? -1 : 1]
  // From the edge away from the tail to the one that has it.
  const [far, near, round] = [y - (side * tall) / 2, y + (side * tall) / 2, side * 14]
  pen.path(
    `M${left + 14} ${far}H${right - 14}Q${right} ${far} ${right} ${far + round}V${near - round}Q${right} ${near} ${right - 14} ${near}H${foot + 12}L${foot - 4} ${near + side * 20}L${foot - 8} ${near}H${left + 14}Q${left} ${near} ${left} ${near - round}V${far + round}Q${left} ${far} ${left + 14} ${far}Z`,
    '#ffffff',
    { stroke: '#22223b', 'stroke-width': 3 },
  )
  for (const [index, line] of lines.entries())
    writeText(pen, line, '#22223b', {
      x,
      y: top + 10 + size * (0.86 + index * 1.1),
      size,
      most: half * 2 - 16,
      typeface: 'comic-neue',
      weight: 700,
    })
}
