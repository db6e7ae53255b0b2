/*
 * Pairs words for a traveller's belongings with a usual colour and a drawing. Whoever holds the
 * table tests a pattern, picks a colour and calls the drawing with a pen. The ground is at y 0 and
 * height is negative, and shapes are painted from back to front, so the order of the calls decides
 * what hides what. The lute and the dragon have functions of their own; the rest is drawn in
 * place.
 */
import { darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Thing } from './Thing'

const GOLD = '#d9993a'

/** What somebody carries who has been far away. */
export const BAG: Thing[] = [
  [/\blute\b/, '#b5652f', (pen, colour) => pen.place({ y: -8, turn: -9 }, () => drawLute(pen, colour))],
  [
    /\brope\b/,
    '#e6bd7c',
    (pen, colour) => {
      // From the top ring (y -70, 64 wide) down to the bottom one (y -10, 84 wide), so that each
      // lower ring overlaps the one above it.
      for (let ring = 4; ring >= 0; ring--) {
        const [y, wide] = [-10 - ring * 15, 84 - ring * 5]
        pen.ellipse(0, y, wide, 22, darken(colour, 0.45))
        pen.ellipse(0, y - 3, wide - 4, 18, 'none', { stroke: colour, 'stroke-width': 12 })
        // The root puts the marks on the front half of the ellipse: at -0.9 a mark starts 4.8
        // below the ring's middle, near 0 almost 11. Beyond 1 or -1 there would be no real root.
        for (let at = -0.9; at <= 0.9; at += 0.2)
          pen.line(`M${at * wide} ${y + 11 * Math.sqrt(1 - at * at)}l7 9`, darken(colour, 0.4), 2.6)
      }
      pen.line('M70 -18C110 -20 104 0 132 -4', colour, 11)
    },
  ],
  [
    /glowing jar/,
    '#ffd76a',
    (pen, colour) => {
      pen.glow(0, -66, 190, colour, 0.9)
      const jar =
        'M-40 -126H40C58 -116 58 -104 58 -90V-16C58 -2 50 2 38 2H-38C-50 2 -58 -2 -58 -16V-90C-58 -104 -58 -116 -40 -126Z'
      pen.withoutLight(() => {
        pen.path(jar, pen.radial(['#fffbe0', colour, '#d9892f', '#7a4420'], 0.5, 0.6, 0.66), {
          stroke: '#4f2a16',
          'stroke-width': 4,
        })
        // Each spark's halo comes before its white dot, or it would veil it. Size 7 gets a halo of
        // 23.8.
        for (const [x, y, size] of [
          [-20, -76, 7],
          [16, -52, 9],
          [26, -92, 5],
          [-12, -30, 6],
        ] as const) {
          pen.glow(x, y, size * 3.4, '#ffffff', 0.9)
          pen.circle(x, y, size, '#ffffff')
        }
        pen.line('M-44 -98V-24', '#ffffff', 6, { opacity: 0.6 })
        // The lid reaches down to -122 and so covers the top edge of the glass at -126.
        pen.rect(-46, -146, 92, 24, pen.linear(['#c99a5b', '#7a4a2a']), {
          rx: 6,
          stroke: '#4f2a16',
          'stroke-width': 3,
        })
      })
    },
  ],
  [/\bdragon\b/, '#4f9a6a', (pen, colour) => drawHatchling(pen, colour)],
  [
    /\bbread\b/,
    '#e2a050',
    (pen, colour) => {
      const loaf = 'M-92 -8C-104 -52 -56 -80 0 -80C56 -80 104 -52 92 -8C70 8 -70 8 -92 -8Z'
      pen.path(loaf, pen.linear([lighten(colour, 0.45), colour, darken(colour, 0.3)]), {
        stroke: '#4a2416',
        'stroke-width': 4,
      })
      for (const x of [-48, -6, 36]) {
        pen.path(`M${x - 14} -66Q${x + 16} -52 ${x + 20} -20Q${x - 6} -34 ${x - 14} -66Z`, '#f3d7a0')
        // Repeats the upper edge of the cut above as a shadow; both must keep the same curve.
        pen.line(`M${x - 14} -66Q${x + 16} -52 ${x + 20} -20`, darken(colour, 0.4), 3)
      }
    },
  ],
]

function drawLute(pen: Pen, colour: string) {
  // The neck runs down to -120, and the body, painted later, hides its end from -150 on.
  pen.line('M0 -120V-236', '#4a2a1c', 18)
  pen.path('M-12 -228H12L34 -268L14 -276Z', '#3a2018')
  for (const y of [-246, -258]) pen.line(`M8 ${y}h30`, '#e9d3a6', 4)
  const body = 'M0 -150C34 -142 70 -96 70 -50C70 -14 40 4 0 4C-40 4 -70 -14 -70 -50C-70 -96 -34 -142 0 -150Z'
  pen.path(body, pen.linear([lighten(colour, 0.5), colour, darken(colour, 0.3)], 1, 0.5), {
    stroke: darken(colour, 0.6),
    'stroke-width': 4,
  })
  pen.circle(0, -76, 19, '#2c1712')
  pen.circle(0, -76, 22, 'none', { stroke: '#f0d9a0', 'stroke-width': 3 })
  pen.rect(-28, -26, 56, 8, '#3a2018', { rx: 2 })
  // Last, because the strings cross the hole and end on the bridge, which lies between -26 and
  // -18. At 7.5 aside they still fit on the neck, which is 9 wide to each side.
  for (const x of [-7.5, -2.5, 2.5, 7.5]) pen.line(`M${x} -22V-238`, '#f6ead0', 1.4)
}

/** Sits and looks at whoever looks at it. */
function drawHatchling(pen: Pen, colour: string) {
  const [light, dark] = [lighten(colour, 0.4), darken(colour, 0.34)]
  // The next path is this wing with its x values negated; change both together.
  pen.path('M30 -70C70 -150 128 -140 138 -96C112 -104 104 -88 100 -74C84 -84 72 -70 62 -52Z', dark)
  pen.path('M-30 -70C-70 -150 -128 -140 -138 -96C-112 -104 -104 -88 -100 -74C-84 -84 -72 -70 -62 -52Z', dark)
  pen.line('M34 -12C92 -4 112 -24 104 -50', colour, 15)
  pen.path('M92 -44L106 -74L120 -46Z', GOLD)
  pen.path('M0 -92C40 -86 52 -34 40 -6C22 6 -22 6 -40 -6C-52 -34 -40 -86 0 -92Z', colour)
  pen.path('M0 -78C24 -70 28 -24 18 -2H-18C-28 -24 -24 -70 0 -78Z', '#f2e0a0')
  for (const y of [-58, -42, -26]) pen.line(`M-17 ${y}q17 7 34 0`, '#c9a85a', 3)
  // Horns go before the head, which then covers their roots.
  for (const side of [-1, 1]) {
    pen.path(
      `M${side * 24} -156Q${side * 34} -190 ${side * 52} -196Q${side * 50} -166 ${side * 40} -142Z`,
      GOLD,
    )
    pen.ellipse(side * 24, -3, 18, 9, dark)
  }
  pen.path(
    'M0 -174C44 -174 60 -142 54 -116C46 -88 22 -82 0 -82C-22 -82 -46 -88 -54 -116C-60 -142 -44 -174 0 -174Z',
    colour,
  )
  pen.path(
    'M0 -122C26 -122 38 -108 34 -98C26 -86 12 -84 0 -84C-12 -84 -26 -86 -34 -98C-38 -108 -26 -122 0 -122Z',
    light,
  )
  for (const side of [-1, 1]) {
    pen.ellipse(side * 27, -134, 13, 15, '#fff3c4')
    pen.ellipse(side * 25, -133, 7, 12, '#24140f')
    // The shift by 3 is not multiplied by the side, so both glints sit on the left of their
    // pupils, as from one light: at 22 and -28.
    pen.circle(side * 25 - 3, -139, 3.6, '#ffffff')
    pen.circle(side * 10, -107, 2.8, dark)
  }
  pen.line('M-13 -96q13 8 26 0', dark, 3.4)
}
