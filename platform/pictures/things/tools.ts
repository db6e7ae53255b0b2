/*
 * Holds a table of pictures of tools and other hand-sized objects, from cameras to pebbles. Each
 * entry has a word pattern, a colour and a function that paints the object around x 0, standing at
 * about y 0 and rising into negative y. Most shades come from darkening or lightening the colour
 * passed in, while fixed colours mark details. Nothing is kept between calls, so the order of the
 * strokes alone decides what covers what.
 */
import { darken, lighten } from '../kit/colours'
import { drawStar } from '../people/hats'
import type { Thing } from './Thing'

export const TOOLS: Thing[] = [
  [
    /film camera|\bcamera\b/,
    '#2d2b38',
    (pen, colour) => {
      // Painted before the body, whose top at -114 hides the lower edge of this hump.
      pen.path('M-40 -112L-26 -134H26L40 -112Z', lighten(colour, 0.3))
      pen.rect(-86, -114, 172, 112, colour, { rx: 14 })
      pen.rect(-86, -92, 172, 60, darken('#c8663a', 0.1))
      pen.circle(0, -60, 46, '#d9d4cc')
      pen.circle(0, -60, 38, '#1d1a28')
      pen.circle(0, -60, 26, '#2f4f86')
      pen.circle(-9, -70, 9, '#a8d4f5')
      pen.rect(50, -108, 22, 12, '#fff2c9', { rx: 3 })
      pen.circle(-62, -118, 10, '#d9d4cc')
      // The strap is last because it passes in front of the body.
      pen.path('M-90 -40C-40 -2 50 -2 92 -44L96 -16C50 20 -44 20 -94 -14Z', '#e3b23c')
    },
  ],
  [
    /telescope/,
    '#c98f3a',
    (pen, colour) => {
      pen.line('M0 -76L-42 0M0 -76L42 0M0 -76V-4', '#5c3d2a', 7)
      // The tube is drawn level around its own middle and then tilted as one piece, with its right
      // end up. Neighbouring sections overlap by 4 units so that no gap shows.
      pen.place({ y: -90, turn: -32 }, () => {
        pen.rect(-86, -15, 62, 30, colour, { rx: 4 })
        pen.rect(-28, -20, 60, 40, lighten(colour, 0.2), { rx: 4 })
        pen.rect(28, -26, 62, 52, colour, { rx: 5 })
        pen.rect(84, -30, 12, 60, '#3a2a44', { rx: 4 })
      })
    },
  ],
  [
    /record|vinyl|album/,
    '#e5b03a',
    (pen, colour) => {
      pen.circle(0, -86, 86, colour)
      // With no fill, each ring leaves the disc's colour visible between the grooves.
      for (const size of [76, 66, 56, 46])
        pen.circle(0, -86, size, 'none', { stroke: darken(colour, 0.24), 'stroke-width': 1.6 })
      // Two opposite wedges of shine. Their arcs use the disc's radius of 86 to follow the rim,
      // and the label painted afterwards covers the points where they meet.
      pen.path(
        'M0 -86L62 -146A86 86 0 0 1 84 -104ZM0 -86L-62 -26A86 86 0 0 1 -84 -68Z',
        lighten(colour, 0.7),
        { opacity: 0.4 },
      )
      pen.circle(0, -86, 30, '#6b3fc2')
      pen.circle(0, -86, 5, '#fff6e3')
    },
  ],
  [
    /megaphone/,
    '#e5484d',
    (pen, colour) => {
      pen.place({ y: -90, turn: -14 }, () => {
        pen.path('M-70 -20L60 -66V66L-70 20Z', '#fff6e3')
        // The corners of both bands lie on the cone's sloping edges, so a new cone shape needs new
        // band points.
        pen.path('M-40 -31L-14 -40V40L-40 31ZM12 -49L38 -58V58L12 49Z', colour)
        // The mouth's half height of 66 matches the cone at x 60.
        pen.ellipse(60, 0, 18, 66, darken(colour, 0.12))
        pen.ellipse(60, 0, 10, 48, '#3a2233')
        pen.rect(-86, -22, 20, 44, colour, { rx: 7 })
        pen.path('M-44 24L-30 70H-8L-16 32Z', darken(colour, 0.3))
      })
    },
  ],
  [
    /football|\bball\b/,
    '#9c5f34',
    (pen, colour) => {
      pen.circle(0, -78, 78, colour)
      pen.line(
        'M-74 -96C-30 -80 30 -80 74 -96M-74 -58C-30 -74 30 -74 74 -58M-20 -153C-8 -100 -8 -56 -20 -4M24 -152C14 -100 14 -56 24 -4',
        darken(colour, 0.4),
        3,
      )
      // Five laces, 8 units apart from -16 to 16, are centred on the ball.
      pen.times(5, index => pen.line(`M${-16 + index * 8} -84v14`, '#f6e6c8', 3.4))
    },
  ],
  [
    /spool|thread/,
    '#f08a2c',
    (pen, colour) => {
      // The loose thread starts inside the spool's outline, where the wound part covers its
      // beginning.
      pen.line('M40 -46C100 -30 60 20 120 -4', colour, 3.5)
      for (const y of [-148, -16]) pen.ellipse(0, y, 62, 16, '#c79a66')
      pen.path('M-46 -140H46V-24C20 -14 -20 -14 -46 -24Z', colour)
      // Twelve windings, from -132 to -33; the limit of -24 is where the sides of the wound part
      // end.
      for (let y = -132; y < -24; y += 9)
        pen.line(`M-46 ${y}C-20 ${y + 11} 20 ${y + 11} 46 ${y}`, darken(colour, 0.22), 2)
      // Repeats the upper disc 2 units higher and lighter, which gives the wood a visible
      // thickness.
      pen.ellipse(0, -150, 62, 16, '#dcb583')
      pen.ellipse(0, -150, 14, 4, '#5c3d2a')
    },
  ],
  [
    /glue/,
    '#f5c22f',
    (pen, colour) => {
      pen.rect(-30, -112, 60, 112, colour, { rx: 7 })
      pen.rect(-30, -76, 60, 34, '#fffaf0')
      // The cap reaches down to -108, over the bottle's top at -112, and the crown rests on its
      // upper edge at -138.
      pen.rect(-24, -138, 48, 30, '#fdf9ff', { rx: 8 })
      pen.path('M-26 -138L-32 -172L-12 -156L0 -178L12 -156L32 -172L26 -138Z', '#f2b632')
      for (const x of [-12, 12]) pen.circle(x, -60, 4, '#2a1f2a')
      pen.line('M-7 -52q7 6 14 0', '#2a1f2a', 3)
    },
  ],
  [
    /hourglass/,
    '#2f7fc4',
    (pen, colour) => {
      pen.path(
        'M-42 -146H42C42 -104 8 -92 8 -80C8 -68 42 -56 42 -14H-42C-42 -56 -8 -68 -8 -80C-8 -92 -42 -104 -42 -146Z',
        '#e3f1f5',
      )
      // The sand is drawn inside the glass: 8 units wide at the neck, where the glass is 16.
      pen.path('M-34 -116H34C28 -98 6 -92 4 -80H-4C-6 -92 -28 -98 -34 -116Z', colour)
      pen.path('M0 -52C20 -44 38 -32 40 -16H-40C-38 -32 -20 -44 0 -52Z', colour)
      // The falling stream ends at -48, just inside the lower heap, whose peak is at -52.
      pen.line('M0 -80V-48', colour, 3)
      // The two plates cover the cut ends of the glass at -146 and -14.
      for (const y of [-160, -14]) pen.rect(-56, y, 112, 15, '#a8744a', { rx: 6 })
    },
  ],
  [
    /feather/,
    '#fbf7ef',
    (pen, colour) => {
      pen.path('M-36 -6C-70 -70 -40 -150 46 -176C62 -110 30 -40 -28 -14Z', colour)
      pen.line('M-60 6C-30 -40 4 -110 44 -172', darken(colour, 0.3), 3)
      // Each pair of barbs starts 9 right and 16 up from the last, following the quill. The left
      // barb shortens sideways from 20 to 13 units toward the tip.
      pen.times(8, index =>
        pen.line(
          `M${-26 + index * 9} ${-34 - index * 16}l${-20 + index} ${-8 - index}M${-26 + index * 9} ${-34 - index * 16}l22 0`,
          darken(colour, 0.2),
          1.4,
          { opacity: 0.6 },
        ),
      )
    },
  ],
  [
    /tuning fork/,
    '#b07a48',
    (pen, colour) => {
      // One thick stroke makes both prongs and the handle, which starts at -76, the lowest point
      // of the curve.
      pen.line('M-26 -168V-96C-26 -70 26 -70 26 -96V-168M0 -76V-10', colour, 15)
      // Multiplying only x by side mirrors the sound waves about the middle.
      for (const side of [-1, 1])
        pen.line(
          `M${side * 50} -150q${side * 12} 16 0 34M${side * 66} -158q${side * 18} 24 0 50`,
          lighten(colour, 0.5),
          4,
        )
    },
  ],
  [
    /ruler|spirit level/,
    '#e8c25a',
    (pen, colour) => {
      pen.line('M-86 -20L-30 -140L30 -24L88 -136', colour, 22)
      // The same path again, thin and dashed, turns into measuring marks. Both paths must stay
      // equal or the marks leave the ruler.
      pen.line('M-86 -20L-30 -140L30 -24L88 -136', lighten(colour, 0.5), 3, { 'stroke-dasharray': '2 9' })
      for (const [x, y] of [
        [-30, -140],
        [30, -24],
      ] as const)
        pen.circle(x, y, 6, '#5c3d2a')
    },
  ],
  [
    /coin/,
    '#f2bb3a',
    (pen, colour) => {
      pen.circle(0, -80, 76, darken(colour, 0.2))
      // The face is moved 4 units up and left, leaving the darker disc visible as an edge at the
      // lower right.
      pen.circle(-4, -84, 74, colour)
      pen.circle(-4, -84, 58, lighten(colour, 0.24))
      drawStar(pen, -4, -84, 36, darken(colour, 0.22), 6)
    },
  ],
  [
    /boomerang/,
    '#c4793c',
    (pen, colour) => {
      pen.path(
        'M-88 -10C-70 -80 -40 -140 0 -150C40 -140 70 -80 88 -10C74 0 62 0 56 -10C40 -60 20 -92 0 -96C-20 -92 -40 -60 -56 -10C-62 0 -74 0 -88 -10Z',
        colour,
      )
      // Three stripes on each arm step 10 outward and 22 down, so they follow its slope.
      for (const side of [-1, 1])
        pen.times(3, index =>
          pen.line(`M${side * (46 + index * 10)} ${-82 + index * 22}l${side * 20} -10`, '#fff0d0', 5),
        )
    },
  ],
  [
    /brush pen|reed pen|wax pen|ink brush|small brush|\bpen\b/,
    '#3a5fb0',
    (pen, colour) => {
      // The inked curve passes through 62, -66, the point where the pen is placed below; move both
      // together.
      pen.path('M-84 -50C-60 -120 40 -130 62 -66C74 -20 -10 0 -50 -14', 'none', {
        stroke: '#2a2233',
        'stroke-width': 9,
        'stroke-linecap': 'round',
      })
      for (const x of [-26, 22]) pen.circle(x, -72, 5.5, '#2a2233')
      pen.line('M-16 -48q14 12 28 0', '#2a2233', 5)
      // Only the handle uses the entry's colour; the ink and the face stay dark.
      pen.place({ x: 62, y: -66, turn: 30 }, () => {
        pen.path('M0 6C-10 -16 -8 -26 0 -34C8 -26 10 -16 0 6Z', '#2a2233')
        pen.rect(-8, -62, 16, 30, '#d9b13c', { rx: 3 })
        pen.rect(-9, -150, 18, 92, colour, { rx: 8 })
      })
    },
  ],
  [
    /loupe|photograph|photo album|album with/,
    '#c9a06a',
    (pen, colour) => {
      pen.place({ y: -78, turn: -7 }, () => {
        pen.rect(-82, -62, 164, 128, '#fbf4e4', { rx: 3 })
        pen.rect(-70, -50, 140, 104, colour)
        // The hills end at y 54, the bottom of the picture area (-50 + 104).
        pen.path('M-70 54V20L-30 -8L4 22L34 4L70 30V54Z', darken(colour, 0.34))
        pen.circle(34, -22, 13, lighten(colour, 0.55))
      })
      // The magnifier is outside the tilted place, so it keeps its own angle. The handle starts on
      // the rim, 36 units from the lens centre, and the ring covers the joint.
      pen.line('M56 -46L92 -2', '#3a2a33', 13)
      pen.circle(34, -74, 36, '#d8ecf5', { opacity: 0.55 })
      pen.circle(34, -74, 36, 'none', { stroke: '#b98d3c', 'stroke-width': 8 })
    },
  ],
  [
    /star tile|tile/,
    '#2e6fb5',
    (pen, colour) => {
      pen.rect(-84, -168, 168, 168, '#f7efdc', { rx: 6 })
      // Two squares turned 45 degrees apart make an eight-pointed star. Both turn about 0, -84,
      // the tile's centre.
      for (const turn of [0, 45])
        pen.rect(-50, -134, 100, 100, colour, { transform: `rotate(${turn} 0 -84)` })
      for (const turn of [0, 45])
        pen.rect(-32, -116, 64, 64, '#f2b632', { transform: `rotate(${turn} 0 -84)` })
      pen.circle(0, -84, 18, '#c9433c')
      for (const [x, y] of [
        [-84, -168],
        [84, -168],
        [-84, 0],
        [84, 0],
      ] as const)
        pen.place({ clip: 'M-84 -168H84V0H-84Z' }, () => pen.circle(x, y, 34, '#3fa08f'))
    },
  ],
  [
    /windmill|pinwheel/,
    '#e5484d',
    (pen, colour) => {
      pen.line('M0 -104V0', '#a8744a', 7)
      for (const turn of [0, 90, 180, 270]) {
        // Each blade grows from the hub at 0,0, so one shape serves four turns. The extra 12
        // degrees keeps the wheel from looking stiffly upright.
        pen.place({ y: -104, turn: turn + 12 }, () => {
          // Turns 90 and 270 take the full colour; 0 and 180 take the light one.
          pen.path('M0 0L0 -72C36 -72 60 -44 56 -4Z', turn % 180 ? colour : lighten(colour, 0.5))
          pen.path('M0 0L0 -72C12 -50 14 -24 0 0Z', darken(colour, 0.2))
        })
      }
      pen.circle(0, -104, 9, '#ffd75e')
    },
  ],
  [
    /pebble|\bstone\b/,
    '#9aa0a8',
    (pen, colour) => {
      pen.path(
        'M-92 -36C-90 -84 -40 -104 10 -100C66 -96 100 -66 94 -34C88 -4 40 2 -6 2C-50 2 -94 0 -92 -36Z',
        colour,
      )
      pen.line('M-60 -74C-20 -56 30 -60 78 -76M-84 -36C-40 -20 30 -22 92 -42', lighten(colour, 0.5), 5, {
        opacity: 0.5,
      })
    },
  ],
]
