import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'

/** How high the seat is where one sits, and along its front edge. */
export const SEAT = { back: 78, front: 64 }

/** A sofa seen from a little above, so that somebody can lie on its seat. It is 300 wide. */
export function drawDeepSofa(pen: Pen, place: { x: number; y: number; scale: number }, colour: Colour) {
  pen.place(place, () => {
    for (const leg of [-122, 116]) pen.rect(leg, -14, 9, 16, '#6b4a32')
    pen.rect(-134, -146, 268, 120, pen.linear([colour, darken(colour, 0.3)]), { rx: 22 })
    for (const side of [-1, 1])
      pen.rect(side < 0 ? -116 : 2, -138, 114, 56, pen.linear([lighten(colour, 0.1), darken(colour, 0.12)]), {
        rx: 14,
      })
    pen.path('M-118 -92H118L126 -62H-126Z', pen.linear([darken(colour, 0.16), lighten(colour, 0.2)]))
    pen.line('M0 -92V-62', darken(colour, 0.3), 1.6)
    for (const x of [-126, 1])
      pen.rect(x, -66, 125, 34, pen.linear([lighten(colour, 0.12), darken(colour, 0.14)]), { rx: 7 })
    pen.rect(-130, -35, 260, 24, darken(colour, 0.24), { rx: 7 })
    for (const arm of [-150, 114])
      pen.rect(arm, -106, 36, 96, pen.linear([lighten(colour, 0.2), darken(colour, 0.06)]), { rx: 16 })
  })
}
