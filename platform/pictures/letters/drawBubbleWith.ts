import type { Scene } from '../kit/Scene'
import { breakLines, measureText, writeText } from './writeText'

type Bubble = {
  x: number
  y: number
  most: number /** Where the speaker's mouth is, across. */
  tail: number
}

/** A speech bubble around a text, as large as the text needs. */
export function drawBubbleWith({ pen }: Pick<Scene, 'pen'>, text: string, { x, y, most, tail }: Bubble) {
  const size = text.length > 40 ? 15 : 20
  const lines = breakLines(text, 'comic-neue', most / size - 2, 700)
  const longest = Math.max(...lines.map(line => measureText(line, 'comic-neue', 700)))
  const [half, tall] = [
    Math.min(most / 2, Math.max(24, (longest * size) / 2 + 16)),
    lines.length * size * 1.1 + 20,
  ]
  const top = y - tall / 2
  const foot = Math.min(x + half - 24, Math.max(x - half + 24, tail))
  pen.path(
    `M${x - half + 14} ${top}H${x + half - 14}Q${x + half} ${top} ${x + half} ${top + 14}V${top + tall - 14}Q${x + half} ${top + tall} ${x + half - 14} ${top + tall}H${foot + 12}L${foot - 4} ${top + tall + 20}L${foot - 8} ${top + tall}H${x - half + 14}Q${x - half} ${top + tall} ${x - half} ${top + tall - 14}V${top + 14}Q${x - half} ${top} ${x - half + 14} ${top}Z`,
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
