/*
 * Pairs word patterns with a colour and a routine that draws a building or large furnishing with a
 * pen. The shapes stand on y = 0 around x = 0 and rise into negative y, so a caller can place them
 * by their foot. Each routine paints from back to front: the order of its calls decides what
 * covers what. Parts tinted from the colour argument change together, while fixed colours stay.
 */
import { darken, lighten } from './colours'
import type { Thing } from './Thing'

/**
 * Short words need word boundaries: tent must not be found in "content", nor hut in "shut".
 */
export const BUILDINGS: Thing[] = [
  [
    /lighthouse/,
    '#d9382f',
    (pen, colour) => {
      pen.path('M-92 0C-80 -26 -40 -34 0 -34C44 -34 84 -24 96 0Z', '#5c5668')
      pen.glow(0, -166, 96, '#ffe9a0', 0.8)
      pen.path('M-22 -152H22L34 -26H-34Z', '#fbf6ea')
      // The bands follow the taper of the tower, whose half-width grows from 22 at -152 to 34 at
      // -26: at -126 it is about 24.5.
      pen.path('M-24.5 -126H24.5L27.5 -98H-27.5ZM-30 -70H30L33 -40H-33Z', colour)
      pen.path('M4 -152H22L34 -26H10Z', '#2a2348', { opacity: 0.16 })
      pen.rect(-15, -178, 30, 26, '#ffeaa6')
      pen.path('M-20 -178L0 -196L20 -178Z', darken(colour, 0.2))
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
      // Covers the point where the raised arm ends, about 7 units from this centre.
      pen.circle(56, -178, 10, '#e3b04b')
    },
  ],
  [
    /\bhut\b|clearing snow/,
    '#9a5f3a',
    (pen, colour) => {
      pen.rect(-76, -90, 152, 90, colour)
      // Seams at -78, -63, -48, -33, -18 and -3; the door and windows come later and cover them.
      for (let y = -78; y < 0; y += 15) pen.line(`M-76 ${y}H76`, darken(colour, 0.25), 2.4)
      pen.path('M-98 -82L0 -164L98 -82Z', '#f6f9fc')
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
      for (const side of [-1, 1]) {
        pen.line(`M${side * 84} 0C${side * 92} -60 ${side * 80} -120 ${side * 74} -156`, '#a8744a', 10)
        // These offsets are not multiplied by side, so both crowns have the same shape while the
        // trunks mirror each other.
        for (const [dx, dy] of [
          [-46, -16],
          [-30, 14],
          [34, -20],
          [44, 8],
          [2, -34],
        ] as const)
          pen.line(
            `M${side * 74} -156Q${side * 74 + dx * 0.6} ${-176 + dy * 0.2} ${side * 74 + dx} ${-156 + dy}`,
            '#3f8f5f',
            9,
          )
      }
      pen.path('M-84 -104C-40 -34 40 -34 84 -104C50 -16 -50 -16 -84 -104Z', colour)
      pen.line('M-60 -78C-30 -40 30 -40 60 -78', lighten(colour, 0.6), 4)
      pen.circle(-30, -66, 13, '#c98458')
    },
  ],
  [
    /throne/,
    '#8e2333',
    (pen, colour) => {
      pen.path('M-60 -60V-150C-60 -190 60 -190 60 -150V-60Z', '#e0ac3a')
      pen.path('M-46 -60V-146C-46 -174 46 -174 46 -146V-60Z', colour)
      pen.rect(-70, -64, 140, 34, darken(colour, 0.1), { rx: 12 })
      pen.rect(-74, -34, 148, 34, '#c9902c')
    },
  ],
]
