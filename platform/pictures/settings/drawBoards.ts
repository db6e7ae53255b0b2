import { type Colour, colourIn, lighten } from '../kit/colours'
import type { Scene } from '../kit/Scene'
import { writeText } from '../letters/writeText'

/** The border of a print below the picture, in parts of its height. */
export const FOOT = 0.075
/** What the players have on their backs, in the order of the seats. */
const NUMBERS = ['9', '10', '11', '12', '1']
const [PAINT, RED] = ['#f4ead2', '#c8423a']
const GRAIN = '0.012 0.7'
const PLANK = 20.5
const [LIT, DARK] = ['#fff6e0', '#1c1210']
const PLANK_LIGHT: [Colour, number][] = [
  [LIT, 0.22],
  [LIT, 0],
  [DARK, 0],
  [DARK, 0.22],
]
const EVENING: [Colour, number][] = [
  [DARK, 0],
  [DARK, 0.34],
]
const UNDER_EDGE: [Colour, number][] = [
  [DARK, 0.5],
  [DARK, 0],
]

/** The colours of a club, on shirts as well as on planks. */
export function readClub(wish: string) {
  const [, colours = ''] = /(?:colours|shirts in) (.+)$/.exec(wish) ?? []
  const edge = /yellow/.test(colours) ? '#e8bd3f' : PAINT
  // Where two are named, the first one is the shirt's.
  const [first] = colours.split(' and ')
  return { cloth: colourIn(first) ?? RED, edge, isStriped: /stripe/.test(colours) }
}

/** Planks around a pitch in the colours of a club, with the number of each player below them. */
export function drawBoards(
  { pen, width, height, wish }: Scene,
  top: number,
  players: { x: number; seat: number }[],
) {
  const { cloth, edge, isStriped } = readClub(wish)
  const low = height * (1 - FOOT)
  pen.withoutLight(() => {
    const middle = (low + top) / 2
    const paint = () => {
      pen.rect(0, top, width, height - top, lighten(cloth, 0.08))
      if (isStriped) for (let x = -6; x < width; x += 44) pen.rect(x, top, 22, height - top, PAINT)
      for (const { x, seat } of players) {
        // Between stripes nobody could read them.
        if (isStriped) pen.circle(x, middle + 2, 28, PAINT, { stroke: cloth, 'stroke-width': 3 })
        const place = { x, y: middle + (isStriped ? 15 : 19), size: isStriped ? 37 : 48 }
        writeText(pen, NUMBERS[seat] ?? '0', isStriped ? cloth : PAINT, { ...place, typeface: 'staatliches' })
      }
    }
    paint()
    pen.place({ opacity: 0.55 }, () => pen.drape(paint, GRAIN))
    // Light falls on the upper edge of every plank, and less of it on the lower ones.
    for (let y = top; y < low; y += PLANK) {
      pen.rect(0, y, width, PLANK, pen.linear(PLANK_LIGHT))
      pen.line(`M0 ${y}H${width}`, '#1c1210', 1.1, { opacity: 0.75 })
    }
    pen.rect(0, top, width, height - top, pen.linear(EVENING))
    pen.drape(() => pen.rect(0, top - 3, width, 7, edge), GRAIN)
    pen.rect(0, top + 4, width, 4, pen.linear(UNDER_EDGE))
  })
}
