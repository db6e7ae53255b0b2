import { drawInside } from '../formats'
import { arrangeGroup } from '../guests/arrangeGroup'
import type { Guest } from '../guests/Guest'
import { coverWith } from '../guests/placeGuest'
import { type Colour, colourIn, darken } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { breakLines, writeText } from '../letters/writeText'
import { drawSnow } from '../places/towns'
import { layOnTable } from '../prints/layOnTable'
import { STAYS } from '../seasons/changeSeason'
import { findThings, findVehicle } from '../things/findThings'
import { type GuestScene, readQuotes } from './showGuest'

/** The photo itself, nothing added. Of a group that is too wide for the picture nobody is left out. */
export function keepPhoto(scene: GuestScene) {
  const { pen, guests } = scene
  const [guest] = guests
  pen.startFigure()
  const prints = arrangeGroup(scene, guest)
  if (!prints) return void coverWith(scene, guest)
  pen.cover('#fffaf0')
  for (const { part, x, y, scale } of prints)
    pen.place({ clip: `M${x} ${y}h${part.width * scale}v${part.height * scale}H${x}Z` }, () =>
      pen.picture(guest.whole, {
        x: x - part.x * scale,
        y: y - part.y * scale,
        width: guest.whole.width * scale,
        height: guest.whole.height * scale,
      }),
    )
}

export function keepPlace(scene: GuestScene) {
  const { pen, width, height, wish } = scene
  keepPhoto(scene)
  // Whatever stays there through all seasons.
  const [, thing = ''] = /([^,]+) in the same place/.exec(wish) ?? []
  const found = STAYS.test(wish) ? undefined : (findVehicle(thing) ?? findThings(thing)[0])
  if (found) {
    const [x, y] = [width * 0.27, height * 0.9]
    pen.shadow(x, y, height * 0.16)
    pen.place({ x, y, scale: height / 620 }, () => found.draw(pen))
  }
  if (/winter/.test(wish)) drawSnow(scene, 60)
}

const MATERIALS: [RegExp, Colour][] = [
  [/terracotta/, '#c96f4a'],
  [/oak|wood/, '#c09060'],
  [/brass/, '#d1a545'],
  [/saffron/, '#eda52f'],
  [/chalk/, '#f4f0e6'],
  [/linen/, '#e6dac4'],
  [/stone|concrete/, '#b9b5ac'],
]

/** A double page: the rooms, the idea, the materials and a note in the margin. */
export function printHouseBook(scene: GuestScene) {
  const { pen, width, height, text, guests } = scene
  const [title = 'A House'] = readQuotes(scene)
  const read = (pattern: RegExp) => pattern.exec(text)?.[1] ?? ''
  const [who, manner, material, wall, accents, note] = [
    read(/", for (.+?), [^,]+ style/),
    read(/, ([^,]+) style/),
    read(/main material ([^,]+)/),
    read(/wall colour ([^,]+)/),
    read(/accents in (.+?), light/),
    read(/note in the margin: (.+)$/),
  ]
  pen.startFigure()
  const [left, top, wide, tall] = [width * 0.02, height * 0.05, width * 0.96, height * 0.9]
  layOnTable(scene, '#a98a66', { x: left, y: top, width: wide, height: tall, colour: '#fdfaf2', round: 1 })
  const half = wide / 2
  drawInside(scene, left + 10, top + 10, half - 22, tall * 0.62, inner => coverWith(inner, guests[0]))
  for (const [index, line] of breakLines(title, 'yeseva-one', 13).slice(0, 2).entries())
    writeText(pen, line, '#2a2422', {
      x: left + 12,
      y: top + tall * 0.62 + 36 + index * 25,
      size: 25,
      most: half - 26,
      typeface: 'yeseva-one',
      align: 'start',
    })
  writeText(pen, `For ${who}. ${manner}`, '#6a5f58', {
    x: left + 12,
    y: top + tall - 12,
    size: 9,
    most: half - 26,
    align: 'start',
  })
  const right = left + half + 10
  const room = (half - 28) / 2
  for (const index of [0, 1]) {
    const guest = guests[index + 1]
    const x = right + index * (room + 8)
    drawInside(scene, x, top + 10, room, tall * 0.44, inner =>
      guest ? coverWith(inner, guest) : showDetail(inner, guests[0], index),
    )
  }
  const colours = [material, wall, ...accents.split(',')].filter(Boolean).slice(0, 4)
  for (const [index, name] of colours.entries()) {
    const x = right + index * 44
    const colour =
      MATERIALS.find(([pattern]) => pattern.test(name))?.[1] ?? colourIn(name.toLowerCase()) ?? '#b9a58a'
    pen.rect(x, top + tall * 0.5, 36, 36, colour, { stroke: darken(colour, 0.2), 'stroke-width': 0.8 })
    writeText(pen, name.trim(), '#6a5f58', {
      x,
      y: top + tall * 0.5 + 46,
      size: 7.5,
      most: 40,
      align: 'start',
    })
  }
  drawPlan(pen, right, top + tall * 0.71, 96, tall * 0.23)
  for (const [index, line] of breakLines(note, 'kalam', 9).slice(0, 3).entries())
    writeText(pen, line, '#b5452f', {
      x: right + 116,
      y: top + tall * 0.8 + index * 17,
      size: 16,
      typeface: 'kalam',
      align: 'start',
      turn: -3,
    })
  pen.rect(
    left + half - 9,
    top,
    18,
    tall,
    pen.linear(
      [
        ['#3a2a22', 0],
        ['#3a2a22', 0.3],
        ['#3a2a22', 0],
      ],
      1,
      0,
    ),
  )
}

/** Part of a room that is shown whole beside it: one in the morning, one in the evening. */
function showDetail(scene: Scene, guest: Guest, index: number) {
  const { pen, width, height } = scene
  const [x, y] = [index ? -width * 1.15 : -width * 0.1, -height * (index ? 0.45 : 0.95)]
  pen.place({ x, y, scale: 2.2 }, () => coverWith(scene, guest))
  pen.rect(0, 0, width, height, index ? '#ff9a3c' : '#bfe0ff', { opacity: 0.16 })
}

function drawPlan(pen: Pen, x: number, y: number, width: number, height: number) {
  pen.line(
    `M${x} ${y}h${width}v${height}h${-width}ZM${x + width * 0.42} ${y}v${height * 0.4}M${x + width * 0.42} ${y + height * 0.62}v${height * 0.38}M${x + width * 0.42} ${y + height * 0.5}h${width * 0.3}`,
    '#4a4440',
    1.6,
  )
  pen.line(
    `M${x + width * 0.1} ${y + height * 0.7}h16v10h-16ZM${x + width * 0.6} ${y + height * 0.14}h20v9h-20ZM${x + width * 0.66} ${y + height * 0.72}a7 7 0 1 0 .1 0`,
    '#8a8078',
    1,
  )
}
