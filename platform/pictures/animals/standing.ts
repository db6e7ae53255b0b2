/*
 * Draws a slim animal in profile, facing right. Depth comes from order and shade alone: the darker
 * far legs, then body and neck, then the near legs and head over them.
 */
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Animal } from './drawAnimal'

const INK = '#241a2e'

/** Slim animals from the side; the paws stand at (0, 0), about 200 wide and 190 high. */
export function drawStanding(pen: Pen, { kind, coat }: Animal) {
  const far = darken(coat, 0.26)
  leg(pen, -62, far, 10)
  leg(pen, 52, far, -8)
  if (kind === 'greyhound') pen.line('M-84 -104C-116 -84 -108 -40 -94 -22', coat, 6)
  // This piece is spliced into the body's outline, so it must start with a curve command, go on
  // from (54, -56) and end near (-84, -60). The greyhound's rises to -84 for a tucked waist.
  const belly =
    kind === 'greyhound' ? 'C30 -62 8 -72 -20 -84C-44 -72 -66 -58 -84 -64' : 'C30 -54 -40 -54 -84 -60'
  pen.path(
    `M-88 -100C-70 -134 -20 -122 20 -124C44 -126 66 -128 74 -110C82 -84 64 -58 54 -56${belly}C-96 -74 -96 -90 -88 -100Z`,
    coat,
  )
  pen.path('M44 -122C58 -146 70 -170 84 -180L104 -160C94 -140 92 -116 74 -92Z', coat)
  leg(pen, -72, coat, 4)
  leg(pen, 62, coat, 0)
  pen.path(
    'M78 -184C90 -198 112 -196 120 -186L164 -168C170 -162 166 -154 156 -154C134 -152 110 -150 100 -156C86 -160 76 -172 78 -184Z',
    coat,
  )
  pen.path('M92 -190C78 -200 66 -190 64 -172C72 -168 86 -174 96 -182Z', far)
  pen.ellipse(164, -162, 5, 4.4, INK)
  pen.circle(116, -178, 3.6, INK)
  pen.line('M158 -155C146 -152 136 -154 128 -158', INK, 1.6)
  pen.path('M66 -116C72 -96 66 -72 56 -60C50 -76 54 -100 66 -116Z', lighten(coat, 0.4))
  pen.line('M70 -140L94 -128', '#d9382f', 7)
}

/**
 * The lean shifts the foot and lower leg but not the top. At x = -62 with a lean of 10, the top
 * spans -75 to -46 and the heel stands at -58.
 */
function leg(pen: Pen, x: number, colour: Colour, lean: number) {
  pen.path(
    `M${x - 13} -90C${x - 10} -56 ${x - 4 + lean} -40 ${x - 5 + lean} -6H${x + 12 + lean}C${x + 8 + lean} -40 ${x + 18} -56 ${x + 16} -90Z`,
    colour,
  )
  pen.path(
    `M${x - 6 + lean} -8H${x + 12 + lean}C${x + 20 + lean} -6 ${x + 20 + lean} 0 ${x + 18 + lean} 0H${x - 6 + lean}Z`,
    colour,
  )
}
