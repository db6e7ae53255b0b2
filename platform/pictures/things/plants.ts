/*
 * Builds potted plants and bouquets out of a few small parts: a leaf, a bloom and a pot. The
 * larger drawings call these parts many times with changing turns, sizes and tones, and the pen's
 * random choices make one plant differ from the next. Pots and vases are painted after the stems
 * and leaves that grow from them, since they hide the lower ends. The table joins word patterns to
 * these drawings.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Thing } from './Thing'

export function drawLeaf(pen: Pen, x: number, y: number, turn: number, size: number, colour: Colour) {
  // The leaf's base is at 0,0 and its tip at -84, so turn swings it about the point where it is
  // attached.
  pen.place({ x, y, turn, scale: size }, () => {
    pen.path('M0 0C-22 -22 -18 -62 0 -84C18 -62 22 -22 0 0Z', colour)
    pen.line('M0 -4V-70M0 -22l-9 -9M0 -22l9 -9M0 -40l-8 -9M0 -40l8 -9', lighten(colour, 0.3), 1.5, {
      opacity: 0.7,
    })
  })
}

function drawBloom(pen: Pen, x: number, y: number, size: number, colour: Colour, heart: Colour, petals = 8) {
  pen.place({ x, y, scale: size, turn: pen.between(0, 40) }, () => {
    pen.times(petals, index => {
      // With an odd number of petals the first and last are both light, so two light ones meet.
      const fill = index % 2 ? colour : lighten(colour, 0.18)
      pen.ellipse(0, -22, 11, 19, fill, { transform: `rotate(${(index * 360) / petals})` })
    })
    // The heart has radius 10.5 and covers the inner petal ends, which start 3 units from the
    // centre.
    pen.circle(0, 0, 10.5, heart)
    // 1.26 radians is about a fifth of a circle, which spreads the five dots evenly.
    pen.times(5, index =>
      pen.circle(Math.cos(index * 1.26) * 5, Math.sin(index * 1.26) * 5, 1.5, darken(heart, 0.3)),
    )
  })
}

export function drawPot(pen: Pen, x: number, y: number, size: number, colour: Colour) {
  pen.place({ x, y, scale: size }, () => {
    pen.path('M-34 -52H34L26 0H-26Z', colour)
    pen.rect(-39, -62, 78, 16, lighten(colour, 0.14), { rx: 5 })
  })
}

export function drawPlant(pen: Pen, x: number, y: number, size: number, pot: Colour, green = '#3f8f5f') {
  const kind = pen.pick(['fan', 'trail', 'palm'])
  const count = kind === 'fan' ? 9 : 7
  pen.times(count, index => {
    // Centres the leaves on upright: a fan runs from -76 to 76 degrees, a palm from -72 to 72 and
    // a trail from -57 to 57.
    const turn = (index - (count - 1) / 2) * (kind === 'palm' ? 24 : 19)
    const tone = mix(green, index % 2 ? '#1d4f45' : '#a8cf7a', 0.26)
    drawLeaf(pen, x, y - 52 * size, turn, size * pen.between(0.75, 1.15) * (kind === 'palm' ? 1.15 : 1), tone)
  })
  if (kind === 'trail') {
    // Vines alternate left and right, each 5 units wider than the last, and end 8 units below the
    // pot's base. Offsets are multiplied by size by hand because no scaled place surrounds them.
    pen.times(4, index => {
      const side = index % 2 ? 1 : -1
      pen.line(
        `M${x} ${y - 54 * size}C${x + side * 60 * size} ${y - 76 * size} ${x + side * 56 * size} ${y - 20 * size} ${x + side * (46 + index * 5) * size} ${y + 8 * size}`,
        green,
        2.6 * size,
      )
    })
  }
  // Must stay last: leaves start at 52 and vines at 54 units up, inside the pot's 62.
  drawPot(pen, x, y, size, pot)
}

function drawBouquet(pen: Pen, colour: Colour, blossoms: Colour[]) {
  // Each row is the x, y and size of one bloom. Later rows sit lower and are painted over earlier
  // ones.
  const stems = [
    [0, -158, 1.05],
    [-48, -128, 0.85],
    [50, -132, 0.9],
    [-20, -96, 0.68],
    [28, -92, 0.72],
  ] as const
  for (const [x, y] of stems) pen.line(`M0 -40Q${x / 2 + 6} ${y / 2 - 20} ${x} ${y}`, '#3f7a52', 3.4)
  pen.times(9, index =>
    drawLeaf(
      pen,
      (index - 4) * 5,
      -52,
      -76 + index * 19,
      pen.between(0.6, 1),
      index % 2 ? '#3f7a52' : '#7fae6a',
    ),
  )
  stems.forEach(([x, y, size], index) => {
    // Colours repeat when there are fewer than stems: with three, the fourth bloom takes the first
    // again. The list must not be empty.
    const blossom = blossoms[index % blossoms.length] as Colour
    drawBloom(pen, x, y, size, blossom, index % 2 ? '#fff0c4' : '#f4b942', 8 - (index % 3))
  })
  pen.path(
    'M-26 -66H26C22 -54 46 -42 44 -20C42 0 22 4 0 4C-22 4 -42 0 -44 -20C-46 -42 -22 -54 -26 -66Z',
    colour,
  )
  pen.line('M-43 -24q11 -11 22 0t22 0t22 0t20 0', lighten(colour, 0.6), 4)
}

/**
 * Some words match two patterns: "sunflower" also contains "flower", and "cactus" is listed again
 * beside the fern.
 */
export const PLANTS: Thing[] = [
  [
    /sunflower/,
    '#3f8f76',
    (pen, colour) => {
      pen.line('M0 -40Q10 -90 0 -130', '#4f7f3f', 6)
      drawLeaf(pen, 2, -70, 60, 0.6, '#5f9a4c')
      drawLeaf(pen, 2, -80, -56, 0.6, '#4f8a44')
      // Eighteen petals, 20 degrees apart. The transform turns each about 0,0 first and then lifts
      // it to the flower's centre at -130.
      pen.times(18, index =>
        pen.ellipse(0, -48, 9, 22, index % 2 ? '#f7c52f' : '#f2a51f', {
          transform: `translate(0 -130) rotate(${index * 20})`,
        }),
      )
      pen.circle(0, -130, 31, '#5c3420')
      pen.circle(0, -130, 19, '#7a4a2a')
      pen.path(
        'M-26 -66H26C22 -54 46 -42 44 -20C42 0 22 4 0 4C-22 4 -42 0 -44 -20C-46 -42 -22 -54 -26 -66Z',
        colour,
      )
    },
  ],
  [
    /cactus/,
    '#4f9a62',
    (pen, colour) => {
      pen.path(
        'M-58 -84V-104C-58 -124 -38 -124 -38 -104V-92C-38 -84 -30 -84 -26 -84V-132C-26 -176 26 -176 26 -132V-70C34 -70 40 -72 40 -82V-100C40 -120 60 -120 60 -100V-76C60 -52 42 -48 26 -48V-40H-26V-62C-44 -62 -58 -64 -58 -84Z',
        colour,
      )
      // Seven rows of three spines, from -146 down to -56, stopping above the pot's lower part.
      for (let y = -146; y < -52; y += 15)
        for (const x of [-12, 0, 12]) pen.line(`M${x} ${y}l3 -5`, lighten(colour, 0.7), 2)
      drawBloom(pen, 0, -166, 0.5, '#ff7fa3', '#ffd75e', 7)
      drawPot(pen, 0, 0, 1, '#d9764a')
    },
  ],
  [
    /seedling/,
    '#f4ead8',
    (pen, colour) => {
      pen.path('M-40 -84H40L30 0H-30Z', colour)
      pen.ellipse(0, -84, 40, 10, '#5c3d2a')
      pen.line('M0 -84Q4 -116 0 -140', '#6fae52', 5)
      drawLeaf(pen, 0, -136, 58, 0.62, '#7fbf5c')
      drawLeaf(pen, 0, -136, -58, 0.62, '#5fa64c')
    },
  ],
  [
    /\bfern\b|\bplants?\b|cactus|watering can/,
    '#d9764a',
    (pen, colour) => drawPlant(pen, 0, 0, 1.25, colour),
  ],
  [
    /flower|rose|bouquet|poppies|iris|tulip|garden|bloom|jasmine/,
    '#5b3fd6',
    (pen, colour) =>
      drawBouquet(
        pen,
        colour,
        pen.pick([
          ['#e4572e', '#f4b942', '#f7a8b8'],
          ['#ff8fa8', '#ffd166', '#b79bff'],
          ['#fffaf0', '#ff6b6b', '#86bfe6'],
          ['#f08a2c', '#fff0d0', '#c04f79'],
        ]),
      ),
  ],
]
