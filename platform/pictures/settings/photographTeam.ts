import { comeAlong } from '../guests/comeAlong'
import { layFigure } from '../guests/placeGuest'
import { standTogether } from '../guests/standTogether'
import { colourIn, darken, lighten } from '../kit/colours'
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

/** Planks that have seen many matches. */
function drawBoards(
  { pen, width, height, wish }: GuestScene,
  top: number,
  numbers: { x: number; text: string }[],
) {
  const [, colours = ''] = /(?:colours|shirts in) (.+)$/.exec(wish) ?? []
  const cloth = colourIn(colours) ?? '#c8423a'
  const edge = /yellow/.test(colours) ? '#e8bd3f' : PAINT
  pen.withoutLight(() => {
    pen.rect(0, top, width, height, pen.linear([lighten(cloth, 0.1), cloth, darken(cloth, 0.3)]))
    if (/stripe/.test(colours))
      for (let x = -6; x < width; x += 44) pen.rect(x, top, 22, height, PAINT, { opacity: 0.86 })
    const low = height * (1 - FOOT)
    for (const { x, text } of numbers)
      writeText(pen, text, PAINT, { x, y: (low + top) / 2 + 20, size: 48, typeface: 'staatliches' })
    for (let y = top + 21; y < height; y += 21) {
      pen.line(`M0 ${y}H${width}`, darken(cloth, 0.6), 1, { opacity: 0.7 })
      pen.line(`M0 ${y + 1.1}H${width}`, '#fff6e0', 0.5, { opacity: 0.35 })
    }
    pen.times(70, () => {
      const [x, y, long] = [pen.between(0, width), pen.between(top + 4, height), pen.between(2, 11)]
      pen.path(`M${x} ${y}l${long} ${-0.8}l${long * 0.4} ${1.2}l${-long} ${0.9}Z`, '#8a6a4c', {
        opacity: pen.between(0.3, 0.8),
      })
    })
    pen.rect(0, top - 1, width, 5.5, edge)
    pen.rect(0, top + 4.5, width, 3, '#1f1410', { opacity: 0.35 })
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
