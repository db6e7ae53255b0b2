/*
 * Paints ceremonial dress as layered vector shapes over a neck whose measures the caller gives.
 * Cloth comes first, then a cape if wanted, one kind of collar, and medals on top; later shapes
 * cover earlier ones, so the order of calls is the layering. Collars stretch with the width of the
 * neck and the depth of the bare throat, while cape and medals stay at fixed places. y grows
 * downwards, and paired parts are drawn once for each side by multiplying x with -1 or 1.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'

export type Gala = {
  cloth: Colour
  /** What lies around the neck. */
  collar: 'braid' | 'lace' | 'ermine' | 'cloak'
  hasCape?: boolean
  hasMedals?: boolean
}

/** Where somebody's neck is: 100 units are the length from the eyes to the chin, (0, 0) lies below the chin. */
type Collar = {
  /** Half the width of the neck. */
  half: number
  /** How far down the throat is bare. */
  front: number
  /** How far the chest is turned aside at the lower end of a jacket. */
  turn: number
  /** How high the left and the right shoulder are where an epaulette lies. */
  shoulders: [number, number]
}

const GOLD = '#e8b23c'

/** What one wears for a portrait of state, on somebody's own shoulders. */
export function drawGala(pen: Pen, { cloth, collar, hasCape, hasMedals }: Gala, place: Collar) {
  const draw = (colour: Colour) => pen.drape(() => pen.rect(-700, -300, 1400, 1500, colour))
  draw(cloth)
  if (hasCape)
    for (const side of [-1, 1]) {
      const edge = `M${side * 96} 20C${side * 150} 150 ${side * 150} 300 ${side * 128} 900`
      // The edge is closed outwards, past the rectangle's own end at 700 and up to its top at
      // -300. The red therefore shows only beyond the edge, and the chest keeps the first cloth.
      pen.place({ clip: `${edge}H${side * 900}V-300H${side * 96}Z` }, () => draw('#7a1c2b'))
      pen.line(edge, '#05070f', 12, { opacity: 0.25 })
      pen.line(edge, GOLD, 7)
    }
  if (collar === 'braid') drawUniform(pen, cloth, place)
  else if (collar === 'lace') drawRuff(pen, place)
  else if (collar === 'cloak') drawCloak(pen, cloth, place)
  else drawErmine(pen, place)
  // Medals come after the collar, so that a wide one such as the ermine cannot cover them.
  if (hasMedals) for (let index = 0; index < 8; index++) drawMedal(pen, index)
}

/** Gold along the front, a high collar and something on each shoulder that nobody can overlook. */
function drawUniform(pen: Pen, cloth: Colour, { half, front, shoulders }: Collar) {
  pen.path(`M${-half - 6} -30H${half + 6}L${half * 0.5} ${front + 44}H${-half * 0.5}Z`, '#f4f1e8')
  pen.line(`M${-half * 0.5} ${front + 6}Q0 ${front + 22} ${half * 0.5} ${front + 6}`, '#b9b4a8', 3)
  for (const side of [-1, 1]) {
    // One half of the stand-up collar. Its front edge stays 9 to 12 units off the middle, which
    // leaves a narrow gap between both halves where the shirt shows.
    const stand = `M${side * (half + 16)} -34C${side * (half + 12)} ${front * 0.5} ${side * half * 0.6} ${front + 6} ${side * 9} ${front + 22}L${side * 12} ${front + 62}C${side * half} ${front + 46} ${side * (half + 34)} ${front * 0.7 + 20} ${side * (half + 36)} -14Z`
    pen.place({ y: 6 }, () => pen.path(stand, '#05070f', { opacity: 0.4 }))
    pen.path(stand, lighten(cloth, 0.08), { stroke: GOLD, 'stroke-width': 6 })
    pen.line(`M${side * 12} ${front + 62}L${side * 20} 800`, GOLD, 6)
    // The first pair sits 34 below the collar's lower end. With a front of 60 the rows run from
    // 156 to 660, ten pairs; the next would be at 716 and is left out.
    for (let y = front + 96; y < 700; y += 56) {
      pen.circle(side * 48, y + 2, 9, darken(cloth, 0.5))
      pen.circle(side * 48, y, 8.5, pen.linear(['#ffe9a0', '#b97f1e'], 1, 1))
    }
    drawEpaulette(pen, side, shoulders[side < 0 ? 0 : 1])
  }
}

function drawEpaulette(pen: Pen, side: number, y: number) {
  // The tilt follows how far the shoulder has dropped below 26 over a run of 110. A shoulder at 81
  // gives about 26.6 degrees, of which 0.8 are used, so 21.3. Raised shoulders count as 10 above
  // at most, and the tilt ends at 38.
  const slope = (Math.atan2(Math.max(-10, y - 26), 110) * 180) / Math.PI
  pen.place({ x: side * 158, y: y + 16, scale: side, turn: side * Math.min(38, slope * 0.8) }, () => {
    for (let x = -44; x < 48; x += 8) {
      // The strands fan out a little towards their ends: the one at -44 ends at -47.5. A thicker
      // dark line under each keeps neighbours apart.
      pen.line(`M${x} 8Q${x * 1.06} 30 ${x * 1.08} 50`, '#8f5f16', 7.6)
      pen.line(`M${x - 1} 6Q${x * 1.06 - 1} 28 ${x * 1.08 - 1} 46`, x % 16 ? '#f0c458' : '#d99e30', 5)
    }
    // Drawn after the fringe, to hide where the strands begin.
    pen.path(
      'M-92 -15L-20 -21C34 -26 56 -8 52 8C48 20 -34 20 -46 8L-92 7Z',
      pen.linear(['#ffe596', '#c58a24']),
    )
    pen.line('M-42 10C-30 21 42 21 51 7', '#8f5f16', 3.4)
  })
}

function drawMedal(pen: Pen, index: number) {
  // Two rows of four: index 5 lands at x 111, y 194.
  const [x, y] = [84 + (index % 4) * 27, 140 + Math.floor(index / 4) * 54]
  // Steps of 3 through five colours give 0, 3, 1, 4, 2 before they repeat, so neighbours differ,
  // also between the upper and the lower row.
  const ribbon = ['#c9303a', '#2f6fc4', '#f4f1e8', '#2f8f5f', '#7a3fa0'][(index * 3) % 5]
  pen.rect(x - 9, y - 18, 18, 22, ribbon)
  pen.rect(x - 2.5, y - 18, 5, 22, mix(ribbon, '#ffe596', 0.6))
  pen.circle(x, y + 14, 12, '#8f5f16')
  pen.circle(x - 0.8, y + 12.6, 11, pen.linear(['#fff0b4', '#cf9428'], 1, 1))
  pen.circle(x, y + 13, 4.5, index % 2 ? '#c9303a' : '#fff6d8')
}

/** A traveller's: its hood laid back, a clasp at the throat and linen below. */
function drawCloak(pen: Pen, cloth: Colour, { half, front }: Collar) {
  const clasp = front + 46
  pen.path(
    `M0 ${clasp}C40 ${clasp + 60} 104 300 120 900H-120C-104 300 -40 ${clasp + 60} 0 ${clasp}Z`,
    '#c9b184',
  )
  pen.line(`M0 ${clasp + 30}V900`, '#7a5c38', 5)
  for (const side of [-1, 1]) {
    // The same curve as the side of the linen above. Change both together, or the border no longer
    // covers the seam.
    const edge = `M0 ${clasp}C${side * 40} ${clasp + 60} ${side * 104} 300 ${side * 120} 900`
    pen.line(edge, '#05070f', 16, { opacity: 0.3 })
    pen.line(edge, lighten(cloth, 0.22), 7)
    const hood = `M0 ${front + 8}C${side * half * 0.7} ${front} ${side * (half + 4)} ${front * 0.5} ${side * (half + 8)} -34C${side * (half + 74)} -26 ${side * (half + 104)} 34 ${side * (half + 66)} 78C${side * (half + 24)} ${front + 66} ${side * 38} ${front + 70} 0 ${front + 58}Z`
    pen.place({ y: 8 }, () => pen.path(hood, '#05070f', { opacity: 0.35 }))
    pen.drape(() => pen.path(hood, lighten(cloth, side < 0 ? 0.16 : 0.08)))
  }
  // The clasp goes last because it hides the place where both halves of the hood meet, between 8
  // and 58 below the throat's end.
  pen.circle(0, clasp + 2, 19, '#8f5f16')
  pen.circle(0, clasp, 17, pen.linear(['#fff0b4', '#cf9428'], 1, 1))
  pen.circle(0, clasp, 7, '#c9303a')
}

/** Folds of lace, one beside the other. */
function drawRuff(pen: Pen, { half, front }: Collar) {
  const [wide, low] = [half + 44, front + 34]
  // The size scales width and depth but not the upper ends, which stay at -26, so that all rings
  // start at the same height beside the neck.
  const ring = (size: number) =>
    `M${-wide * size} -26C${-wide * size} ${low * size} ${-half * size} ${low * 1.25 * size} 0 ${low * 1.3 * size}C${half * size} ${low * 1.25 * size} ${wide * size} ${low * size} ${wide * size} -26`
  pen.line(ring(1.06), '#05070f', 54, { opacity: 0.3 })
  pen.line(ring(1), '#e6ddd0', 56)
  // The gaps of 8 let the darker ring below show through as folds. In the next line dashes of
  // almost no length with round ends become a row of dots.
  pen.line(ring(1), '#fffdf6', 56, { 'stroke-dasharray': '11 8', 'stroke-linecap': 'butt' })
  pen.line(ring(1.3), '#fffdf6', 12, { 'stroke-dasharray': '0.1 15', 'stroke-linecap': 'round' })
  pen.line(ring(0.72), '#a89c90', 5, { opacity: 0.7 })
}

function drawErmine(pen: Pen, { half, front }: Collar) {
  const fur = `M${-half - 10} -30C${-half} ${front * 0.8} ${-half * 0.4} ${front + 8} 0 ${front + 14}C${half * 0.4} ${front + 8} ${half} ${front * 0.8} ${half + 10} -30C${half + 70} 0 ${half + 150} 40 ${half + 170} 90C${half + 90} 150 60 190 0 196C-60 190 ${-half - 90} 150 ${-half - 170} 90C${-half - 150} 40 ${-half - 70} 0 ${-half - 10} -30Z`
  pen.place({ y: 9 }, () => pen.path(fur, '#05070f', { opacity: 0.4 }))
  pen.drape(() => pen.path(fur, '#fffaf0'))
  for (let index = 0; index < 17; index++) {
    // From 0.04 to 0.96 of a half circle, so the tails hang below the neck and stop short of level
    // with it; index 8 is exactly in the middle. The alternating reach staggers them in two arcs.
    const angle = Math.PI * (0.04 + (index / 16) * 0.92)
    const reach = index % 2 ? 0.8 : 1.16
    const [x, y] = [Math.cos(angle) * (half + 84) * reach, front * 0.4 + Math.sin(angle) * 92 * reach]
    pen.path(`M${x - 4} ${y - 9}Q${x} ${y - 13} ${x + 4} ${y - 9}L${x + 1} ${y + 10}H${x - 1}Z`, '#1d1a22')
  }
  // Halfway this curve is at 0.25 * 60 + 0.75 * 200 = 165. The pendant at 174 hangs there, so move
  // both together.
  pen.line(`M${-half - 90} 60C${-half} 200 ${half} 200 ${half + 90} 60`, '#8f5f16', 13)
  pen.line(`M${-half - 90} 58C${-half} 198 ${half} 198 ${half + 90} 58`, GOLD, 10, {
    'stroke-dasharray': '13 5',
  })
  pen.circle(0, 176, 19, '#8f5f16')
  pen.circle(0, 174, 17, pen.linear(['#fff0b4', '#cf9428'], 1, 1))
  pen.circle(0, 174, 8, '#c9303a')
}
