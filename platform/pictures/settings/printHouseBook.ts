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
  let y = top + 45 + (lines.length - 1) * 23
  const idea = [who && `For ${who}`, manner && raise(manner)].filter(Boolean).join('.  ')
  writeText(pen, idea, SOFT, { x, y, size: 8.6, most: room, align: 'start' })
  y += 11
  const [gap, foot] = [8, 112]
  const side = (room - gap) / 2
  const down = top + tall - foot - y
  for (const index of [0, 1])
    drawInside(scene, x + index * (side + gap), y, side, down, inner => {
      const guest = guests[index + 1]
      if (guest) coverWith(inner, guest)
      else showDetail(inner, guests[0], index)
      fillWithLight(inner, light, index)
    })
  y += down + 10
  const chips = [material, wall, ...accents.split(',')].map(name => name.trim()).filter(Boolean)
  showChips(pen, chips.slice(0, 4), { x, y, width: room })
  y += 49
  drawPlan(pen, x, y, 78, 47)
  const start = x + 90
  const list = LISTS.find(([words]) => words.test(text))
  if (/material board/.test(text)) pinSamples(pen, chips, start, y)
  if (list) {
    const [, heading, lines] = list
    writeText(pen, heading, INK, { x: start, y: y + 8, size: 9, align: 'start', weight: 600 })
    for (const [index, line] of lines.entries()) {
      const at = y + 21 + index * 12.5
      pen.rect(start, at - 6, 6, 6, 'none', { stroke: SOFT, 'stroke-width': 0.8, rx: 1 })
      writeText(pen, line, SOFT, { x: start + 10, y: at, size: 9, most: 56, align: 'start' })
    }
  }
  const margin = list || /material board/.test(text) ? start + 70 : start + 6
  const most = x + room - margin
  for (const [index, line] of breakLines(note, 'kalam', most / 15)
    .slice(0, 3)
    .entries())
    writeText(pen, line, RED, {
      ...{ x: margin, y: y + 18 + index * 16, size: 16, most },
      ...{ typeface: 'kalam', align: 'start', turn: -3 },
    })
  shadeFold(pen, left + half, top, tall)
}

const raise = (words: string) => words.charAt(0).toUpperCase() + words.slice(1)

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
    writeText(pen, name, SOFT, { x: at + 4, y: y + 35, size: 8, most: side - 8, align: 'start' })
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

/** Walls with their doors, a bed, a table and a chair. */
function drawPlan(pen: Pen, x: number, y: number, width: number, height: number) {
  const wall = x + width * 0.42
  pen.line(
    `M${x} ${y}h${width}v${height}h${-width}ZM${wall} ${y}v${height * 0.38}M${wall} ${y + height * 0.64}v${height * 0.36}M${wall} ${y + height * 0.5}h${width * 0.28}`,
    '#4a4440',
    1.5,
  )
  pen.line(
    `M${x + 5} ${y + height * 0.62}h15v10h-15ZM${x + width * 0.6} ${y + 5}h19v8h-19ZM${x + width * 0.72} ${y + height * 0.68}a5 5 0 1 0 .1 0`,
    '#8a8078',
    0.9,
  )
}
