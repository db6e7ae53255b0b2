/*
 * Draws the props that a comic panel shows when its sentence names them. The table ties the words
 * to look for to a colour and a drawing, and printComic puts its matches ahead of those from the
 * general things, so a fresh match here wins. The drawings keep no state: they paint from back to
 * front, upwards from the foot with negative y, so the order of calls decides what covers what.
 */
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Thing } from '../things/Thing'

const INK = '#22223b'
/**
 * Drawings that need a thinner line spread this first and then set the width, since the later key
 * wins.
 */
const LINE = { stroke: INK, 'stroke-width': 5, 'stroke-linejoin': 'round' }

/** What stories about small troubles speak of; all stand on (0, 0) and are about 150 tall. */
export const COMIC_PROPS: Thing[] = [
  [/\bcake/, '#f7a8b8', drawCake],
  [/past nine|o'clock/, '#f79a8b', drawClock],
  [/\bbell\b|\bding\b/, '#f2b632', drawBell],
  [/\bheart/, '#e8505b', drawHeart],
  [/\bmap\b/, '#bfe0c0', drawMap],
  [/\bnote\b|\bletter\b|\bpage\b|\bpaper\b|spelling|notebook|agenda/, '#fffdf6', drawNote],
  [/(?<!next )\bdoor\b/, '#3f8f8a', drawDoor],
  [/spoon/, '#c9d0dc', drawSpoon],
  [/biscuit|crumbs|cookie/, '#e0a85c', drawBiscuits],
  [/fridge/, '#dcecf2', drawFridge],
  [/printer|copier/, '#c9ced8', drawPrinter],
  [/chart|screen|projector/, '#ffffff', drawChart],
]

function drawCake(pen: Pen, colour: Colour) {
  pen.path('M-92 -8H92L70 6H-70Z', '#dfe6ee', LINE)
  pen.rect(-72, -78, 144, 70, '#f6dcae', LINE)
  pen.rect(-72, -48, 144, 12, colour)
  pen.path(
    'M-72 -84H72V-56Q60 -40 48 -56Q36 -36 22 -56Q8 -40 -4 -56Q-18 -34 -32 -56Q-44 -40 -54 -56Q-64 -44 -72 -56Z',
    colour,
    LINE,
  )
  // Candles reach from -116 to -84, where the icing begins, and each flame ends 2 above its
  // candle.
  for (const x of [-40, 0, 40]) {
    pen.rect(x - 4, -116, 8, 32, lighten(colour, 0.6), { ...LINE, 'stroke-width': 3 })
    pen.path(`M${x} -142Q${x + 11} -124 ${x} -118Q${x - 11} -124 ${x} -142Z`, '#ffc53d', {
      ...LINE,
      'stroke-width': 3,
    })
  }
}

function drawClock(pen: Pen, colour: Colour) {
  pen.line('M-46 -16L-60 2M46 -16L60 2', INK, 9)
  // The bells lie about 74 from the middle of a body with radius 66, so the body, drawn after
  // them, hides their inner parts.
  for (const side of [-1, 1]) pen.circle(side * 44, -134, 22, colour, LINE)
  pen.circle(0, -74, 66, colour, LINE)
  pen.circle(0, -74, 50, '#ffffff', LINE)
  // Soon after nine.
  pen.line('M0 -74H-28M0 -74L18 -108', INK, 7)
  // Comes last to cover the joint where both hands start.
  pen.circle(0, -74, 6, '#e8505b')
}

function drawBell(pen: Pen, colour: Colour) {
  // The clapper reaches from -25 to 5 and the bell ends at -18, so only its lower part shows.
  pen.circle(0, -10, 15, darken(colour, 0.3), LINE)
  pen.path('M-66 -18Q-50 -40 -46 -76Q-42 -124 0 -124Q42 -124 46 -76Q50 -40 66 -18Z', colour, LINE)
  pen.path('M-28 -34Q-24 -60 -22 -84', 'none', {
    stroke: lighten(colour, 0.6),
    'stroke-width': 8,
    'stroke-linecap': 'round',
  })
  pen.circle(0, -132, 11, colour, LINE)
  // The outer waves are taller: with far at 20 they run from -122 to -30, with 0 from -112 to -40.
  for (const side of [-1, 1])
    for (const far of [0, 20])
      pen.line(
        `M${side * (74 + far)} -${112 + far * 0.5}Q${side * (92 + far)} -74 ${side * (78 + far)} -${40 - far * 0.5}`,
        INK,
        5,
      )
}

function drawHeart(pen: Pen, colour: Colour) {
  pen.path(
    'M0 -4C-90 -62 -88 -138 -42 -140C-18 -140 -4 -124 0 -108C4 -124 18 -140 42 -140C88 -138 90 -62 0 -4Z',
    colour,
    LINE,
  )
  pen.path('M-52 -108Q-44 -122 -30 -120', 'none', {
    stroke: '#ffffff',
    'stroke-width': 8,
    'stroke-linecap': 'round',
  })
}

function drawMap(pen: Pen, colour: Colour) {
  const folds = [
    'M-90 -108L-34 -126L-40 -18L-96 -2Z',
    'M-34 -126L24 -104L20 6L-40 -18Z',
    'M24 -104L92 -130L84 -24L20 6Z',
  ]
  // Neighbouring folds share two corners, so no gap opens between them; only the middle one, index
  // 1, is darker.
  for (const [index, fold] of folds.entries()) pen.path(fold, index % 2 ? darken(colour, 0.16) : colour, LINE)
  pen.line('M-80 -30Q-50 -70 -10 -56T70 -96', '#e8505b', 6, { 'stroke-dasharray': '12 10' })
  pen.path('M62 -112l16 16m0 -16l-16 16', 'none', { stroke: INK, 'stroke-width': 6 })
}

function drawNote(pen: Pen, colour: Colour) {
  pen.place({ turn: -5 }, () => {
    pen.path('M-56 -140H36L62 -114V-4H-56Z', colour, LINE)
    pen.path('M36 -140V-114H62Z', darken(colour, 0.16), LINE)
    // Two waves take 24 of each length and a straight stroke the rest: 86 gives 24 + 62. A length
    // below 24 would turn the stroke back.
    for (const [row, long] of [86, 92, 70, 88, 44].entries())
      pen.line(`M-40 ${-102 + row * 20}q6 -6 12 0t12 0h${long - 24}`, row === 2 ? '#e8505b' : '#4a5578', 5)
  })
}

function drawDoor(pen: Pen, colour: Colour) {
  // The dark frame shows to the right of the narrower leaf, from 30 to 58, so the door stands
  // ajar.
  pen.rect(-58, -152, 116, 152, '#22223b')
  pen.path('M-50 -146L30 -136V4L-50 0Z', colour, LINE)
  for (const y of [-124, -60]) pen.path(`M-36 ${y}L16 ${y + 6}V${y + 46}L-36 ${y + 42}Z`, darken(colour, 0.2))
  pen.circle(16, -66, 6, '#ffd166', { ...LINE, 'stroke-width': 3 })
}

function drawSpoon(pen: Pen, colour: Colour) {
  pen.place({ turn: 24, y: -10 }, () => {
    // The handle starts at -72, inside the bowl that ends at -62, so the bowl has to be drawn over
    // it.
    pen.path('M-7 -72H7L11 4Q0 14 -11 4Z', colour, LINE)
    pen.ellipse(0, -104, 30, 42, colour, LINE)
    pen.ellipse(-4, -104, 18, 29, darken(colour, 0.18))
  })
}

function drawBiscuits(pen: Pen, colour: Colour) {
  for (const [x, y] of [
    [-34, -42],
    [34, -62],
  ]) {
    pen.circle(x, y, 44, colour, LINE)
    for (const [aside, up] of [
      [-18, -10],
      [8, -22],
      [16, 12],
      [-8, 18],
    ])
      pen.circle(x + aside, y + up, 6, '#5a3422')
  }
  for (const [x, y] of [
    [-86, -4],
    [4, -2],
    [76, -8],
    [94, 2],
  ])
    pen.circle(x, y, 5, colour, { ...LINE, 'stroke-width': 2.5 })
}

function drawFridge(pen: Pen, colour: Colour) {
  pen.rect(-48, -154, 96, 152, colour, { ...LINE, rx: 10 })
  pen.line('M-48 -104H48', INK, 5)
  pen.line('M-32 -138V-118M-32 -90V-52', INK, 7)
  pen.rect(0, -84, 30, 34, '#ffe066', { ...LINE, 'stroke-width': 3 })
}

function drawPrinter(pen: Pen, colour: Colour) {
  // This sheet ends 4 below the top of the case, which covers its edge: so the paper seems to
  // stick out of it.
  pen.path('M-40 -88V-142H40V-88Z', '#ffffff', LINE)
  pen.rect(-76, -92, 152, 66, colour, { ...LINE, rx: 8 })
  pen.path('M-46 -44H46L56 4H-56Z', '#ffffff', LINE)
  pen.circle(54, -74, 6, '#e8505b')
  pen.line('M-32 -22H30M-34 -8H12', '#4a5578', 5)
}

function drawChart(pen: Pen, colour: Colour) {
  pen.line('M-40 -20L-56 4M40 -20L56 4M0 -150V-136', INK, 6)
  pen.rect(-84, -140, 168, 118, colour, LINE)
  // Taking the height off -34 puts all bars on one base line: 82 starts at -116 and ends at -34.
  // Another bar needs another colour too.
  for (const [index, tall] of [30, 52, 40, 82].entries())
    pen.rect(-62 + index * 34, -34 - tall, 22, tall, ['#8fd0e6', '#f79a8b', '#9fd6b9', '#ffd166'][index])
}
