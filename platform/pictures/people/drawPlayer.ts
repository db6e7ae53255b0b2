/*
 * Draws the body of a player from back to front, without a head. Arms and legs come first, so that
 * shorts and shirt cover their upper ends. Both sides share one set of numbers, mirrored by
 * `side`, which is -1 or 1.
 */
import { darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Person } from './describePerson'
import { drawPattern } from './outfits'

const SHIRT =
  'M-17 -206C-34 -202 -48 -198 -56 -186L-68 -146L-48 -138L-42 -158C-39 -136 -39 -116 -41 -92C-16 -84 16 -84 41 -92C39 -116 39 -136 42 -158L48 -138L68 -146L56 -186C48 -198 34 -202 17 -206C8 -194 -8 -194 -17 -206Z'

/** In a team's shirt, shorts and long socks, hands on the back; the feet stand at (0, 0). For real heads. */
export function drawPlayer(pen: Pen, person: Person) {
  const { cloth, skin } = person
  const shade = darken(skin, 0.16)
  for (const side of [-1, 1]) {
    pen.path(
      `M${side * 64} -146C${side * 70} -126 ${side * 62} -108 ${side * 38} -100L${side * 34} -112C${side * 48} -118 ${side * 52} -128 ${side * 50} -140Z`,
      shade,
    )
    // The skin runs up under the shorts, which end at -54, and down under the sock, which starts
    // at -44, so no gap opens at either edge.
    pen.path(`M${side * 31} -64L${side * 28} -40H${side * 8}L${side * 6} -64Z`, skin)
    pen.path(
      `M${side * 29} -44C${side * 31} -28 ${side * 28} -16 ${side * 25} -6H${side * 9}C${side * 7} -18 ${side * 6} -30 ${side * 7} -44Z`,
      cloth,
    )
    pen.path(`M${side * 29.5} -44H${side * 7}V-38H${side * 29.6}Z`, '#fbf7ee')
    pen.path(
      `M${side * 6} -8H${side * 26}C${side * 36} -5 ${side * 37} 3 ${side * 32} 4H${side * 5}Z`,
      '#241d22',
    )
  }
  pen.drape(() => {
    pen.path('M-41 -98L-39 -54H-3L0 -78L3 -54H39L41 -98Z', '#f4f1ea')
    pen.path(SHIRT, cloth)
    // The pattern starts outside the shirt, left of -68 and above -206, and the clip trims it to
    // the outline.
    pen.place({ clip: SHIRT }, () =>
      pen.place({ x: -75, y: -216, scale: 0.5 }, () => drawPattern(pen, person, 0, 300)),
    )
  })
  for (const side of [-1, 1])
    pen.line(
      `M${side * 42} -158C${side * 44} -170 ${side * 44} -178 ${side * 41} -186`,
      darken(cloth, 0.4),
      1.4,
      {
        opacity: 0.6,
      },
    )
  pen.line('M-18 -206C-9 -192 9 -192 18 -206', lighten(cloth, 0.75), 4)
}
