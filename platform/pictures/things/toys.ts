/*
 * Draws a robot and a table of toys, paper figures and small creatures with simple faces. Table
 * entries pair a word pattern and a colour with a function taking a pen and that colour; the
 * robot's function fits this shape and is listed directly. Many figures are mirrored by looping
 * over -1 and 1 or over two x values. Limbs and tails go in before bodies, so their inner ends are
 * hidden.
 */
import { drawAnimalHead } from '../animals/animalHeads'
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { drawLantern } from './lanterns'
import type { Thing } from './Thing'

export function drawRobot(pen: Pen, colour: Colour) {
  // Arms start at 34 and legs at -40, both inside the body's box, which is painted after this
  // loop.
  for (const side of [-1, 1]) {
    pen.line(`M${side * 34} -84C${side * 90} -100 ${side * 60} -30 ${side * 96} -34`, '#8f95a3', 9)
    pen.circle(side * 98, -34, 10, '#f5c22f')
    pen.line(`M${side * 17} -40V-8`, '#8f95a3', 10)
    pen.rect(side * 17 - 15, -10, 30, 11, '#5b3fd6', { rx: 4 })
  }
  pen.rect(-38, -104, 76, 68, colour, { rx: 8 })
  pen.rect(-24, -92, 48, 28, '#fff6dc', { rx: 4 })
  for (const [x, tone] of [
    [-14, '#e5484d'],
    [0, '#f5c22f'],
    [14, '#3fa577'],
  ] as const)
    pen.circle(x, -78, 5, tone)
  pen.rect(-32, -158, 64, 48, lighten(colour, 0.24), { rx: 10 })
  pen.line('M0 -158V-178', '#8f95a3', 5)
  pen.circle(0, -182, 7, '#e5484d')
  for (const x of [-13, 13]) pen.circle(x, -138, 7.5, '#fffdf6')
  // Pupils are 1 unit right and down from the centre of the eyes, giving the robot a sideways
  // look.
  for (const x of [-13, 13]) pen.circle(x + 1, -137, 3.6, '#241a2e')
  pen.line('M-12 -121q12 9 24 0', '#241a2e', 3.4)
}

export const TOYS: Thing[] = [
  [
    /\bbin\b/,
    '#4f8f5c',
    (pen, colour) => {
      pen.path('M-48 -126H48L38 -8H-38Z', colour)
      // The lid is wider than the bin and reaches to -124, hiding the upper edge at -126.
      pen.rect(-56, -142, 112, 18, lighten(colour, 0.2), { rx: 8 })
      for (const x of [-34, 34]) pen.circle(x, -8, 13, '#2a2638')
      for (const x of [-16, 16]) pen.circle(x, -92, 7, '#1f2440')
      pen.line('M-9 -76q9 9 18 0', '#1f2440', 4)
      // Two triangles touching at 0, -48 form a bow tie.
      pen.path('M0 -48L-24 -62V-34ZM0 -48L24 -62V-34Z', '#d9382f')
    },
  ],
  [
    /\bcarp\b|\bfish\b/,
    '#f0763a',
    (pen, colour) => {
      // The tail's root at x 52 lies under the body, which extends to 62.
      pen.path('M52 -70C86 -112 100 -108 98 -70C100 -34 86 -30 52 -70Z', lighten(colour, 0.3))
      pen.path('M-90 -66C-60 -118 20 -118 62 -70C20 -24 -60 -20 -90 -66Z', colour)
      pen.path('M-30 -102C-10 -128 20 -124 24 -100ZM-20 -34C-8 -12 14 -12 14 -34Z', lighten(colour, 0.3))
      for (const [x, y] of [
        [-20, -78],
        [8, -66],
        [-8, -52],
        [30, -78],
      ] as const)
        pen.line(`M${x} ${y}a9 9 0 0 1 0 17`, '#fff3e0', 3.4)
      pen.line('M-68 -74q6 6 12 0', '#241a2e', 4)
    },
  ],
  [
    /paper fox|folded/,
    '#ee7a3a',
    (pen, colour) => {
      // The folds are flat triangles in different shades of one colour. They share corners such as
      // 10, -30, so moving one point means moving it in each triangle that uses it.
      pen.path('M-84 0L-30 -96L10 -30Z', darken(colour, 0.16))
      pen.path('M-30 -96L10 -30L60 -70Z', lighten(colour, 0.2))
      pen.path('M60 -70L10 -30L44 0H-10L10 -30Z', colour)
      pen.path('M10 -30L-84 0H44Z', darken(colour, 0.06))
      pen.path('M28 -150L46 -112L92 -118L60 -62L30 -96Z', colour)
      pen.path('M92 -118L98 -156L66 -114Z', darken(colour, 0.2))
      pen.path('M30 -96L60 -62L76 -92Z', '#fff6e8')
      pen.circle(58, -100, 3.6, '#2a1f2a')
    },
  ],
  [/robot/, '#5fa8d9', drawRobot],
  [
    /vending machine/,
    '#3fb6c9',
    (pen, colour) => {
      pen.glow(0, -90, 150, '#bff4ff', 0.55)
      pen.rect(-60, -172, 120, 166, colour, { rx: 14 })
      pen.rect(-48, -160, 96, 82, '#eaffff', { rx: 8 })
      // Four columns and three rows: index 5 goes to column 1, row 1, at -19, -128. Five colours
      // over four columns shift the pattern by one in each row.
      pen.times(12, index =>
        pen.rect(
          -40 + (index % 4) * 21,
          -154 + Math.floor(index / 4) * 26,
          14,
          20,
          ['#ff6b6b', '#ffd166', '#6a4fb3', '#3fa577', '#f08a2c'][index % 5] as string,
          { rx: 4 },
        ),
      )
      for (const x of [-18, 18]) pen.circle(x, -58, 6.5, '#1f2440')
      for (const x of [-32, 32]) pen.ellipse(x, -46, 8, 5, '#ff8fa8')
      pen.line('M-9 -48q9 9 18 0', '#1f2440', 3.6)
      pen.rect(-36, -30, 72, 15, darken(colour, 0.4), { rx: 5 })
      for (const x of [-40, 40]) pen.rect(x - 9, -8, 18, 9, '#2a2a44', { rx: 3 })
    },
  ],
  [
    /paper flags|flags/,
    '#f08fb0',
    (pen, colour) => {
      for (const [y, sag] of [
        [-160, 26],
        [-96, 30],
        [-32, 24],
      ] as const) {
        // A curve of this kind passes halfway to its control point, so doubling sag makes the
        // middle hang exactly sag lower.
        pen.line(`M-96 ${y}Q0 ${y + sag * 2} 96 ${y}`, '#6b4a5c', 2)
        pen.times(5, index => {
          const x = -76 + index * 38
          // Gives the string's height at x, so each flag touches it: the full sag at 0 and none at
          // 96. In the first row x -76 hangs about 9.7 units down.
          const top = y + sag * (1 - (x / 96) ** 2)
          // Four steps of 8.5 make the notched hem and return across the flag's 34 units.
          pen.path(
            `M${x - 17} ${top}H${x + 17}V${top + 34}l-8.5 -9l-8.5 9l-8.5 -9l-8.5 9Z`,
            index % 2 ? colour : '#5db38a',
          )
          pen.circle(x, top + 13, 4.5, '#fff6ec')
        })
      }
    },
  ],
  [
    /kite/,
    '#ee6a4a',
    (pen, colour) => {
      pen.path('M10 -176L66 -112L-4 -44L-58 -116Z', colour)
      // The lighter half shares the line from 10, -176 to -4, -44 with the full kite and so reads
      // as a fold.
      pen.path('M10 -176L-4 -44L-58 -116Z', lighten(colour, 0.3))
      pen.line('M-4 -44C-30 -20 20 -10 -10 6', '#5b3fd6', 3)
      // Each bow is a pair of triangles meeting at a point near the tail.
      for (const [x, y] of [
        [-12, -30],
        [0, -12],
      ] as const)
        pen.path(`M${x} ${y}l-12 -6v12ZM${x} ${y}l12 -6v12Z`, '#ffd166')
    },
  ],
  [
    /paper crane/,
    '#f6f1e6',
    (pen, colour) => {
      // All four pieces meet at 10, -8, and the differing shades separate the wings from the body.
      pen.path('M-96 -112L-10 -60L10 -8Z', darken(colour, 0.12))
      pen.path('M96 -130L-10 -60L10 -8Z', colour)
      pen.path('M10 -8L-10 -60L-52 -24Z', lighten(colour, 0.3))
      pen.path('M10 -8L40 -84L66 -92L48 -70Z', '#e5686a')
    },
  ],
  [/lantern/, '#f2762e', (pen, colour) => drawLantern(pen, 0, -76, 62, colour, 110)],
  [
    /snail/,
    '#e58a4a',
    (pen, colour) => {
      pen.path(
        'M-96 0C-90 -22 -60 -26 -40 -26H40C70 -26 66 -84 84 -88C104 -86 100 -30 84 -10C78 0 60 0 50 0Z',
        '#f3cf9a',
      )
      for (const x of [76, 94]) pen.line(`M${x} -84L${x + 4} -112`, '#f3cf9a', 5)
      // The eyes use the stalks' upper x values, 76 + 4 and 94 + 4.
      for (const x of [80, 98]) pen.circle(x, -114, 6, '#2a1f2a')
      pen.circle(-8, -72, 58, colour)
      // The spiral starts at the shell's centre and continues in relative steps, so only its first
      // point must follow a moved shell.
      pen.line(
        'M-8 -72c10 -6 18 8 6 16c-18 10 -38 -8 -28 -28c12 -24 52 -20 58 10c6 34 -30 54 -60 42',
        lighten(colour, 0.5),
        8,
      )
      pen.line('M82 -62q6 6 12 0', '#2a1f2a', 3)
    },
  ],
  [
    /crab/,
    '#ee5a3c',
    (pen, colour) => {
      for (const side of [-1, 1]) {
        pen.line(`M${side * 50} -50C${side * 90} -60 ${side * 84} -96 ${side * 70} -108`, colour, 11)
        pen.path(
          `M${side * 70} -104C${side * 36} -130 ${side * 60} -160 ${side * 82} -156L${side * 76} -134L${side * 100} -144C${side * 104} -120 ${side * 90} -104 ${side * 70} -104Z`,
          colour,
        )
        // Three legs on each side start at x 46, inside the body's half width of 64, and are
        // covered by it later.
        for (const y of [-34, -22, -10])
          pen.line(`M${side * 46} ${y - 8}L${side * 92} ${y + 6}`, darken(colour, 0.16), 7)
        // The stalk's foot at -74 is also hidden, since the body reaches up to -84.
        pen.line(`M${side * 16} -74V-96`, colour, 6)
        pen.circle(side * 16, -100, 9, '#fffaf0')
        pen.circle(side * 16, -100, 4.5, '#2a1f2a')
      }
      pen.ellipse(0, -44, 64, 40, colour)
      pen.line('M-16 -34q16 12 32 0', '#5c1d1d', 4)
    },
  ],
  [
    /snow ?man/,
    '#f7fafc',
    (pen, colour) => {
      pen.circle(0, -44, 50, colour)
      pen.circle(0, -120, 36, colour)
      // The scarf covers the place where the head, which ends at -84, overlaps the body, which
      // begins at -94.
      pen.rect(-30, -98, 60, 13, '#d9382f', { rx: 6 })
      pen.path('M4 -122L38 -116L4 -110Z', '#f08a2c')
      for (const x of [-12, 12]) pen.circle(x, -130, 4.5, '#241a2e')
      for (const y of [-62, -40]) pen.circle(0, y, 5, '#241a2e')
      pen.line('M-44 -64L-92 -92M44 -64L90 -100', '#6b4a32', 5)
    },
  ],
  [
    /mascot|teddy|plush/,
    '#c97b4a',
    (pen, colour) => {
      pen.ellipse(0, -46, 48, 46, colour)
      pen.ellipse(0, -42, 28, 30, lighten(colour, 0.5))
      // Each arm turns about its own centre, and the sign of side makes the two lean opposite
      // ways.
      for (const side of [-1, 1])
        pen.ellipse(side * 52, -62, 14, 24, colour, { transform: `rotate(${side * -32} ${side * 52} -62)` })
      for (const side of [-1, 1]) pen.ellipse(side * 28, -8, 21, 14, colour)
      // The head is shared with the animal drawings and goes on last, over the top of the body;
      // its coat takes the toy's colour.
      pen.place({ y: -122 }, () => drawAnimalHead(pen, 'bear', { coat: colour, eye: '#3a1d2f' }))
    },
  ],
]
