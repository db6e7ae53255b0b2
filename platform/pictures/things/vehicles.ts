/*
 * Draws boats, cycles, cars and trains in side view, each as an entry of a pattern, a colour and a
 * drawing function. A drawing function gets a pen and a colour and paints from back to front, so
 * later shapes cover the ends and joints of earlier ones. The drawings share one frame: x runs to
 * a little over 100 on both sides of the middle, and height is negative y, with wheels and hulls
 * ending near 0.
 */
import { darken, lighten } from '../kit/colours'
import type { Thing } from './Thing'

/**
 * An SVG arc that ends where it starts draws nothing, so the circle is made of two halves: for x
 * -58 and size 38 it goes from -96 to -20 and back.
 */
const WHEEL = (x: number, y: number, size: number) =>
  `M${x - size} ${y}a${size} ${size} 0 1 0 ${size * 2} 0a${size} ${size} 0 1 0 ${-size * 2} 0`

/**
 * A word such as "tugboat" fits the second pattern and the third, so a search from the top meets
 * the narrower one first. The Cyrillic word has no boundary marks, because in JavaScript these
 * know only Latin letters, digits and the underscore.
 */
export const BOATS: Thing[] = [
  [
    /bathtub/,
    '#fbf7ee',
    (pen, colour) => {
      pen.line('M-4 -62V-182', '#8a5a36', 6)
      pen.path('M4 -176C70 -150 74 -104 66 -78H4Z', '#e5685a')
      pen.path('M-12 -160C-52 -136 -56 -104 -52 -82H-12Z', '#f7d9a0')
      pen.path('M-96 -62H96C98 -20 66 0 40 0H-40C-66 0 -98 -20 -96 -62Z', colour)
      // The rim spans -70 to -56 and so hides the top edge of the tub at -62.
      pen.rect(-104, -70, 208, 14, lighten(colour, 0.4), { rx: 7 })
      pen.line('M84 -66C92 -100 66 -100 68 -84', '#d9a93c', 6)
      for (const x of [-44, -22, 30]) pen.circle(x, -72, 11, '#ffffff')
    },
  ],
  [
    /tug ?boat|ferry|ship|steamer/,
    '#d9382f',
    (pen, colour) => {
      // The funnel reaches down to -98, past the top of the cabin at -104, so the cabin must be
      // painted after it.
      pen.rect(-22, -150, 24, 52, '#2a2a44')
      pen.rect(-22, -150, 24, 15, '#f5c22f')
      pen.rect(-58, -104, 104, 44, '#fbf5e8', { rx: 5 })
      // Four windows, at -48, -24, 0 and 24; the last ends at 38, inside the cabin's edge at 46.
      for (let x = -48; x < 40; x += 24) pen.rect(x, -94, 14, 17, '#ffd98a', { rx: 3 })
      pen.path('M-100 -62H108C102 -22 86 0 74 0H-74C-90 -14 -98 -36 -100 -62Z', colour)
      pen.path('M-94 -30H98L94 -18H-88Z', '#fbf5e8')
      // One number moves and sizes a puff: -10 gives radius 8 at (-4, -159), 22 gives radius 17.6
      // at (28, -181.4), so smoke grows as it rises and drifts.
      for (const x of [-10, 4, 22])
        pen.circle(x + 6, -166 - x * 0.7, 11 + x * 0.3, '#fffaf4', { opacity: 0.6 })
    },
  ],
  [
    /boat|sail|парусник|harbour|\bsea\b|\blake\b/,
    '#d9382f',
    (pen, colour) => {
      pen.line('M0 -30V-190', '#b5875a', 3.6)
      pen.path('M6 -184C54 -140 72 -84 76 -40H6Z', '#fffaf0')
      pen.path('M40 -112C56 -84 68 -62 76 -40H6C26 -60 36 -84 40 -112Z', '#efdfcd', { opacity: 0.8 })
      pen.path('M-7 -164C-34 -124 -52 -80 -56 -40H-7Z', '#ffe0c2')
      pen.path('M-92 -32H98C90 -8 70 2 56 2H-54C-74 0 -88 -16 -92 -32Z', colour)
      pen.path('M-88 -32H98L95 -24H-86Z', lighten(colour, 0.4))
      pen.path('M2 -190h26l-8 7l8 7h-26Z', '#f5c22f')
    },
  ],
]

export const VEHICLES: Thing[] = [
  [
    /bicycle|cyclist|\bbike/,
    '#e2574c',
    (pen, colour) => {
      for (const x of [-58, 58]) {
        pen.line(WHEEL(x, -38, 38), '#2f2a3a', 5)
        // 1.047 is a sixth of a turn in radians, which spreads six spokes evenly; at 35 long they
        // end inside the rim of 38.
        pen.times(6, index =>
          pen.line(
            `M${x} -38L${x + Math.cos(index * 1.047) * 35} ${-38 + Math.sin(index * 1.047) * 35}`,
            '#a9a4b3',
            1.2,
          ),
        )
      }
      pen.line(
        'M-58 -38L-26 -98L36 -98L-6 -38ZM-58 -38H-6M-26 -98L-6 -38M36 -98L58 -38M36 -98L32 -122',
        colour,
        7,
      )
      pen.line('M32 -122C48 -128 62 -120 58 -108M-30 -98L-34 -112', '#3a2a33', 6)
      pen.path('M-56 -116H-16C-16 -106 -40 -104 -56 -110Z', '#5c3420')
      pen.rect(42, -118, 40, 28, '#d9a765', { rx: 5 })
      // Flowers reach down to -113, below the basket's edge at -118, and are painted after it.
      for (const [x, tone] of [
        [50, '#ff8fa8'],
        [62, '#ffd166'],
        [74, '#fffaf0'],
      ] as const)
        pen.circle(x, -122, 9, tone)
    },
  ],
  [
    /scooter|moped|vespa/,
    '#5fc4b4',
    (pen, colour) => {
      for (const x of [-58, 62]) {
        pen.circle(x, -22, 22, '#2f2a3a')
        pen.circle(x, -22, 10, '#e9e4dc')
      }
      pen.path(
        'M-92 -34C-94 -76 -66 -88 -34 -86H-8C-4 -50 6 -40 30 -40L44 -110L60 -108L66 -50C84 -50 88 -40 86 -32H30C20 -22 -20 -22 -32 -32Z',
        colour,
      )
      pen.path('M-78 -88H-14C-10 -102 -30 -104 -50 -102C-70 -102 -82 -98 -78 -88Z', '#5c3420')
      pen.line('M50 -108L46 -132M34 -134L62 -130', '#3a2a33', 6)
      pen.circle(60, -114, 10, '#fff2c0')
      // The last flower overlaps the other three, so the order of this list decides which one lies
      // in front.
      for (const [x, y, tone] of [
        [-66, -112, '#ff8fa8'],
        [-50, -120, '#ffd166'],
        [-34, -112, '#fffaf0'],
        [-50, -106, '#e5484d'],
      ] as const)
        pen.circle(x, y, 12, tone)
    },
  ],
  [
    /taxi|\bcar\b|danfo/,
    '#f5c22f',
    (pen, colour) => {
      pen.path('M-58 -66L-40 -106H34L62 -66Z', darken(colour, 0.1))
      // The gap from -6 to 2 between the panes lets the darker roof show as a pillar.
      pen.path('M-46 -68L-32 -98H-6V-68ZM2 -68V-98H28L48 -68Z', '#bfe3f2')
      pen.path('M-100 -24C-104 -60 -80 -66 -58 -68H62C88 -66 104 -56 102 -24Z', colour)
      pen.times(12, index => pen.rect(-72 + index * 12, -44, 6, 6, '#2a2833'))
      for (const x of [-56, 58]) {
        pen.circle(x, -20, 21, '#25222f')
        pen.circle(x, -20, 10, '#cfcad6')
      }
      pen.rect(-20, -122, 34, 16, '#fff6dc', { rx: 4 })
      pen.ellipse(98, -44, 7, 8, '#fff7cf')
    },
  ],
  [
    /\btrains?\b|\btrams?\b|\bbus\b/,
    '#2f8f7a',
    (pen, colour) => {
      pen.rect(-98, -118, 196, 100, colour, { rx: 16 })
      pen.rect(-98, -62, 196, 12, '#fbf0d8')
      // Five windows, from -84 to 52 in steps of 34; a sixth at 86 would stick out of the body.
      for (let x = -84; x < 80; x += 34) pen.rect(x, -104, 26, 34, '#ffe1a0', { rx: 4 })
      pen.line('M-30 -118L0 -150L30 -118', '#3a3348', 4)
      for (const x of [-62, -34, 34, 62]) pen.circle(x, -14, 14, '#2a2638')
      pen.circle(90, -38, 6, '#fff7cf')
    },
  ],
]
