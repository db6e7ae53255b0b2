/*
 * Pairs words for food and drink with a usual colour and a drawing. Dishes are painted from the
 * inside out: what lies in a bowl or behind a pot comes first, the front wall covers its lower
 * edge, and steam comes last. Hot dishes share one helper for the steam. Many shades are derived
 * from the given colour, so a dish can change colour and keep its highlights, while the food
 * itself often has fixed tones.
 */
import { darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Thing } from './Thing'

/**
 * Draws three wisps around x that rise from y. Size scales spacing, sway and thickness together,
 * so small cups get the same picture in small.
 */
function drawSteam(pen: Pen, x: number, y: number, size = 1, colour = '#ffffff') {
  pen.times(3, index => {
    const at = x + (index - 1) * 24 * size
    // The middle wisp is the tallest. The two curves climb 0.75 and 0.5 of this height, so at size
    // 1 it rises 77.5 and its neighbours 57.5.
    const [up, sway] = [(index === 1 ? 62 : 46) * size, 13 * size]
    pen.line(
      `M${at} ${y}c${-sway} ${-up * 0.3} ${sway} ${-up * 0.45} 0 ${-up * 0.75}c${-sway * 0.7} ${-up * 0.2} ${sway * 0.4} ${-up * 0.34} ${sway * 0.2} ${-up * 0.5}`,
      colour,
      5 * size,
      { opacity: 0.62 },
    )
  })
}

/**
 * One text can match several entries. "tea pot" fits both the pot and the cup at the same place; a
 * stable sort by place then keeps the order of this table, pot first.
 */
export const FOOD: Thing[] = [
  [
    /noodle|ramen|soup|steaming bowl|\bbowl\b|broth/,
    '#2f55c4',
    (pen, colour) => {
      pen.ellipse(0, -96, 92, 26, darken(colour, 0.2))
      pen.ellipse(0, -98, 85, 21, '#f1b25a')
      pen.ellipse(0, -97, 80, 18, '#e69636')
      // Remainders of 3 and 4 vary height and bend, and repeat together only after 12 strands.
      // Strand 5 starts at (-25, -90) and its control point lies 16 higher.
      pen.times(13, index =>
        pen.line(
          `M${-70 + index * 9} ${-98 + (index % 3) * 4}q18 ${-13 - (index % 4) * 3} 36 0t34 2`,
          index % 2 ? '#ffeab8' : '#fbd78a',
          3.4,
        ),
      )
      pen.ellipse(-32, -104, 20, 14, '#fffdf6')
      pen.ellipse(-31, -104, 11, 8.5, '#ff9f1c')
      pen.path('M18 -128l32 6l-8 30l-32 -6Z', '#21473a')
      pen.circle(36, -98, 13, '#fffaf4')
      pen.line('M36 -104a6 6 0 1 1 -5 7', '#f2708c', 2.8)
      // Scattered before the bowl's wall is painted, so nothing green lands on the outside.
      pen.times(14, () =>
        pen.rect(pen.between(-54, 54), pen.between(-112, -88), 6, 2.8, '#4caf6d', { rx: 1.4 }),
      )
      // The upper edge sags to -78 in the middle, which keeps the broth in view and hides what
      // lies below.
      pen.path('M-92 -96C-88 -38 -48 -8 -34 -6H34C48 -8 88 -38 92 -96C74 -72 -74 -72 -92 -96Z', colour)
      // Each t mirrors the bend before it, which turns one arc into a wave from -80 to 76.
      pen.line('M-80 -60q13 -12 26 0t26 0t26 0t26 0t26 0t26 0', lighten(colour, 0.75), 4)
      pen.rect(-36, -8, 72, 10, darken(colour, 0.35), { rx: 4 })
      pen.line('M36 -108L104 -196M46 -106L116 -184', '#7a2f2a', 5)
      drawSteam(pen, -12, -124)
    },
  ],
  [
    /wok|\bstir/,
    '#33303c',
    (pen, colour) => {
      pen.line('M70 -74L150 -100', '#8a5a36', 12)
      // The flames come before the wok, whose bottom is at about -31; their tips at -62 vanish
      // behind it.
      pen.times(9, index =>
        pen.path(
          `M${-52 + index * 13} -6C${-66 + index * 13} -34 ${-46 + index * 13} -42 ${-46 + index * 13} -62C${-30 + index * 13} -42 ${-34 + index * 13} -20 ${-38 + index * 13} -6Z`,
          index % 2 ? '#ffb02e' : '#ff6a2b',
        ),
      )
      pen.path('M-96 -84C-78 -14 78 -14 96 -84Z', colour)
      pen.ellipse(0, -84, 96, 22, lighten(colour, 0.16))
      pen.times(26, index => {
        // Kept in variables because the piece must turn around its own middle; a turn around the
        // origin would carry it out of the wok.
        const [x, y] = [pen.between(-74, 74), pen.between(-104, -76)]
        // The remainder stays between 0 and 4, so there is a colour for each index.
        const dish = ['#ff8f3a', '#5db35a', '#ffd75e', '#e0473c', '#fff1d8'][index % 5] as string
        pen.ellipse(x, y, pen.between(8, 14), pen.between(5, 9), dish, {
          transform: `rotate(${pen.between(-40, 40).toFixed(0)} ${x.toFixed(0)} ${y.toFixed(0)})`,
        })
      })
      drawSteam(pen, 0, -118, 1.2)
    },
  ],
  [
    /lemon/,
    '#f7cf38',
    (pen, colour) => {
      pen.ellipse(0, -10, 98, 20, '#dfe9ee')
      pen.ellipse(0, -13, 76, 13, '#f7fafb')
      for (const [x, y, turn] of [
        [-36, -38, -14],
        [34, -40, 18],
        [2, -74, 4],
      ] as const) {
        // Moving the pen lets one lemon, drawn around (0, 0), serve for all three.
        pen.place({ x, y, turn }, () => {
          pen.path(
            'M-46 0C-40 -6 -36 -28 0 -30C36 -28 40 -6 46 0C40 8 34 28 0 30C-34 28 -40 8 -46 0Z',
            colour,
          )
          pen.ellipse(-12, -12, 14, 6, lighten(colour, 0.6), { opacity: 0.7 })
        })
      }
      pen.path('M8 -102C22 -128 50 -128 58 -112C44 -98 24 -96 8 -102Z', '#4f9a5a')
    },
  ],
  [
    /oranges?\b(?! thread| cat)|fruit/,
    '#f4902f',
    (pen, colour) => {
      // The lower fruits come first and the upper two rest on them. An orange cat or orange thread
      // does not match.
      for (const [x, y] of [
        [-50, -38],
        [48, -38],
        [0, -44],
        [-22, -98],
        [30, -94],
      ] as const) {
        pen.circle(x, y, 39, colour)
        pen.circle(x - 13, y - 14, 7, lighten(colour, 0.5), { opacity: 0.6 })
      }
      pen.path('M30 -130C44 -152 70 -150 76 -134C62 -122 44 -122 30 -130Z', '#4f9a5a')
    },
  ],
  [
    /\bpear\b/,
    '#b9c24a',
    (pen, colour) => {
      pen.path(
        'M0 -150C22 -150 26 -120 32 -98C40 -76 62 -64 60 -36C58 -8 34 2 0 2C-34 2 -58 -8 -60 -36C-62 -64 -40 -76 -32 -98C-26 -120 -22 -150 0 -150Z',
        colour,
      )
      // Half transparent, so the blush takes on some of the pear's own colour.
      pen.path('M20 -90C44 -70 50 -30 24 -4C50 -8 60 -20 60 -38C60 -62 38 -76 30 -96Z', '#d98a4a', {
        opacity: 0.55,
      })
      pen.line('M0 -148C2 -164 10 -172 18 -176', '#6b4a2c', 5)
      pen.path('M6 -162C24 -184 52 -176 58 -162C42 -150 20 -150 6 -162Z', '#5f9a52')
    },
  ],
  [
    /avocado/,
    '#4c7a3c',
    (pen, colour) => {
      pen.path(
        'M0 -160C30 -160 40 -126 52 -96C70 -52 52 2 0 2C-52 2 -70 -52 -52 -96C-40 -126 -30 -160 0 -160Z',
        colour,
      )
      pen.path(
        'M0 -146C22 -146 30 -118 41 -90C56 -50 42 -10 0 -10C-42 -10 -56 -50 -41 -90C-30 -118 -22 -146 0 -146Z',
        '#dbe48a',
      )
      pen.circle(0, -48, 29, '#8d5630')
      pen.circle(-9, -58, 7, '#c98d5a')
      for (const x of [-19, 19]) pen.circle(x, -102, 5, '#2a1f2a')
      // Brows and mouth are one path because they share colour and width.
      pen.line('M-30 -116L-12 -108M30 -116L12 -108M-11 -84q11 -9 22 0', '#2a1f2a', 4)
    },
  ],
  [
    /bread|baker|croissant|pastry|bakery/,
    '#d9913f',
    (pen, colour) => {
      // The top loaf is last, so it lies on the other two.
      for (const [x, y, turn] of [
        [-34, -30, -8],
        [38, -28, 10],
        [0, -70, 0],
      ] as const) {
        pen.place({ x, y, turn }, () => {
          pen.path('M-60 14C-66 -22 -38 -36 0 -36C38 -36 66 -22 60 14C40 30 -40 30 -60 14Z', colour)
          for (const cut of [-28, 0, 28]) pen.line(`M${cut - 8} -24L${cut + 8} 2`, lighten(colour, 0.6), 7)
        })
      }
    },
  ],
  [
    /jam|\bjar\b/,
    '#8a2f5c',
    (pen, colour) => {
      // The glass is tinted by searching the colour's text: one with "e0" or "9a" in it is mixed
      // at 0.8, others, such as the usual colour, at 0.1. The match may straddle two channels, as
      // in "#4e0a12", and needs lower case.
      pen.path(
        'M-46 -128H46C62 -118 60 -104 60 -88V-14C60 0 52 2 40 2H-40C-52 2 -60 0 -60 -14V-88C-60 -104 -62 -118 -46 -128Z',
        mix(colour, '#dcecf2', /e0|9a/.test(colour) ? 0.8 : 0.1),
      )
      pen.rect(-50, -148, 100, 26, '#f3e3c6', { rx: 6 })
      pen.rect(-40, -84, 80, 52, '#fff8ea', { rx: 5 })
      pen.circle(-8, -58, 12, colour)
      pen.circle(10, -54, 12, darken(colour, 0.2))
      pen.line('M-46 -104V-20', '#ffffff', 5, { opacity: 0.5 })
    },
  ],
  [
    /tulip glass|glass of tea/,
    '#c9531f',
    (pen, colour) => {
      pen.ellipse(0, -6, 66, 14, '#fbf3e6')
      pen.ellipse(0, -8, 46, 8, '#e3483f', { opacity: 0.5 })
      pen.path(
        'M-34 -140C-30 -106 -22 -92 -22 -76C-24 -50 -40 -40 -34 -14H34C40 -40 24 -50 22 -76C22 -92 30 -106 34 -140Z',
        '#f4e4d2',
      )
      // The tea follows the glass two or three units further in and starts 18 below the rim, so a
      // pale edge of glass stays visible.
      pen.path(
        'M-31 -122C-28 -100 -20 -90 -20 -76C-22 -52 -36 -42 -30 -18H30C36 -42 22 -52 20 -76C20 -90 28 -100 31 -122Z',
        colour,
      )
      pen.line('M-26 -128C-22 -100 -14 -92 -14 -76', '#ffffff', 4, { opacity: 0.6 })
      drawSteam(pen, 0, -150, 0.8)
    },
  ],
  [
    /tea ?pot|kettle/,
    '#3f8fa8',
    (pen, colour) => {
      // Handle and spout go first; the body covers where they join it.
      pen.line('M62 -96C120 -110 116 -26 60 -34', darken(colour, 0.2), 13)
      pen.path('M-56 -64C-92 -64 -84 -106 -112 -116C-98 -126 -74 -112 -58 -94Z', darken(colour, 0.1))
      pen.path(
        'M0 -122C56 -122 76 -88 74 -56C72 -18 46 0 0 0C-46 0 -72 -18 -74 -56C-76 -88 -56 -122 0 -122Z',
        colour,
      )
      pen.path('M-36 -114C-30 -136 30 -136 36 -114C20 -106 -20 -106 -36 -114Z', lighten(colour, 0.2))
      pen.circle(0, -138, 9, lighten(colour, 0.5))
      for (const [x, y, size] of [
        [-38, -72, 10],
        [0, -86, 8],
        [36, -66, 11],
        [-12, -42, 11],
        [26, -26, 8],
        [-44, -30, 7],
      ] as const)
        pen.circle(x, y, size, lighten(colour, 0.72))
    },
  ],
  [
    /\bcups?\b|mug|coffee|\bchai\b|\btea\b|kopi|teacup|breakfast/,
    '#e8674f',
    (pen, colour) => {
      pen.ellipse(0, -5, 78, 13, lighten(colour, 0.7))
      // Before the cup, which hides both ends of the handle.
      pen.line('M44 -74C86 -80 82 -22 38 -28', darken(colour, 0.12), 10)
      pen.path('M-54 -92C-52 -30 -34 -6 -22 -6H22C34 -6 52 -30 54 -92Z', colour)
      pen.ellipse(0, -92, 54, 14, lighten(colour, 0.3))
      // Eight units narrower than the rim on each side, which leaves the cup's lip around the
      // coffee.
      pen.ellipse(0, -90, 46, 10, '#6b3a22')
      pen.line('M-52 -66Q0 -48 52 -66', lighten(colour, 0.7), 5)
      drawSteam(pen, 0, -110, 0.9)
    },
  ],
  [
    /plum|berr/,
    '#6d3a80',
    (pen, colour) => {
      for (const [x, y] of [
        [-36, -36],
        [36, -36],
        [0, -86],
      ] as const) {
        // The third plum, at -86, is painted last and overlaps the lower pair.
        pen.circle(x, y, 38, colour)
        pen.ellipse(x - 12, y - 14, 9, 6, lighten(colour, 0.6), { opacity: 0.7 })
      }
    },
  ],
]
