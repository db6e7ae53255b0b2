/*
 * Lays an open book on a table and fills its pages from the text and the photos of the scene.
 * printHouseBook takes the text apart with patterns, gives the left page to the first two guests
 * as morning and evening, and works down the right page with a running y that places each row
 * below the last. Guests count by their position, so their order matters. The fold is shaded at
 * the end, over what both pages show beside it.
 */
import { findMaterial } from '../corner/materials'
import { drawInside } from '../formats'
import type { Guest } from '../guests/Guest'
import { coverWith } from '../guests/placeGuest'
import { createRandom, hashText } from '../kit/chance'
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { breakLines, writeText } from '../letters/writeText'
import { layOnTable } from '../prints/layOnTable'
import { type GuestScene, readQuotes } from './showGuest'

/**
 * A pattern for the text, a heading and the items. Three items fit: their baselines are 21, 33.5
 * and 46 below the start of the row, and a fourth at 58.5 would miss the page, which ends at 56.
 */
const LISTS: [RegExp, string, string[]][] = [
  [/plant list/, 'Plants', ['Lemon tree', 'Rosemary', 'Two ferns']],
  [/shopping list/, 'To buy', ['Lamp oil', 'Hooks, 12', 'One good rug']],
]
const [INK, SOFT, RED]: Colour[] = ['#2a2422', '#6a5f58', '#b5452f']

/** A double page: the room by day and in the evening, and beside it the idea, more of the house, its materials and a sketch. */
export function printHouseBook(scene: GuestScene) {
  const { pen, width, height, text, guests } = scene
  const [title = 'A House'] = readQuotes(scene)
  // A part that the text lacks becomes an empty string, so the rest of the page is still printed.
  const read = (pattern: RegExp) => pattern.exec(text)?.[1] ?? ''
  // The patterns lean on the commas between the parts. Names and accents may hold commas
  // themselves: `", for a cat, a dog, calm style` gives "a cat, a dog" and "calm". The note runs
  // to the end of the text, so it has to come last.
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
  showLights(scene, light, { x: left, y: top, width: half, height: tall })
  // The right page keeps 20 free beside the fold and 18 at its outer edge.
  const [x, room] = [left + half + 20, half - 38]
  const lines = breakLines(title, 'yeseva-one', room / 24).slice(0, 2)
  for (const [index, line] of lines.entries())
    writeText(pen, line, INK, {
      ...{ x, y: top + 31 + index * 25, size: 24, most: room },
      ...{ typeface: 'yeseva-one', align: 'start' },
    })
  // A second line of the title moves what follows down by 25, and the two pictures below get that
  // much shorter.
  let y = top + 51 + (lines.length - 1) * 25
  if (who) writeText(pen, `For ${who}`, SOFT, { x, y, size: 14, most: room, align: 'start' })
  const line = { x, y: y + 16, size: 11, most: room, align: 'start', weight: 600, spacing: 0.1 } as const
  writeText(pen, manner.toUpperCase(), RED, line)
  y += 24
  // What stays free below the pictures: 8 of air, 52 for the samples, 50 for the sketch and 6 to
  // the edge of the page. Whoever changes one of these rows must change 116 too.
  const [gap, foot] = [8, 116]
  const side = (room - gap) / 2
  const down = top + tall - foot - y
  // The first two guests fill the left page. Where a third or fourth is missing, a detail of the
  // first takes its place.
  const others = guests.slice(2)
  for (const index of [0, 1])
    drawInside(scene, x + index * (side + gap), y, side, down, inner => {
      const guest = others[index]
      if (guest) coverWith(inner, guest)
      else showDetail(inner, guests[0], index)
    })
  y += down + 8
  // Without accents the split yields one empty string, which the filter drops, as it does a
  // missing material or wall. With oak, sage and the accents "brass, moss" there are four names,
  // and the row shows the first three.
  const chips = [material, wall, ...accents.split(',')].map(name => name.trim()).filter(Boolean)
  showChips(pen, chips.slice(0, 3), { x, y, width: room })
  y += 52
  const list = LISTS.find(([words]) => words.test(text))
  const hasBoard = /material board/.test(text)
  // Where nothing else stands beside it, the sketch is larger, and so is the note.
  const isOpen = !list && !hasBoard
  drawPlan(pen, guests, { x, y, width: isOpen ? 98 : 78, height: 50 })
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
  // Past the list, whose items end at start + 66, or past the pinned samples.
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
  // Last, or the photos of the left page would cover their half of the shade.
  shadeFold(pen, left + half, top, tall)
}

/** Pages bend towards the thread that holds them. */
function shadeFold(pen: Pen, x: number, y: number, tall: number) {
  // The strips share a middle and add up: 5% dark at the rim, about 46% at the thread.
  for (const [width, opacity] of [
    [26, 0.05],
    [14, 0.08],
    [6, 0.12],
    [1.4, 0.3],
  ])
    pen.rect(x - width / 2, y, width, tall, '#2a1c14', { opacity })
}

/** How much of the page the light takes that was asked for. */
const MAIN = 0.6

/** One room at two times of day: below each other, or side by side where the photo is upright. */
function showLights(scene: GuestScene, light: string, { x, y, width, height }: Box) {
  const { pen, guests } = scene
  // The first photo decides for both; a square one counts as wide.
  const { whole } = guests[0]
  const isUpright = whole.height > whole.width
  // The share of the morning, which comes first. Any other word for the light, or none, splits the
  // page evenly.
  const share = light === 'morning' ? MAIN : light === 'evening' ? 1 - MAIN : 0.5
  // Each picture gives up half of it. At a height of 400 and a share of 0.6 the first is 238.5
  // high, and the second runs from 241.5 to 400.
  const gap = 3
  const [first, second] = isUpright
    ? [
        { x, y, width: width * share - gap / 2, height },
        { x: x + width * share + gap / 2, y, width: width * (1 - share) - gap / 2, height },
      ]
    : [
        { x, y, width, height: height * share - gap / 2 },
        { x, y: y + height * share + gap / 2, width, height: height * (1 - share) - gap / 2 },
      ]
  for (const [index, box] of [first, second].entries()) {
    drawInside(scene, box.x, box.y, box.width, box.height, inner => coverWith(inner, guests[index]))
    const name = index ? 'evening' : 'morning'
    // The two words differ in length, so each label has its own width, and 38 and 41 below are the
    // middles of the two.
    pen.rect(box.x + 9, box.y + box.height - 27, index ? 58 : 64, 18, '#fdfaf2', { rx: 9 })
    writeText(pen, name, INK, {
      x: box.x + (index ? 38 : 41),
      y: box.y + box.height - 14,
      size: 12.5,
      most: 56,
    })
  }
}

/** Part of a room that is shown whole beside it. */
function showDetail({ pen, width, height }: Scene, guest: Guest, index: number) {
  // At a scale of 2.2 the offsets must lie between -1.2 and 0 of the box, or an edge stays bare.
  // The first detail shows the lower left of the picture, the second its right side, further up.
  const [x, y] = [index ? -width * 1.15 : -width * 0.1, -height * (index ? 0.45 : 0.95)]
  pen.place({ x, y, scale: 2.2 }, () => coverWith({ pen, width, height }, guest))
}

/** Samples with their names below, as they come from a paint shop. */
function showChips(pen: Pen, names: string[], { x, y, width }: { x: number; y: number; width: number }) {
  // Fewer than three names leave a gap at the end instead of stretching the samples.
  const many = Math.max(3, names.length)
  const side = (width - 8 * (many - 1)) / many
  for (const [index, name] of names.entries()) {
    const at = x + index * (side + 8)
    pen.rect(at + 0.8, y + 1.4, side, 44, '#2a1c14', { opacity: 0.16 })
    pen.withoutLight(() => pen.rect(at, y, side, 44, '#ffffff'))
    cutSample(pen, name, { x: at, y, width: side, height: 27 })
    writeText(pen, name, INK, { x: at + 5, y: y + 40, size: 13, most: side - 10, align: 'start' })
  }
}

type Box = { x: number; y: number; width: number; height: number }

/** A piece of a material, with its grain. */
function cutSample(pen: Pen, name: string, { x, y, width, height }: Box) {
  const colour = findMaterial(name)
  const grain = GRAINS.find(([pattern]) => pattern.test(name))?.[1]
  if (!grain)
    return pen.rect(x, y, width, height, pen.linear([lighten(colour, 0.06), darken(colour, 0.05)], 1, 1))
  // The rectangle is plain grey: the colour of the material comes in through the three shades,
  // from dark to light.
  pen.recast([darken(colour, 0.45), colour, lighten(colour, 0.3)], grain, () =>
    pen.withoutLight(() => pen.rect(x, y, width, height, '#868686')),
  )
}

/**
 * The first match counts, so "stone-washed linen" gets the grain of stone. A name that matches
 * none is cut without grain.
 */
const GRAINS: [RegExp, string][] = [
  [/oak|wood/, '0.02 0.4'],
  [/cork|terracotta|stone|concrete/, '0.5 0.5'],
  [/rattan|linen/, '0.3 0.9'],
]

/** The same materials side by side, as they will meet in the house. */
function pinSamples(pen: Pen, names: string[], x: number, y: number) {
  // No more than three, since there are just three offsets and turns. Later samples overlap
  // earlier ones.
  for (const [index, name] of names.slice(0, 3).entries())
    pen.place({ x: x + [0, 25, 11][index], y: y + [2, 5, 21][index], turn: [-5, 6, -2][index] }, () => {
      pen.rect(1, 1.8, 28, 25, '#2a1c14', { opacity: 0.3 })
      cutSample(pen, name, { x: 0, y: 0, width: 28, height: 25 })
      pen.circle(14, 3, 1.6, RED)
    })
}

/** Outer and inner walls with gaps for doors, where a sofa stands and a round table, in parts of the sketch. */
const PLANS = [
  {
    walls: 'M0 0H1V1H0ZM.42 0V.36M.42 .56V1M.42 .56H.72M.88 .56H1',
    sofa: [0.05, 0.72, 0.26, 0.18],
    table: [0.7, 0.28],
  },
  {
    walls: 'M0 0H1V.6H.62V1H0ZM.36 0V.3M.36 .5V.6M0 .6H.14M.3 .6H.62',
    sofa: [0.66, 0.08, 0.28, 0.17],
    table: [0.3, 0.8],
  },
  {
    walls: 'M0 0H1V1H0ZM0 .44H.2M.34 .44H.66M.8 .44H1M.5 0V.44',
    sofa: [0.36, 0.76, 0.3, 0.17],
    table: [0.82, 0.7],
  },
  {
    walls: 'M.3 0H1V1H0V.4H.3ZM.3 .4V.5M.3 .7V1M.3 .5H.66M.84 .5H1',
    sofa: [0.62, 0.1, 0.3, 0.17],
    table: [0.64, 0.76],
  },
]

/** The walls of a house as its rooms suggest them: no two houses are the same. */
function drawPlan(pen: Pen, guests: Guest[], { x, y, width, height }: Box) {
  // One value from the middle of each photo seeds the choice, so the same photos in the same order
  // give the same sketch.
  const middles = guests.map(({ photo: { raster } }) => raster.data[raster.data.length >> 1])
  const random = createRandom(hashText(middles.join()))
  // The first number picks the plan, the second whether it is mirrored; swapping the calls would
  // give photos other houses.
  const { walls, sofa, table } = PLANS[Math.floor(random() * PLANS.length)]
  const isTurned = random() < 0.5
  // V is scaled by the height, H by the width, M by both: at 98 by 50, "M.42 .56H.72" becomes
  // about "M41.16 28H70.56". Scaling the numbers and not the pen keeps the walls equally thick in
  // both directions.
  const scaled = walls.replace(/([MHV])([\d.]+)(?: ([\d.]+))?/g, (_, way, first, second) =>
    second === undefined
      ? `${way}${first * (way === 'V' ? height : width)}`
      : `${way}${first * width} ${second * height}`,
  )
  // Mirrored, the sketch is drawn leftwards from its right edge, so it fills the same box.
  pen.place({ x: isTurned ? x + width : x, y, scale: isTurned ? -1 : 1, scaleY: 1 }, () => {
    pen.line(scaled, '#4a4440', 2)
    const [left, top, wide, tall] = sofa
    const soft = { stroke: '#8a8078', 'stroke-width': 1.1 }
    pen.rect(left * width, top * height, wide * width, tall * height, '#e6dccb', { ...soft, rx: 2 })
    pen.circle(table[0] * width, table[1] * height, height * 0.1, '#e6dccb', soft)
  })
}
