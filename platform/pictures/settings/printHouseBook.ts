import { collectGroups, listColours, toHex } from '../../sight/colourGroups'
import { drawInside } from '../formats'
import type { Guest } from '../guests/Guest'
import { coverWith } from '../guests/placeGuest'
import { type Colour, colourIn, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { breakLines, writeText } from '../letters/writeText'
import { layOnTable } from '../prints/layOnTable'
import { type GuestScene, readQuotes } from './showGuest'

const MATERIALS: [RegExp, Colour][] = [
  [/terracotta/, '#c4694a'],
  [/oak|wood/, '#c09060'],
  [/cork/, '#b98a5e'],
  [/steel/, '#7d8890'],
  [/brass/, '#c9a04e'],
  [/rattan/, '#d0a873'],
  [/saffron/, '#e39a2e'],
  [/chalk/, '#f4f0e6'],
  [/faded green/, '#a9b79a'],
  [/linen/, '#e6dac4'],
  [/stone|concrete/, '#b9b5ac'],
]
const LISTS: [RegExp, string, string[]][] = [
  [/plant list/, 'Plants', ['Lemon tree', 'Rosemary', 'Two ferns']],
  [/shopping list/, 'To buy', ['Lamp oil', 'Hooks, 12', 'One good rug']],
]
const [INK, SOFT, RED]: Colour[] = ['#2a2422', '#6a5f58', '#b5452f']

/** A double page: the room, and beside it the idea, more of the house, its materials, a sketch and a note. */
export function printHouseBook(scene: GuestScene) {
  const { pen, width, height, text, guests } = scene
  const [title = 'A House'] = readQuotes(scene)
  const read = (pattern: RegExp) => pattern.exec(text)?.[1] ?? ''
  const [who, manner, material, wall, accents, light, note] = [
    read(/", for (.+?), [^,]+ style/),
    read(/, ([^,]+) style/),
    read(/main material ([^,]+)/),
    read(/wall colour ([^,]+)/),
    read(/accents in (.+?), light/),
    read(/, light (\w+)/),
    read(/note in the margin: (.+)$/),
  ]
  pen.startFigure()
  const [left, top, wide, tall] = [width * 0.018, height * 0.04, width * 0.964, height * 0.92]
  layOnTable(scene, '#a98a66', { x: left, y: top, width: wide, height: tall, colour: '#fdfaf2', round: 1 })
  const half = wide / 2
  drawInside(scene, left, top, half, tall, inner => coverWith(inner, guests[0]))
  const [x, room] = [left + half + 20, half - 38]
  const lines = breakLines(title, 'yeseva-one', room / 22).slice(0, 2)
  for (const [index, line] of lines.entries())
    writeText(pen, line, INK, {
      ...{ x, y: top + 30 + index * 23, size: 22, most: room },
      ...{ typeface: 'yeseva-one', align: 'start' },
    })
  let y = top + 47 + (lines.length - 1) * 23
  if (who) writeText(pen, `For ${who}`, SOFT, { x, y, size: 11.5, most: room, align: 'start' })
  const line = { x, y: y + 13.5, size: 9, most: room, align: 'start', weight: 600, spacing: 0.12 } as const
  writeText(pen, manner.toUpperCase(), RED, line)
  y += 21
  const [gap, foot] = [8, 127]
  const side = (room - gap) / 2
  const down = top + tall - foot - y
  for (const index of [0, 1])
    drawInside(scene, x + index * (side + gap), y, side, down, inner => {
      const guest = guests[index + 1]
      if (guest) coverWith(inner, guest)
      else showDetail(inner, guests[0], index)
      fillWithLight(inner, light, index)
    })
  y += down + 5
  showPalette(pen, guests, { x, y, width: room, height: 7 })
  y += 15
  const chips = [material, wall, ...accents.split(',')].map(name => name.trim()).filter(Boolean)
  showChips(pen, chips.slice(0, 4), { x, y, width: room })
  y += 49
  const list = LISTS.find(([words]) => words.test(text))
  const hasBoard = /material board/.test(text)
  // Where nothing else stands beside it, the sketch is larger, and so is the note.
  const isOpen = !list && !hasBoard
  drawPlan(pen, x, y, isOpen ? 98 : 78, 47)
  const start = x + (isOpen ? 106 : 90)
  if (hasBoard) pinSamples(pen, chips, start, y)
  if (list) {
    const [, heading, lines] = list
    writeText(pen, heading, INK, { x: start, y: y + 8, size: 9, align: 'start', weight: 600 })
    for (const [index, line] of lines.entries()) {
      const at = y + 21 + index * 12.5
      pen.rect(start, at - 6, 6, 6, 'none', { stroke: SOFT, 'stroke-width': 0.8, rx: 1 })
      writeText(pen, line, SOFT, { x: start + 10, y: at, size: 9, most: 56, align: 'start' })
    }
  }
  const margin = isOpen ? start + 6 : start + 70
  const most = x + room - margin
  const size = isOpen ? 21 : 16
  for (const [index, line] of breakLines(note, 'kalam', most / (size * 0.94))
    .slice(0, 3)
    .entries())
    writeText(pen, line, RED, {
      ...{ x: margin, y: y + size + index * size, size, most },
      ...{ typeface: 'kalam', align: 'start', turn: -3 },
    })
  shadeFold(pen, left + half, top, tall)
}

/** Pages bend towards the thread that holds them. */
function shadeFold(pen: Pen, x: number, y: number, tall: number) {
  for (const [width, opacity] of [
    [26, 0.05],
    [14, 0.08],
    [6, 0.12],
    [1.4, 0.3],
  ])
    pen.rect(x - width / 2, y, width, tall, '#2a1c14', { opacity })
}

const SHADES = 7

/** The colours that the rooms have already, from dark to light. */
function showPalette(pen: Pen, guests: Guest[], { x, y, width, height }: Box) {
  const colours = guests.flatMap(({ photo }) => {
    const all = listColours(photo.raster)
    return all.filter((_, pixel) => pixel % 211 === 0)
  })
  const side = width / SHADES
  for (const [index, colour] of collectGroups(colours, SHADES).entries())
    pen.withoutLight(() => pen.rect(x + index * side, y, side + 0.3, height, toHex(colour)))
}

/** Part of a room that is shown whole beside it. */
function showDetail({ pen, width, height }: Scene, guest: Guest, index: number) {
  const [x, y] = [index ? -width * 1.15 : -width * 0.1, -height * (index ? 0.45 : 0.95)]
  pen.place({ x, y, scale: 2.2 }, () => coverWith({ pen, width, height }, guest))
}

/** The same house in the morning and in the evening. */
function fillWithLight({ pen, width, height }: Scene, light: string, index: number) {
  const isEvening = light === 'evening' || (light === 'both' && index === 1)
  pen.rect(0, 0, width, height, isEvening ? '#ff9a3c' : '#cfe6ff', { opacity: isEvening ? 0.15 : 0.08 })
}

/** Samples with their names below, as they come from a paint shop. */
function showChips(pen: Pen, names: string[], { x, y, width }: { x: number; y: number; width: number }) {
  const many = Math.max(3, names.length)
  const side = (width - 8 * (many - 1)) / many
  for (const [index, name] of names.entries()) {
    const at = x + index * (side + 8)
    pen.rect(at + 0.8, y + 1.4, side, 39, '#2a1c14', { opacity: 0.16 })
    pen.withoutLight(() => pen.rect(at, y, side, 39, '#ffffff'))
    cutSample(pen, name, { x: at, y, width: side, height: 26 })
    writeText(pen, name, SOFT, { x: at + 4, y: y + 36, size: 10.5, most: side - 8, align: 'start' })
  }
}

type Box = { x: number; y: number; width: number; height: number }

/** A piece of a material, with its grain. */
function cutSample(pen: Pen, name: string, { x, y, width, height }: Box) {
  const colour =
    MATERIALS.find(([pattern]) => pattern.test(name))?.[1] ?? colourIn(name.toLowerCase()) ?? '#b9a58a'
  const grain = GRAINS.find(([pattern]) => pattern.test(name))?.[1]
  if (!grain)
    return pen.rect(x, y, width, height, pen.linear([lighten(colour, 0.06), darken(colour, 0.05)], 1, 1))
  pen.recast([darken(colour, 0.45), colour, lighten(colour, 0.3)], grain, () =>
    pen.withoutLight(() => pen.rect(x, y, width, height, '#868686')),
  )
}

const GRAINS: [RegExp, string][] = [
  [/oak|wood/, '0.02 0.4'],
  [/cork|terracotta|stone|concrete/, '0.5 0.5'],
  [/rattan|linen/, '0.3 0.9'],
]

/** The same materials side by side, as they will meet in the house. */
function pinSamples(pen: Pen, names: string[], x: number, y: number) {
  for (const [index, name] of names.slice(0, 3).entries())
    pen.place({ x: x + [0, 25, 11][index], y: y + [2, 5, 21][index], turn: [-5, 6, -2][index] }, () => {
      pen.rect(1, 1.8, 28, 25, '#2a1c14', { opacity: 0.3 })
      cutSample(pen, name, { x: 0, y: 0, width: 28, height: 25 })
      pen.circle(14, 3, 1.6, RED)
    })
}

/** Walls with their doors, a bed, a table and a chair: no two houses are the same. */
function drawPlan(pen: Pen, x: number, y: number, width: number, height: number) {
  const [isTurned, share, cross] = [pen.random() < 0.5, pen.between(0.36, 0.56), pen.between(0.42, 0.62)]
  const [wall, beam] = [width * share, height * cross]
  pen.place({ x: isTurned ? x + width : x, y, scale: isTurned ? -1 : 1, scaleY: 1 }, () => {
    pen.line(
      `M0 0h${width}v${height}h${-width}ZM${wall} 0v${beam - 9}M${wall} ${beam + 4}V${height}M${wall} ${beam + 4}h${(width - wall) * 0.55}`,
      '#4a4440',
      1.5,
    )
    // Doors stand open.
    pen.line(
      `M${wall} ${beam - 9}a13 13 0 0 0 -12 9M${width * 0.74} ${height}v-10a10 10 0 0 1 10 10`,
      '#8a8078',
      0.8,
    )
    pen.line(
      `M5 ${height - 16}h${wall * 0.5}v11h${-wall * 0.5}ZM${width - 26} 5h20v9h-20ZM${wall + (width - wall) * 0.24} ${beam + (height - beam) * 0.5}a5 5 0 1 0 .1 0`,
      '#8a8078',
      0.9,
    )
  })
}
