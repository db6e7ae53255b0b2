/*
 * Sizes a bubble from its text: the lines are broken and measured first, the outline is drawn from
 * that, and the letters go on top.
 */
import type { Scene } from '../kit/Scene'
import { breakLines, measureText, writeText } from './writeText'

type Bubble = {
  x: number
  y: number
  most: number
  /** Where the speaker's mouth is, across. */
  tail: number
}

/** A speech bubble around a text, as large as the text needs. */
export function drawBubbleWith({ pen }: Pick<Scene, 'pen'>, text: string, { x, y, most, tail }: Bubble) {
  const size = text.length > 40 ? 15 : 20
  // Widths are measured at size 1, so the room is divided by the size, less two for padding: 300
  // at size 20 leaves 13.
  const lines = breakLines(text, 'comic-neue', most / size - 2, 700)
  const longest = Math.max(...lines.map(line => measureText(line, 'comic-neue', 700)))
  const [half, tall] = [
    Math.min(most / 2, Math.max(24, (longest * size) / 2 + 16)),
    lines.length * size * 1.1 + 20,
  ]
  const top = y - tall / 2
  // Keeps the tail under the bubble, 24 in from either side, even when the mouth is far beside it.
  const tip = Math.min(x + half - 24, Math.max(x - half + 24, tail))
  const [left, right] = [x - half, x + half]
  const foot = y + tall / 2
  pen.path(
    `M${left + 14} ${top}H${right - 14}Q${right} ${top} ${right} ${top + 14}V${foot - 14}Q${right} ${foot} ${right - 14} ${foot}H${tip + 12}L${tip - 4} ${foot + 20}L${tip - 8} ${foot}H${left + 14}Q${left} ${foot} ${left} ${foot - 14}V${top + 14}Q${left} ${top} ${left + 14} ${top}Z`,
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
