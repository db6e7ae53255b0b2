/*
 * Paints the head of a toy from a ToyLook, from back to front: hair behind, ears, skin, beard,
 * face, hair in front, hat. The whole stack leans together, but a turned head moves just its
 * cheeks and features aside, while outline, beard and hair stay. Wool and vinyl share the same
 * features and differ in their eyes and in how the pen lays the face down. Colours of brows, mouth
 * and hat band depend on lightness, so that they stand out from what lies below.
 */
import { type Colour, darken, lighten, lightnessOf, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { drawToyHairBehind, drawToyHairInFront } from './drawToyHair'
import { sewBead } from './sewBead'
import type { ToyLook } from './ToyLook'

/** Half as wide as a head, and how far its chin is below its middle. */
export const TOY_HEAD = { half: 56, chin: 51 }

/**
 * Its side and chin points repeat the numbers of TOY_HEAD, and beard, fringes and scarf are drawn
 * to fit it, so they must change together.
 */
const HEAD = 'M0 -52C34 -52 55 -32 56 -2C58 32 34 51 0 51C-34 51 -58 32 -56 -2C-55 -32 -34 -52 0 -52Z'
const BEARD =
  'M-58 -4C-52 4 -50 16 -40 17C-26 17 -16 13 0 17C16 13 26 17 40 17C50 16 52 4 58 -4C62 36 36 60 0 60C-36 60 -62 36 -58 -4Z'
/** How far a face moves aside on a round head that turns, and how far heads lean at most. */
const [ASIDE, MOST_LEAN] = [9, 9]
/**
 * Used twice: these styles hide the ears, and without a beard they bring lashes.
 */
const LONG = ['bob', 'long', 'waves', 'braid']
const COVERS_EARS = [...LONG, 'scarf']
/** On lighter skin than this, cheeks are pink. */
const FAIR = 110
/** On a darker beard than this one sees no dark mouth. */
const DARK = 84

/** The head of somebody in a few simple forms: of wool with beads for eyes, or of vinyl with painted ones. */
export function drawToyHead(pen: Pen, look: ToyLook, isVinyl: boolean) {
  const { skin, hair, style, hat, beard } = look
  // A lean of 25 degrees becomes 9, and one of -25 becomes -9.
  const lean = Math.max(-MOST_LEAN, Math.min(MOST_LEAN, look.lean))
  pen.place({ turn: lean }, () => {
    drawToyHairBehind(pen, style, hair)
    if (!COVERS_EARS.includes(style))
      for (const side of [-1, 1]) {
        // Ears come before the head, which covers their inner halves.
        pen.circle(side * 57, 6, 11, darken(skin, 0.06))
        pen.circle(side * 58, 6, 5.5, darken(skin, 0.2))
      }
    pen.path(HEAD, skin)
    // A turn of 0.5 moves the face by 4.5 to the right.
    const x = look.turn * ASIDE
    // Stays outside the shifted group below, because it must follow the edge of the head.
    if (beard) pen.path(BEARD, beard)
    pen.place({ x }, () => {
      if (!beard) drawCheeks(pen, skin)
      const drawFace = () => drawFeatures(pen, look, isVinyl)
      // Thread and beads lie on the wool.
      if (isVinyl) pen.withoutLight(drawFace)
      else pen.label(drawFace)
    })
    // Comes after the face, so a fringe can lie over it.
    drawToyHairInFront(pen, style, hair)
    if (hat) drawHat(pen, hat)
  })
}

function drawCheeks(pen: Pen, skin: Colour) {
  // Redder and darker on deeper skin, where the light pink would look like paint.
  const blush = lightnessOf(skin) > FAIR ? '#ff6a62' : '#e0483f'
  for (const side of [-1, 1])
    pen.circle(
      side * 36,
      21,
      11,
      pen.radial([
        [blush, 0.42],
        [blush, 0.2],
        [blush, 0],
      ]),
    )
}

function drawFeatures(
  pen: Pen,
  { skin, hair, style, beard, lips, hasGlasses, isShaded, isLaughing }: ToyLook,
  isVinyl: boolean,
) {
  const thread = mix(skin, '#3a0f18', 0.74)
  // Hair that is lighter than the skin is darkened first, or fair brows would vanish on the face.
  const brow = mix(lightnessOf(hair) > lightnessOf(skin) ? darken(hair, 0.35) : hair, thread, 0.3)
  for (const side of [-1, 1]) {
    pen.line(`M${side * 13} -12Q${side * 21} -17 ${side * 29} -11`, brow, 3.2)
    // Both kinds of eye sit at 21 to the side and 3 down, the same centre that glasses use below.
    if (isVinyl) paintEye(pen, side * 21)
    else pen.place({ x: side * 21, y: 3, scale: 7.6 }, () => sewBead(pen))
  }
  pen.ellipse(0, 14, 4, 3, mix(darken(skin, 0.16), '#c0504a', 0.3))
  if (lips || (!beard && LONG.includes(style)))
    for (const side of [-1, 1])
      pen.line(
        `M${side * 27.5} 0Q${side * 31} -1 ${side * 33} -4.5M${side * 26.5} -3Q${side * 29} -5 ${side * 30} -8`,
        '#1a1320',
        2,
      )
  if (isLaughing) {
    // The lips are a line along the edge of the mouth, whose filling then covers the inner half:
    // of 4.4, about 2.2 stay visible.
    if (lips) pen.line('M-14 22Q0 25 14 22Q13 38 0 38Q-13 38 -14 22Z', lips, 4.4)
    pen.path('M-14 22Q0 25 14 22Q13 38 0 38Q-13 38 -14 22Z', '#7a1f2a')
    pen.path('M-12.5 22.6Q0 25.4 12.5 22.6L11.6 27.4Q0 29.6 -11.6 27.4Z', '#fffaf2')
  } else if (lips) pen.path('M-10 24.5Q-5 21.5 0 23.5Q5 21.5 10 24.5Q5 32 0 32Q-5 32 -10 24.5Z', lips)
  else pen.line('M-10 24Q0 33 10 24', beard && lightnessOf(beard) < DARK ? '#f0b6a4' : thread, 2.8)
  // Glasses come last, over eyes and lashes; without them, isShaded has no effect.
  if (!hasGlasses) return
  for (const side of [-1, 1]) {
    if (isShaded) drawShade(pen, side * 21)
    else pen.circle(side * 21, 3, 15.5, '#ffffff', { opacity: 0.16 })
    // Two half arcs make a ring around 21, from 36.5 to 5.5 and back, so that the line can go on
    // from the outer edge as the arm at 52.
    pen.line(
      `M${side * 36.5} 3a15.5 15.5 0 1 0 ${side * -31} 0a15.5 15.5 0 1 0 ${side * 31} 0L${side * 52} -1`,
      '#2e2226',
      2.9,
    )
  }
  pen.line('M-6 1Q0 -3 6 1', '#2e2226', 2.9)
}

/** A dark glass with a window in it. */
function drawShade(pen: Pen, x: number) {
  pen.circle(x, 3, 15.5, pen.linear(['#14101c', '#3c3248'], 0.4, 1))
  pen.line(`M${x - 8} 1Q${x - 6} -6 ${x + 1} -8`, '#ffffff', 2.6, { opacity: 0.7 })
}

/**
 * The glints are not mirrored: in both eyes the large one lies on the left, as if one lamp lit
 * them.
 */
function paintEye(pen: Pen, x: number) {
  pen.ellipse(x, 3, 6.8, 8.8, '#1a1320')
  pen.ellipse(x, 7, 4.6, 4, '#4a3a52')
  pen.circle(x - 2.2, -0.6, 2.5, '#ffffff')
  pen.circle(x + 2.2, 7, 1.2, '#ffffff', { opacity: 0.8 })
}

function drawHat(pen: Pen, { colour, isWide }: NonNullable<ToyLook['hat']>) {
  // On a very dark hat a darker band would not show, so it gets a lighter one.
  const band = lightnessOf(colour) < 60 ? lighten(colour, 0.2) : darken(colour, 0.3)
  if (isWide) {
    // The brim is painted before the crown, which then seems to rise out of it.
    pen.ellipse(0, -34, 92, 15, darken(colour, 0.12))
    pen.path(
      'M-50 -36C-52 -78 -38 -90 -14 -86C-4 -82 4 -82 14 -86C38 -90 52 -78 50 -36C30 -28 -30 -28 -50 -36Z',
      colour,
    )
    pen.path('M-50.5 -48C-24 -40 24 -40 50.5 -48L50 -36C30 -28 -30 -28 -50 -36Z', band)
    return
  }
  pen.path('M-62 -22C-66 -64 -42 -86 0 -86C42 -86 66 -64 62 -22C30 -34 -30 -34 -62 -22Z', colour)
  pen.line('M0 -86V-32M-26 -81C-34 -64 -36 -48 -35 -30M26 -81C34 -64 36 -48 35 -30', band, 1.6, {
    opacity: 0.6,
  })
  pen.circle(0, -86, 4.5, band)
  // Comes after the ribs, because it hides their lower ends.
  pen.path('M-60 -24C-30 -36 30 -36 60 -24C50 -10 30 -16 0 -16C-30 -16 -50 -10 -60 -24Z', band)
}
