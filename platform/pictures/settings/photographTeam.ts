import { comeAlong } from '../guests/comeAlong'
import { layFigure } from '../guests/placeGuest'
import { standTogether } from '../guests/standTogether'
import { type Colour, colourIn, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { writeText } from '../letters/writeText'
import { drawPitch } from '../places/pitch'
import type { Group } from './Group'
import type { GuestScene } from './showGuest'

/** The border of a print below the picture, in parts of its height. */
const FOOT = 0.075
/** Fewer players come closer. */
const findBoards = (players: number) => (players > 2 ? 0.68 : 0.71)
/** What the players have on their backs, in the order of the seats. */
const NUMBERS = ['9', '10', '11', '12', '1']
const PAINT = '#f4ead2'

/** An afternoon in October. */
const HAZE = { tint: [1.02, 0.98, 0.92], rim: '#fff0d0', strength: 0.3 } as const

/** Before the final: everybody leans on the boards, which are painted in the colours of the club. */
export const photographTeam: Group = {
  dress: photo => comeAlong(photo, HAZE),
  draw: (scene, seats) => {
    const { pen, width, height, guests, wish } = scene
    drawPitch(scene)
    pen.startFigure()
    const top = height * findBoards(guests.length)
    const row = { x: width / 2, width, foot: top + 6, height: top * 0.92, face: height * 0.165 }
    const team = standTogether(guests, row)
    for (const { figure, place } of team) layFigure(pen, figure, place)
    const numbers = team.map(({ guest, chin: [x] }) => ({
      x,
      text: NUMBERS[seats.indexOf(guests.indexOf(guest))] ?? '0',
    }))
    drawBoards(scene, top, numbers)
    fadePrint(pen, wish)
  },
  chooseMedium: style => style,
}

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

/** Planks that have seen many matches. */
function drawBoards(
  { pen, width, height, wish }: GuestScene,
  top: number,
  numbers: { x: number; text: string }[],
) {
  const [, colours = ''] = /(?:colours|shirts in) (.+)$/.exec(wish) ?? []
  const cloth = colourIn(colours) ?? '#c8423a'
  const edge = /yellow/.test(colours) ? '#e8bd3f' : PAINT
  const low = height * (1 - FOOT)
  pen.withoutLight(() => {
    const isStriped = /stripe/.test(colours)
    const middle = (low + top) / 2
    const paint = () => {
      pen.rect(0, top, width, height - top, lighten(cloth, 0.08))
      if (isStriped) for (let x = -6; x < width; x += 44) pen.rect(x, top, 22, height - top, PAINT)
      for (const { x, text } of numbers) {
        // Between stripes nobody could read them.
        if (isStriped) pen.circle(x, middle + 2, 28, PAINT, { stroke: cloth, 'stroke-width': 3 })
        const place = { x, y: middle + (isStriped ? 15 : 19), size: isStriped ? 37 : 48 }
        writeText(pen, text, isStriped ? cloth : PAINT, { ...place, typeface: 'staatliches' })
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

/** An old print: colours that went warm, a white border, and the month on it. */
function fadePrint(pen: Pen, wish: string) {
  const { width, height } = pen
  const [rim, foot] = [width * 0.028, height * FOOT]
  pen.rect(0, 0, width, height, '#f0a35a', { opacity: 0.16 })
  pen.label(() => {
    pen.withoutLight(() =>
      pen.path(`M0 0H${width}V${height}H0ZM${rim} ${rim}V${height - foot}H${width - rim}V${rim}Z`, '#fbf4e4'),
    )
    const [year = '1974'] = /19\d\d/.exec(wish) ?? []
    const place = { x: width - rim, y: height - foot * 0.32, size: foot * 0.5, align: 'end' as const }
    writeText(pen, `OCT ${year}`, '#a5683f', { ...place, typeface: 'staatliches', spacing: 0.08 })
  })
}
