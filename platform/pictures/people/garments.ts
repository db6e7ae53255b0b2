/*
 * Dresses a portrait from the collar down. drawGarment picks the painter for the clothes, and the
 * painters here work in layers: cloth first, then the front, then the collar or neckline on top,
 * with soft shadows stacked from SHADOWS. What they share is the Collar: half and front give the
 * width and depth of the neck opening, and turn slants the lines down the chest by way of at().
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Raster } from '../kit/Raster'
import type { Collar } from './Collar'
import type { Person } from './describePerson'
import { cutPrint, drawPrint } from './drawPrint'
import { drawGala, type Gala } from './gala'

/**
 * hasTie and hasSquare have an effect only on a suit, a tunic, a tee or a plain shirt, because
 * drawGarment is done with the other outfits before it reads them.
 */
export type Garment = {
  outfit: 'suit' | 'shirt' | 'knit' | 'dress' | 'duffel' | 'raincoat' | 'tunic' | 'tee'
  cloth: Colour
  /** What is printed on shirts and sweaters. */
  pattern?: Person['pattern']
  /** Cloth that repeats, laid over shapes and folds; `cloth` only says then how light they are. */
  weave?: Raster
  hasTie?: boolean
  hasSquare?: boolean
  /** For portraits of state, in place of the outfit. */
  gala?: Gala
}

/** Clothes for real people. They fill the sheet: the shoulders are those of the photo. */
export function drawGarment(pen: Pen, wear: Garment, collar: Collar) {
  const { outfit, cloth, pattern, hasTie, hasSquare, gala } = wear
  // The order decides: gala beats the outfit, and a shirt leaves here only if it has a pattern. A
  // plain shirt goes on to the lines below.
  if (gala) return drawGala(pen, gala, collar)
  if (outfit === 'knit') return knit(pen, wear, collar)
  if (outfit === 'dress') return drawDress(pen, wear, collar)
  if (outfit === 'shirt' && pattern) return drawPrintedShirt(pen, wear, collar)
  if (outfit === 'duffel' || outfit === 'raincoat') return drawCoat(pen, cloth, collar, outfit === 'duffel')
  // A suit gets a near-white shirt whatever its cloth; for the others front, collar and buttons
  // take a paler shade of the cloth itself.
  const white = outfit === 'suit' ? '#f6f6f4' : lighten(cloth, 0.6)
  if (outfit === 'suit') drawJacket(pen, cloth, collar)
  else drawCloth(pen, lighten(cloth, 0.2), 0.5)
  const drawFront = () => {
    drawShirt(pen, white, collar, outfit === 'suit')
    if (hasTie) drawTie(pen, '#8c2f39', collar)
  }
  // The jacket already covers the whole chest, so shirt and tie are cut to the V that it leaves
  // open. Without a jacket there is nothing to cut.
  if (outfit === 'suit') pen.place({ clip: findOpening(collar) }, drawFront)
  else drawFront()
  drawCollar(pen, white, collar)
  // Has to follow the collar and the shirt, since the lapels cover the cut edge of the V.
  if (outfit === 'suit') drawLapels(pen, cloth, collar)
  if (!hasSquare) return
  pen.path('M104 206L107 186L117 194L125 180L134 192L143 186L142 203Z', pen.linear(['#fffdf8', '#d9d3c6']))
  pen.line('M101 207L145 203', darken(cloth, 0.4), 3)
}

/** Heavier cloth lies in deeper folds. */
function drawCloth(pen: Pen, cloth: Colour, folds: number) {
  const draw = () => pen.rect(-700, -300, 1400, 1500, cloth)
  draw()
  // The same cloth again, now in folds and faded to the given share: 0.9 for a jacket, 0.5 for a
  // tee.
  pen.place({ opacity: folds }, () => pen.drape(draw))
}

/**
 * Shifts x in proportion to the height, so a line down the chest slants as one piece: with turn 26
 * the point (0, 130) becomes '13.0 130.0', while at y 0 nothing moves. drawButtons and drawCoat
 * split the result at its space, so this format has to stay.
 */
const at = ({ turn }: Collar, x: number, y: number) => `${(x + (turn * y) / 260).toFixed(1)} ${y.toFixed(1)}`

/** What a closed jacket leaves open. */
const findOpening = (collar: Collar) =>
  `M${-collar.half - 14} -20L${at(collar, 0, 270)}L${collar.half + 14} -20Z`

/** How far down a jacket reaches. */
const HEM = 560

function drawJacket(pen: Pen, cloth: Colour, collar: Collar) {
  drawCloth(pen, cloth, 0.9)
  for (const side of [-1, 1]) {
    // Where the sleeve is sewn on.
    const seam = `M${side * 236} 96C${side * 206} 150 ${side * 196} 250 ${side * 208} 420`
    pen.line(seam, '#000000', 9, { opacity: 0.1 })
    pen.line(seam, darken(cloth, 0.4), 1.6, { opacity: 0.8 })
  }
  pen.line(
    `M${at(collar, 2, 250)}C${at(collar, 6, 330)} ${at(collar, 8, 420)} ${at(collar, 9, 700)}`,
    darken(cloth, 0.5),
    2.4,
  )
  // What shows below the jacket, in darker cloth. Its upper edge rises from 576 at the sides to
  // 490 near the middle, where the fronts part.
  const below = `M-700 ${HEM + 16}C-300 ${HEM + 24} -60 ${HEM + 14} 4 ${HEM - 70}C50 ${HEM + 14} 300 ${HEM + 24} 700 ${HEM + 16}V1400H-700Z`
  pen.path(below, darken(cloth, 0.3))
  pen.line(`M4 ${HEM - 60}V1400`, darken(cloth, 0.5), 4)
  // Sits just under the tip of the V at y 270. The lighter disc is smaller and moved up and left
  // by 1, which leaves a dark rim below.
  pen.circle(-9 + collar.turn, 282, 6, darken(cloth, 0.35))
  pen.circle(-10 + collar.turn, 281, 4.4, lighten(cloth, 0.12))
}

function drawShirt(pen: Pen, white: Colour, collar: Collar, isOpen: boolean) {
  const { front } = collar
  // Only the V of a jacket needs a ground of its own; otherwise drawCloth has already laid the
  // shirt's cloth.
  if (isOpen) {
    pen.path(findOpening(collar), pen.linear([darken(white, 0.2), white, darken(white, 0.05)]))
  }
  const band = `M${at(collar, 0, front + 20)}L${at(collar, 0, 700)}`
  // This line is 4 wider than the light one after it, so 2 of it shows on either side as the edge
  // of the button band.
  pen.line(band, darken(white, 0.35), 18, { opacity: 0.12 })
  pen.line(band, lighten(white, 0.6), 14, { opacity: 0.5 })
  drawButtons(pen, white, collar)
}

function drawButtons(pen: Pen, white: Colour, collar: Collar) {
  // The first button is level with the tips of the collar. With front 40 they sit at 102, 168 and
  // so on to 696, ten in all; under a jacket the clip hides those below the V.
  for (let y = collar.front + 62; y < 700; y += 66) {
    const [x, down] = at(collar, 0, y).split(' ').map(Number)
    pen.circle(x, down + 1, 4.2, darken(white, 0.4), { opacity: 0.45 })
    pen.circle(x, down, 3.8, lighten(white, 0.5))
  }
}

function drawTie(pen: Pen, cloth: Colour, collar: Collar) {
  const { front } = collar
  const y = front + 4
  pen.path(
    `M${at(collar, -13, y + 24)}L${at(collar, 13, y + 24)}L${at(collar, 26, y + 250)}L${at(collar, -26, y + 250)}Z`,
    pen.linear([darken(cloth, 0.2), cloth, lighten(cloth, 0.1)], 1, 0.2),
  )
  // The knot comes after the blade and reaches 3 below its upper edge, so no gap opens between
  // them.
  pen.path(
    `M${at(collar, -19, y - 4)}L${at(collar, 19, y - 4)}L${at(collar, 12, y + 27)}L${at(collar, -12, y + 27)}Z`,
    pen.linear([lighten(cloth, 0.12), darken(cloth, 0.12)]),
  )
}

/** Two wings that meet at the throat, and the shadow below them. */
function drawCollar(pen: Pen, white: Colour, { half, front }: Collar, print?: () => void) {
  for (const side of [-1, 1]) {
    const wing = [
      `M${side * (half + 5)} -14`,
      `C${side * half * 0.92} ${front * 0.55} ${side * half * 0.45} ${front * 0.88} 0 ${front}`,
      `L${side * 31} ${front + 62}`,
      `C${side * half * 0.8} ${front + 34} ${side * (half + 12)} ${front * 0.7 + 16} ${side * (half + 20)} 16Z`,
    ].join('')
    // The farthest and faintest copy goes first. All four overlap near the wing, so the shadow is
    // darkest at its edge and fades with the distance.
    for (const [away, opacity] of SHADOWS)
      pen.place({ y: away }, () => pen.path(wing, '#10131f', { opacity: opacity * 0.6 }))
    const shades = side < 0 ? [darken(white, 0.1), white] : [darken(white, 0.15), darken(white, 0.04)]
    // A printed wing is the caller's print seen through the wing's outline, turned by 38 in
    // opposite directions on the two sides. In that case white only tints the line along the edge.
    if (print) pen.place({ clip: wing }, () => pen.place({ turn: side * -38 }, print))
    else pen.path(wing, pen.linear(shades))
    pen.line(`M0 ${front}L${side * 31} ${front + 62}`, darken(white, 0.3), 1.2, { opacity: 0.7 })
  }
}

/** How far a soft shadow lies below what throws it, and how dark it is there. */
const SHADOWS = [
  [10, 0.12],
  [6, 0.16],
  [3, 0.2],
  [1, 0.22],
] as const

function drawLapels(pen: Pen, cloth: Colour, collar: Collar) {
  const { half } = collar
  for (const side of [-1, 1]) {
    // Mirrors first and slants second, so both lapels lean the same way when the person turns.
    const point = (x: number, y: number) => at(collar, side * x, y)
    const fold = `C${point(24, 214)} ${point(half * 0.72, 110)} ${point(half + 7, -12)}`
    // With half 60 and no turn the corner lies at (130, 96) and the tip at (3, 272), just below
    // the opening. The fold closes the outline and is drawn again later as a bright edge, so both
    // stay on one curve.
    const lapel = `M${point(half + 18, 66)}L${point(half + 70, 96)}C${point(half + 56, 168)} ${point(36, 236)} ${point(3, 272)}${fold}Z`
    const neckpiece = `M${point(half + 5, -16)}C${point(half + 26, 2)} ${point(half + 42, 34)} ${point(half + 52, 62)}L${point(half + 37, 77)}L${point(half + 8, 60)}Z`
    const sheen = side < 0 ? 0.07 : 0.04
    for (const [shape, light] of [
      [lapel, sheen],
      [neckpiece, sheen - 0.02],
    ] as const) {
      for (const [away, opacity] of SHADOWS)
        pen.place({ x: side * away * 0.5, y: away }, () => pen.path(shape, '#05070f', { opacity }))
      pen.drape(() => pen.path(shape, lighten(cloth, light)))
    }
    pen.line(`M${point(3, 272)}${fold}`, lighten(cloth, 0.35), 1.4, { opacity: 0.5 })
  }
}

/** A coat that is closed up to the throat, with its hood laid back: toggles on wool, studs on oilcloth. */
function drawCoat(pen: Pen, cloth: Colour, collar: Collar, isWool: boolean) {
  const { half, front } = collar
  drawCloth(pen, cloth, isWool ? 0.75 : 0.95)
  const [top, edge] = [front + 18, 24 + collar.turn / 3]
  const flap = `M${at(collar, edge, top)}L${at(collar, edge + 6, 700)}`
  for (const [away, opacity] of SHADOWS)
    pen.place({ x: away }, () => pen.line(flap, '#05070f', 3, { opacity }))
  pen.line(flap, lighten(cloth, 0.2), 1.6, { opacity: 0.7 })
  // The hood comes after the flap and hides its upper end: with front 40 the flap starts at 58,
  // while the hood reaches down to 72 in the middle.
  for (const side of [-1, 1]) {
    const hood = [
      `M0 ${front + 4}`,
      `C${side * half * 0.7} ${front - 2} ${side * (half + 6)} ${front * 0.5} ${side * (half + 10)} -22`,
      `C${side * (half + 52)} -16 ${side * (half + 70)} 22 ${side * (half + 46)} 54`,
      `C${side * (half + 20)} ${front + 40} ${side * 34} ${front + 44} 0 ${front + 32}Z`,
    ].join('')
    for (const [away, opacity] of SHADOWS)
      pen.place({ y: away }, () => pen.path(hood, '#05070f', { opacity: opacity * 0.8 }))
    pen.drape(() => pen.path(hood, lighten(cloth, side < 0 ? 0.1 : 0.03)))
    pen.line(
      `M${side * (half + 22)} 0C${side * (half + 30)} 26 ${side * half} ${front + 20} ${side * 12} ${front + 20}`,
      darken(cloth, 0.4),
      1.4,
      { opacity: 0.5 },
    )
  }
  for (let y = front + 62; y < 700; y += 78) {
    const [x, down] = at(collar, edge, y).split(' ').map(Number)
    pen.place({ x, y: down }, () =>
      isWool ? drawToggle(pen) : pen.circle(-10, 0, 6, pen.linear(['#f4f4f0', '#8b8d92'])),
    )
  }
}

/** Horn on a loop of cord. */
function drawToggle(pen: Pen) {
  for (const y of [-5, 5]) pen.line(`M-44 ${y * 0.5}C-30 ${y} 30 ${y} 44 ${y * 0.5}`, '#e9d9b8', 3.2)
  pen.path('M-24 8C-12 14 12 14 24 8V12C12 18 -12 18 -24 12Z', '#05070f', { opacity: 0.25 })
  pen.path('M-25 0C-22 -9 22 -9 25 0C22 9 -22 9 -25 0Z', pen.linear(['#c08a58', '#8a5a36', '#5f3a20']))
}

/** Flannel and stripes: front, collar and buttons are of the same cloth. */
function drawPrintedShirt(pen: Pen, wear: Garment, collar: Collar) {
  const { cloth } = wear
  drawPrint(pen, wear)
  for (const side of [-1, 1]) {
    const edge = `M${at(collar, side * 15, collar.front)}L${at(collar, side * 15, 900)}`
    // Only the right edge throws a shadow, which makes it look like the one on top. Three widths
    // on the same line give the shadow a soft border.
    if (side > 0) for (const width of [12, 7, 3]) pen.line(edge, '#05070f', width, { opacity: 0.12 })
    pen.line(edge, darken(cloth, 0.5), 1.4, { opacity: 0.7 })
  }
  drawButtons(pen, lighten(cloth, 0.75), collar)
  drawCollar(pen, cloth, collar, () => cutPrint(pen, wear))
}

/** Where the waist of a dress is. */
const WAIST = 330

/** A smooth edge around the neck, and a skirt that begins at the waist. */
function drawDress(pen: Pen, wear: Garment, { half, front }: Collar) {
  const { cloth } = wear
  drawPrint(pen, wear)
  const waist = `M-190 ${WAIST}Q0 ${WAIST + 22} 190 ${WAIST}`
  for (const width of [26, 16, 8]) pen.line(waist, '#05070f', width, { opacity: 0.1 })
  pen.line(waist, darken(cloth, 0.15), 9)
  // The curve goes only part of the way to its control points: with front 40, low is 66 and the
  // neckline dips to 44.5, a little below front.
  const low = front * 1.3 + 14
  const neck = `M${-half - 20} -20C${-half - 8} ${low} ${half + 8} ${low} ${half + 20} -20`
  // Where the throat does not fill it, one sees the inside of the back.
  pen.path(`${neck}Z`, darken(cloth, 0.45))
  for (const width of [24, 17, 12]) pen.line(neck, '#05070f', width, { opacity: 0.12 })
  pen.line(neck, darken(cloth, 0.12), 8)
  pen.line(neck, lighten(cloth, 0.3), 1.6, { opacity: 0.6 })
}

function knit(pen: Pen, wear: Garment, { half, front }: Collar) {
  const { cloth } = wear
  drawPrint(pen, wear)
  for (let x = -420; x < 420; x += 7) pen.line(`M${x} -100V900`, darken(cloth, 0.25), 1.6, { opacity: 0.16 })
  // A larger out makes the line both wider and lower, so shadow, band and inner edge come from one
  // formula. The band is 25 wide and centred on 12, so it starts about where neck(0) runs.
  const neck = (out: number) =>
    `M${-half - 12 - out} ${-out * 0.4}C${-half - out * 0.6} ${front * 0.95 + out * 1.1} ${half + out * 0.6} ${front * 0.95 + out * 1.1} ${half + 12 + out} ${-out * 0.4}`
  pen.line(neck(26), '#10131f', 5, { opacity: 0.22 })
  pen.line(neck(12), mix(cloth, '#ffffff', 0.08), 25, { 'stroke-linecap': 'butt' })
  // Dashes of 1.6 across a band 25 wide look like ribs. They need flat ends: round ones would add
  // 12.5 at each end and close the gaps of 4.4.
  pen.line(neck(12), darken(cloth, 0.3), 25, {
    'stroke-linecap': 'butt',
    'stroke-dasharray': '1.6 4.4',
    opacity: 0.45,
  })
  pen.line(neck(0), darken(cloth, 0.4), 2, { opacity: 0.6 })
}
