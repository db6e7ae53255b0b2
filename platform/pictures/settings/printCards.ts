/*
 * Draws a photo into printed paper that lies on a coloured table: a card, or an admission slip.
 * findCard turns a wish into an entry whose colours, words and ribbon printCard uses, while
 * printSlip has its words built in. Both paint the table, start the figure and move the origin to
 * the middle of the tilted paper, so positions on it run from minus half to plus half of its size.
 * The caller's drawPhoto runs through drawInside; frame and writing follow, so that they lie on
 * top.
 */
import { drawInside } from '../formats'
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Draw, Scene } from '../kit/Scene'
import { writeText } from '../letters/writeText'

type Card = {
  /** What a prompt says that asks for it. */
  words: RegExp
  /**
   * The gradient behind the card. With a ribbon, the second colour, darkened, also fills the slot.
   */
  table: [Colour, Colour]
  /**
   * Fills the top of the card and the box of the mark. Ribbon, name and the small word in the box
   * are shades mixed from it, so they change together.
   */
  colour: Colour
  title: string
  name: string
  /** One of them is true. */
  jobs: string[]
  foot: string
  /** The large mark beside the name, and what it means. */
  mark: [text: string, meaning: string]
  /**
   * Adds the ribbon, and also turns the card by -2.5 instead of 3 and darkens the slot.
   */
  hasRibbon?: boolean
  /**
   * Painted between the table and the card, in the measures of the whole scene.
   */
  drawBehind?: Draw
}

const CARDS: Card[] = [
  {
    words: /door badge/,
    table: ['#f3b08a', '#d9805c'],
    colour: '#33418f',
    title: 'THE OTHER DOOR LTD.',
    name: 'Yours Truly',
    jobs: [
      'Deputy Head of Biscuits',
      'Director of Second Drafts',
      'Keeper of the Good Pen',
      'Chief of Plan B',
    ],
    foot: 'KNOCK TWICE, THEN PUSH',
    mark: ['3B', 'DOOR'],
    hasRibbon: true,
  },
  {
    words: /student card/,
    table: ['#ffe09a', '#f2bd57'],
    colour: '#2f8f7d',
    title: 'UNIVERSITY OF LATER',
    name: 'Yours Truly',
    jobs: ['Applied Napping', 'History of Excuses', 'Comparative Soup', 'Theory of Mondays'],
    foot: 'CHEAPER SOUP ON THURSDAYS',
    mark: ['04', 'TERM'],
  },
  {
    words: /lift pass/,
    table: ['#bfe0f6', '#eaf5fc'],
    colour: '#d9483b',
    title: 'GOOSE PEAK 2 415 M',
    name: 'Day pass',
    jobs: ['Adult, mostly', 'Blue runs, red cheeks', 'Last up, first at the soup'],
    foot: 'ALL LIFTS, 8:30 TO 16:00',
    mark: ['14', 'FEB'],
    hasRibbon: true,
    drawBehind: drawPiste,
  },
]

/**
 * The first entry whose pattern occurs in the wish wins: one that names a door badge and a lift
 * pass gets the badge. Without a match the result is undefined, and printCard needs a card.
 */
export const findCard = (wish: string): Card | undefined => CARDS.find(({ words }) => words.test(wish))

/** How far the colour at the top of a card reaches down. */
const HEAD = 46

/** The photo on a card, with whom it shows and what it opens. */
export function printCard(scene: Scene, card: Card, drawPhoto: Draw) {
  const { pen, width, height } = scene
  const { colour, hasRibbon, mark } = card
  pen.cover(pen.linear(card.table, 1, 1))
  card.drawBehind?.(scene)
  const job = pen.pick(card.jobs)
  const [across, down] = [width * 0.76, height * 0.83]
  // Measured from the middle of the card, so both are negative and -left is the right edge.
  const [left, top] = [-across / 2, -down / 2]
  pen.startFigure()
  pen.place({ x: width / 2, y: height * 0.525, turn: hasRibbon ? -2.5 : 3 }, () => {
    pen.rect(left + 4, top + 9, across, down, '#1a0f33', { rx: 18, opacity: 0.22 })
    pen.rect(left, top, across, down, '#fffdf8', { rx: 18 })
    // Only the upper corners are round, with the radius 18 of the paper below; a larger one would
    // let white show there, a smaller one would stick out.
    pen.path(
      `M${left} ${top + HEAD}V${top + 18}q0 -18 18 -18H${-left - 18}q18 0 18 18V${top + HEAD}Z`,
      colour,
    )
    pen.rect(-20, top + 9, 40, 8, hasRibbon ? darken(card.table[1], 0.7) : '#fffdf8', { rx: 4 })
    // The slot reaches from top + 9 to top + 17, so the ribbon ends halfway down it.
    if (hasRibbon) threadRibbon(pen, top + 13, darken(colour, 0.3))
    const wide = across * 0.84
    // The photo starts 56 below the upper edge and is 144 shorter than the card, which leaves 88
    // for the writing. In a scene 600 high the card has 498 and the photo 354.
    const [photoTop, tall] = [top + HEAD + 10, down - HEAD - 98]
    drawInside(scene, -wide / 2, photoTop, wide, tall, drawPhoto)
    const foot = photoTop + tall
    pen.label(() => {
      // White photos end somewhere, too.
      pen.rect(-wide / 2, photoTop, wide, tall, 'none', { stroke: '#b7b1c4', 'stroke-width': 0.8 })
      const write = (text: string, fill: Colour, x: number, y: number, look: object) =>
        writeText(pen, text, fill, { x, y, size: 10, ...look })
      write(card.title, '#ffffff', 0, top + HEAD - 9, { size: 12, weight: 600, spacing: 0.08, most: wide })
      // The box of the mark is 46 wide, so 56 keeps name and job 10 clear of it.
      const [start, room] = [-wide / 2, wide - 56]
      const ink = darken(colour, 0.35)
      write(card.name, ink, start, foot + 27, { size: 23, weight: 700, align: 'start', most: room })
      write(job, '#4c4757', start, foot + 43, { size: 12, weight: 500, align: 'start', most: room })
      pen.rect(wide / 2 - 46, foot + 8, 46, 38, colour, { rx: 7 })
      write(mark[1], lighten(colour, 0.75), wide / 2 - 23, foot + 18, { size: 8, weight: 600, spacing: 0.1 })
      write(mark[0], '#ffffff', wide / 2 - 23, foot + 40, { size: 24, weight: 700 })
      // The first bar and every third after it are 2.8 wide with a step of 5.2, the others 1.4
      // with 3.4. The step is chosen before bar grows, so it belongs to the bar just drawn.
      // Stopping 3 before the edge keeps even a wide bar inside.
      for (let bar = 0, x = start; x < wide / 2 - 3; x += bar % 3 ? 3.4 : 5.2, bar++)
        pen.rect(x, foot + 54, bar % 3 ? 1.4 : 2.8, 15, '#2a2833')
      write(card.foot, '#7b7588', 0, foot + 80, { size: 7, weight: 500, spacing: 0.14, most: wide })
    })
  })
}

/** Peaks in the sun, a run between red poles, and the cable above it. */
function drawPiste({ pen, width, height }: Scene) {
  const peak = (x: number, y: number, half: number) => {
    const foot = height * 0.62
    pen.path(`M${x - half} ${foot}L${x} ${y}L${x + half} ${foot}Z`, '#f7fbff')
    pen.path(
      `M${x} ${y}L${x + half} ${foot}H${x + half * 0.1}L${x - half * 0.08} ${y + (foot - y) * 0.45}Z`,
      '#a9c9e4',
    )
  }
  peak(width * 0.92, height * 0.12, width * 0.42)
  peak(width * 0.06, height * 0.2, width * 0.4)
  // Drawn after the peaks, and its upper edge stays above 0.62 of the height, so it hides their
  // straight feet.
  pen.path(
    `M0 ${height * 0.56}C${width * 0.3} ${height * 0.44} ${width * 0.7} ${height * 0.62} ${width} ${height * 0.5}V${height}H0Z`,
    pen.linear(['#ffffff', '#d3e6f5']),
  )
  // Close to the sides, because the card, before its tilt, covers the width from 0.12 to 0.88.
  for (const [x, y] of [
    [0.05, 0.7],
    [0.045, 0.82],
    [0.06, 0.94],
    [0.95, 0.66],
    [0.955, 0.78],
    [0.94, 0.9],
  ]) {
    pen.line(`M${width * x} ${height * y}v-17`, '#d9483b', 2)
    pen.shadow(width * x, height * y, 9, 0.3)
  }
}

/** A paper slip for an exam: who sits where, and when. */
export function printSlip(scene: Scene, drawPhoto: Draw) {
  const { pen, width, height } = scene
  pen.cover(pen.linear(['#d9b98f', '#c49a6a'], 1, 1))
  const [across, down] = [width * 0.86, height * 0.84]
  const [left, top] = [-across / 2, -down / 2]
  pen.startFigure()
  pen.place({ x: width / 2, y: height * 0.48, turn: -2 }, () => {
    pen.rect(left + 4, top + 7, across, down, '#2a1a0c', { opacity: 0.25 })
    pen.rect(left, top, across, down, '#fdfcf7')
    const edge = left + 14
    // Both come from the width of the slip, so the photo keeps its shape of 58 to 77 whatever the
    // height of the scene.
    const [wide, tall] = [across * 0.58, across * 0.77]
    const photoTop = top + 50
    drawInside(scene, edge, photoTop, wide, tall, drawPhoto)
    pen.label(() => {
      pen.rect(edge, photoTop, wide, tall, 'none', { stroke: '#9fb0c4', 'stroke-width': 0.8 })
      const blue = '#1f4e8c'
      const write = (text: string, x: number, y: number, look: object, fill: Colour = blue) =>
        writeText(pen, text, fill, { x, y, size: 10, weight: 600, align: 'start', ...look })
      write('ADMISSION SLIP', edge, top + 32, { size: 19, weight: 700, spacing: 0.04 })
      write('No. 0014', -edge, top + 31, { size: 12, align: 'end' })
      pen.line(`M${edge} ${top + 40}H${-edge}`, blue, 1.4)
      // Halfway between the right side of the photo, edge + wide, and the right margin, -edge,
      // then 4 further. On a scene 500 wide that is (48.4 + 201) / 2 + 4, about 129.
      const middle = (edge + wide - edge) / 2 + 4
      write('SEAT', middle, photoTop + 16, { size: 13, align: 'middle', spacing: 0.12 })
      write('14', middle, photoTop + 78, { size: 72, weight: 700, align: 'middle' }, '#d2453c')
      for (const [index, line] of ['HALL B', 'ROW 2', '9:00'].entries())
        write(line, middle, photoTop + 112 + index * 24, { size: 15, align: 'middle' })
      const foot = photoTop + tall
      for (const [index, line] of [
        'Bring: two pencils and one deep breath.',
        'Leave outside: phones, doubts, cousins.',
        'Seat 13 does not know it either.',
      ].entries()) {
        pen.line(`M${edge} ${foot + 30 + index * 22}H${-edge}`, '#c9d5e3', 0.8)
        write(line, edge, foot + 25 + index * 22, { size: 11, weight: 500, most: across - 28 }, '#3c4656')
      }
    })
  })
  // Outside the turned slip, so it keeps its own angle and the measures of the scene.
  layPencil(pen, width * 0.52, height * 0.945, width * 0.62)
}

function layPencil(pen: Pen, x: number, y: number, long: number) {
  pen.place({ x, y, turn: 3 }, () => {
    pen.rect(-long / 2 + 2, 1, long, 10, '#2a1a0c', { opacity: 0.25, rx: 3 })
    // The body ends at 0.38 of the length from the middle, where the wooden tip starts. The rubber
    // sticks out 12 beyond the other end, so the whole is longer than long.
    pen.rect(-long / 2, -5, long * 0.88, 10, pen.linear(['#ffd45e', '#f0b22e', '#c98a1a']))
    pen.rect(-long / 2 - 12, -5, 12, 10, '#e98a92', { rx: 3 })
    pen.path(`M${long * 0.38} -5L${long / 2} 0L${long * 0.38} 5Z`, '#f0d6ae')
    pen.path(`M${long * 0.465} -1.5L${long / 2} 0L${long * 0.465} 1.5Z`, '#2b2b30')
  })
}

/** A ribbon that comes down over the edge of a card and goes through its slot. */
function threadRibbon(pen: Pen, slot: number, colour: Colour) {
  // On a card the slot is 13 below the upper edge, so the ribbon starts 127 above the card. In a
  // scene 600 high that card begins at about 66, and the ribbon comes in from outside the picture.
  const far = slot - 140
  const ribbon = `M-30 ${far}L-14 ${slot}H14L30 ${far}Z`
  pen.withoutLight(() => {
    pen.blur(1.6, () => pen.place({ x: 1.5, y: 1 }, () => pen.path(ribbon, '#1a0f33', { opacity: 0.4 })))
    pen.path(ribbon, pen.linear([darken(colour, 0.2), lighten(colour, 0.14), darken(colour, 0.1)], 1, 0))
    for (const side of [-1, 1])
      pen.line(`M${side * 26.5} ${far}L${side * 11.6} ${slot}`, lighten(colour, 0.45), 0.9, {
        'stroke-dasharray': '3 2',
      })
    // Where it turns away it lies in the shade.
    pen.rect(
      -14,
      slot - 4,
      28,
      4,
      pen.linear([['#140a24', 0] as [Colour, number], ['#140a24', 0.6] as [Colour, number]]),
    )
  })
}
