/*
 * Pairs words for buildings and outdoor places with a usual colour and a drawing that stands on y
 * 0, with height negative. Each drawing paints from back to front: glows and ground first, then
 * walls, then openings and trimmings, so moving a call changes what is hidden. Shades are derived
 * from the given colour, so another colour still gives a drawing with depth; lamps, wood and snow
 * keep fixed tones.
 */
import { darken, lighten } from '../kit/colours'
import { drawLeaf } from './plants'
import type { Thing } from './Thing'

export const BUILDINGS: Thing[] = [
  [
    /bus stop/,
    '#3f6f7a',
    (pen, colour) => {
      pen.glow(0, -70, 150, '#ffdf9a', 0.9)
      pen.rect(-78, -120, 156, 114, '#ffe9b0', { opacity: 0.85 })
      pen.path('M-92 -122H92L84 -138H-84Z', colour)
      for (const x of [-80, 74]) pen.rect(x, -122, 6, 122, darken(colour, 0.2))
      pen.rect(-56, -34, 112, 8, '#8a5236')
      // The legs start at -28, two units inside the seat, so no gap shows.
      for (const x of [-46, 40]) pen.rect(x, -28, 6, 28, '#5c3424')
      pen.rect(88, -150, 5, 150, colour)
      pen.circle(90, -152, 17, '#f2b632')
      pen.rect(82, -158, 16, 10, '#fffaf0', { rx: 3 })
    },
  ],
  [
    /lighthouse/,
    '#d9382f',
    (pen, colour) => {
      pen.path('M-92 0C-80 -26 -40 -34 0 -34C44 -34 84 -24 96 0Z', '#5c5668')
      pen.glow(0, -166, 96, '#ffe9a0', 0.8)
      pen.path('M-22 -152H22L34 -26H-34Z', '#fbf6ea')
      // The stripes follow the tower's taper from 22 to 34 half-width: at -126 that is 22 + 26 *
      // 12 / 126, about 24.5. Reshaping the tower means reckoning these again.
      pen.path('M-24.5 -126H24.5L27.5 -98H-27.5ZM-30 -70H30L33 -40H-33Z', colour)
      // Comes after the stripes so that the shadow falls on them too.
      pen.path('M4 -152H22L34 -26H10Z', '#2a2348', { opacity: 0.16 })
      pen.rect(-15, -178, 30, 26, '#ffeaa6')
      pen.path('M-20 -178L0 -196L20 -178Z', darken(colour, 0.2))
      // Covers the seam at -152 between tower and lamp room.
      pen.rect(-27, -154, 54, 6, '#34405f')
    },
  ],
  [
    /\btent\b/,
    '#f08a2c',
    (pen, colour) => {
      pen.glow(0, -50, 150, '#ffd07a', 0.7)
      pen.path('M-104 0L0 -118L104 0Z', pen.linear(['#ffe2a0', colour]))
      pen.path('M0 -118L104 0H44Z', darken(colour, 0.2))
      pen.path('M0 -118L-26 0H24Z', '#fff3c9')
      pen.line('M0 -118L-6 -128M0 -118L6 -128', '#5c3420', 3)
    },
  ],
  [
    /statue/,
    '#b9b4ad',
    (pen, colour) => {
      pen.rect(-52, -46, 104, 46, darken(colour, 0.12))
      pen.rect(-62, -54, 124, 12, lighten(colour, 0.2))
      pen.path('M-26 -54C-34 -90 -30 -128 -16 -140H16C30 -128 34 -90 26 -54Z', colour)
      pen.line('M14 -134L52 -172M-16 -130L-40 -100', colour, 13)
      pen.circle(0, -156, 17, lighten(colour, 0.1))
      // Hides the end of the raised arm, which lies within its radius.
      pen.circle(56, -178, 10, '#e3b04b')
    },
  ],
  [
    /\bhut\b|clearing snow/,
    '#9a5f3a',
    (pen, colour) => {
      pen.rect(-76, -90, 152, 90, colour)
      // Planks run from -78 to -3 in steps of 15.
      for (let y = -78; y < 0; y += 15) pen.line(`M-76 ${y}H76`, darken(colour, 0.25), 2.4)
      pen.path('M-98 -82L0 -164L98 -82Z', '#f6f9fc')
      // Painted inside the white roof, so that a rim of snow stays above it.
      pen.path('M-90 -76L0 -150L90 -76L78 -70L0 -134L-78 -70Z', '#5c3a2a')
      pen.rect(-16, -58, 32, 58, '#5c2f24', { rx: 3 })
      for (const x of [-54, 32]) pen.rect(x, -62, 24, 24, '#ffd98a', { rx: 2 })
      pen.rect(40, -166, 18, 40, '#6b5a5c')
    },
  ],
  [
    /hammock/,
    '#ee6a5a',
    (pen, colour) => {
      pen.circle(0, -136, 30, '#ffd98a')
      pen.ellipse(0, 2, 116, 18, '#f3d9a2')
      for (const side of [-1, 1]) {
        pen.line(`M${side * 70} 2C${side * 80} -50 ${side * 78} -100 ${side * 62} -142`, '#a8744a', 9)
        // The fan is the same on both sides, not mirrored. Turns that divide by 4 get the lighter
        // green, so -62 and 18 are the darker leaves; -100 leaves -0, which counts as false too.
        for (const turn of [-100, -62, -24, 18, 56, 96])
          drawLeaf(pen, side * 62, -142, turn, 0.72, turn % 4 ? '#3f8f5f' : '#5fae6c')
      }
      pen.path('M-74 -78C-36 -22 36 -22 74 -78C48 2 -48 2 -74 -78Z', colour)
      pen.path('M-40 -44C-20 -58 24 -54 44 -48C30 -30 -24 -28 -40 -44Z', '#3f6f9a')
      pen.circle(-44, -54, 13, '#c98458')
      pen.path('M-58 -60C-50 -74 -34 -72 -30 -58Z', '#efcd86')
    },
  ],
  [
    /castle|palace|church/,
    '#c9a7b5',
    (pen, colour) => {
      for (const [x, top, wide] of [
        [-74, -118, 34],
        [40, -132, 34],
        [-20, -160, 40],
      ] as const) {
        // The height is -top, so each tower reaches the ground. The middle one is known by its x
        // of -20; moving it means changing this test as well.
        pen.rect(x, top, wide, -top, x === -20 ? lighten(colour, 0.2) : colour)
        // The roof juts out 6 on each side and rises 1.1 times the width: 44 for the middle tower.
        pen.path(`M${x - 6} ${top}L${x + wide / 2} ${top - wide * 1.1}L${x + wide + 6} ${top}Z`, '#5b4a8f')
        pen.rect(x + wide / 2 - 5, top + 18, 10, 18, '#ffd98a', { rx: 5 })
      }
      // Hides the feet of the towers from -62 down.
      pen.rect(-84, -62, 168, 62, darken(colour, 0.08))
      for (let x = -84; x < 80; x += 24) pen.rect(x, -74, 14, 14, darken(colour, 0.08))
      pen.path('M-18 0V-30a18 18 0 0 1 36 0V0Z', '#5c3424')
    },
  ],
  [
    /throne/,
    '#8e2333',
    (pen, colour) => {
      pen.path('M-60 -60V-150C-60 -190 60 -190 60 -150V-60Z', '#e0ac3a')
      // The same shape 14 further in, which leaves a golden frame.
      pen.path('M-46 -60V-146C-46 -174 46 -174 46 -146V-60Z', colour)
      pen.rect(-70, -64, 140, 34, darken(colour, 0.1), { rx: 12 })
      pen.rect(-74, -34, 148, 34, '#c9902c')
    },
  ],
]
