/*
 * Paints one paper lantern from back to front: string, glow, body, ribs and then the two end caps,
 * with nearly every measure a multiple of size.
 */
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'

/** A paper lantern on a string, with its light around it. */
export function drawLantern(pen: Pen, x: number, y: number, size: number, colour: Colour, string = size * 2) {
  // Thin strings stay visible: at size 5 the width would be 0.35, so 0.8 is used.
  pen.line(`M${x} ${y - string}V${y - size}`, '#2a1d33', Math.max(0.8, size * 0.07))
  pen.glow(x, y, size * 4, colour, 0.6)
  pen.ellipse(
    x,
    y,
    size,
    size * 1.12,
    pen.radial([lighten(colour, 0.75), lighten(colour, 0.25), darken(colour, 0.16)], 0.5, 0.55, 0.62),
  )
  pen.line(
    `M${x - size * 0.9} ${y - size * 0.4}q${size * 0.9} ${size * 0.3} ${size * 1.8} 0M${x - size} ${y + size * 0.1}q${size} ${size * 0.3} ${size * 2} 0M${x - size * 0.8} ${y + size * 0.6}q${size * 0.8} ${size * 0.24} ${size * 1.6} 0`,
    darken(colour, 0.3),
    size * 0.05,
    { opacity: 0.6 },
  )
  // The caps sit 1.08 sizes from the centre, overlapping the body's edge at 1.12.
  for (const end of [-1, 1])
    pen.rect(x - size * 0.42, y + end * size * 1.08 - size * 0.1, size * 0.84, size * 0.22, '#2f2033', {
      rx: size * 0.06,
    })
}
