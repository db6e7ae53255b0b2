/*
 * Draws a suit from back to front, without a head, in one of two poses. With hanging arms the
 * sleeves are part of the jacket, and the hands go under it. When the figure holds something, the
 * body has no sleeves, and arms and hands are painted last, over lapels and buttons.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'

const JACKET =
  'M-17 -207C-32 -202 -48 -199 -54 -186C-62 -162 -65 -132 -62 -103L-45 -101L-41 -158C-38 -136 -37 -114 -40 -92C-16 -84 16 -84 40 -92C37 -114 38 -136 41 -158L45 -101L62 -103C65 -132 62 -162 54 -186C48 -199 32 -202 17 -207Z'

/** The same without sleeves. */
const BODY =
  'M-17 -207C-32 -202 -46 -199 -51 -187C-50 -176 -44 -168 -41 -158C-38 -136 -37 -114 -40 -92C-16 -84 16 -84 40 -92C37 -114 38 -136 41 -158C44 -168 50 -176 51 -187C46 -199 32 -202 17 -207Z'
/** Both arms hold something in front of the chest. */
const HOLDING = ['M-45 -186C-62 -164 -62 -128 -22 -128', 'M45 -186C66 -166 66 -136 34 -146']

/** A suit that fits, from the collar to the shoes, for somebody whose head is real. The feet stand at (0, 0). */
export function drawTailored(pen: Pen, cloth: Colour, skin: Colour, isHolding = false) {
  for (const side of [-1, 1]) {
    pen.path(
      `M${side * 5} -12H${side * 28}C${side * 40} -6 ${side * 40} 3 ${side * 34} 4H${side * 6}Z`,
      '#3a241d',
    )
    // Hands in front of the chest have to come after the jacket, so the end of the function draws
    // them.
    if (isHolding) continue
    pen.ellipse(side * 53, -95, 8, 11, skin)
    // The sleeve ends near -102 and covers the upper part of the cuff, which reaches down to -100,
    // so only a thin white edge shows.
    pen.rect(side * 53 - 9, -106, 18, 6, '#fbf7ee', { rx: 2 })
  }
  pen.drape(() => {
    pen.path('M-36 -112L-32 -8H-4L0 -92L4 -8H32L36 -112Z', darken(cloth, 0.1))
    pen.line('M-18 -86V-12M18 -86V-12', lighten(cloth, 0.16), 1.4, { opacity: 0.6 })
    pen.path(isHolding ? BODY : JACKET, cloth)
  })
  pen.path('M-15 -209L0 -144L15 -209C8 -200 -8 -200 -15 -209Z', '#fbf9f4')
  pen.path('M-5 -200H5L3.4 -191L6 -162L0 -148L-6 -162L-3.4 -191Z', mix(cloth, '#a3202c', 0.82))
  pen.path('M-15 -210L0 -199L-9 -188L-19 -204ZM15 -210L0 -199L9 -188L19 -204Z', '#ffffff')
  for (const side of [-1, 1])
    pen.path(
      `M${side * 18} -208L${side * 29} -190L${side * 23} -183L${side * 29} -178L${side * 2} -142L${side * 10} -172Z`,
      lighten(cloth, side < 0 ? 0.16 : 0.06),
      { stroke: darken(cloth, 0.3), 'stroke-width': 0.7 },
    )
  const seam = darken(cloth, 0.42)
  pen.line('M1 -142C2 -120 3 -104 9 -88M-34 -122l16 2M34 -122l-16 2', seam, 1.2)
  for (const y of [-136, -118]) pen.circle(-3, y, 2.2, seam)
  if (!isHolding) return
  for (const arm of HOLDING) {
    // The last two numbers of the path are the wrist, so they must stay separated by spaces. The
    // left arm ends at (-22, -128), and its hand lies 9 nearer the middle, at -13.
    const [x = 0, y = 0] = arm.split(' ').slice(-2).map(Number)
    pen.line(arm, darken(cloth, 0.34), 21.6)
    pen.line(arm, darken(cloth, 0.05), 20)
    pen.ellipse(x - Math.sign(x) * 9, y, 9, 8, skin)
  }
}
