/*
 * Paints places that fill a picture, alone or behind something else. Each exported function covers
 * the whole surface first and then works from back to front, so the order of its calls decides
 * what hides what. Words in the scene choose colours and details, and the pen's random picks
 * settle much of the rest. Positions are mostly shares of width and height. Only drawTable returns
 * something: the height at which its caller can stand things.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { drawLamp, drawSofa, drawWindow } from '../things/furniture'
import { drawPlant } from '../things/plants'

/**
 * Colours stand in the order wall, wood, accent. The first match wins, so a wish with both
 * "orange" and "linen" gets the orange room.
 */
const ROOM_COLOURS: [RegExp, [Colour, Colour, Colour]][] = [
  [/seventies|orange/, ['#f2b36a', '#8a4b2c', '#d9562f']],
  [/calm and white|white wall/, ['#f4f1ea', '#d9c7ab', '#9fb7a5']],
  [/green tiles|lot of plants/, ['#b9d3bd', '#a8774c', '#3f8f6a']],
  [/warm wood|linen/, ['#f3e2c8', '#b9804c', '#d98a5b']],
]
const OTHER_COLOURS: [Colour, Colour, Colour][] = [
  ['#e9d6c3', '#b07f52', '#3f7f86'],
  ['#c9d9dd', '#a97c55', '#e8674f'],
  ['#efd9c9', '#8f6a4c', '#5f7fae'],
  ['#dfe0cf', '#9c7248', '#d99a2f'],
]

export function drawRoom(scene: Scene) {
  const { pen, width, height, wish, light, words } = scene
  // This looks at the wish, while the kitchen and attic below are looked up in the words. The
  // random pick happens only when no pattern fits.
  const [wall, wood, accent] =
    ROOM_COLOURS.find(([pattern]) => pattern.test(wish))?.[1] ?? pen.pick(OTHER_COLOURS)
  const floor = height * 0.74
  pen.cover(pen.linear([darken(wall, 0.06), wall]))
  // Tiles of 22 on a grid of 24 leave joints of 2 pixels. The last row may run past the wall's
  // end, and the floor painted next covers it.
  if (/kitchen|tiles/.test(words)) {
    for (let x = 0; x < width; x += 24)
      for (let y = height * 0.34; y < floor; y += 24)
        pen.rect(x + 1, y + 1, 22, 22, mix('#6fa58a', wall, pen.random() * 0.4), { rx: 2 })
  }
  pen.rect(0, floor, width, height - floor, pen.linear([wood, darken(wood, 0.24)]))
  // The upper end of each seam is drawn 30 percent towards the middle, which gives depth: in a
  // room 400 wide, the seam that ends at 0 starts at 60. Starting half a width outside fills the
  // lower corners too.
  for (let x = -width * 0.5; x < width * 1.5; x += 40)
    pen.line(`M${width / 2 + (x - width / 2) * 0.7} ${floor}L${x} ${height}`, darken(wood, 0.3), 1, {
      opacity: 0.5,
    })
  // Reaches 1 pixel into the floor and so covers the seam.
  pen.rect(0, floor - 7, width, 8, lighten(wall, 0.5))
  const [pane, tall] = [width * 0.2, height * 0.38]
  drawWindow(pen, width * 0.13, height * 0.14, pane, tall, light.sky, lighten(wall, 0.7))
  // Sunlight falls from the window onto the floor.
  pen.path(
    `M${width * 0.14} ${floor + 4}H${width * 0.36}L${width * 0.62} ${height}H${width * 0.24}Z`,
    '#fff3cf',
    { opacity: 0.3 },
  )
  // The curtains hang from 10 to 66 percent of the height, beyond the window above and below, and
  // stop short of the floor at 74.
  for (const side of [0.1, 0.34])
    pen.path(
      `M${width * side} ${height * 0.1}h${width * 0.045}q${-width * 0.014} ${height * 0.3} ${width * 0.004} ${height * 0.56}h${-width * 0.05}Z`,
      mix(accent, wall, 0.5),
      { opacity: 0.88 },
    )
  // The slopes come after window and curtains and lie over them. Both are triangles in one path,
  // and the beams follow their inner edges.
  if (/attic|sloping/.test(words)) {
    pen.path(
      `M0 0H${width * 0.5}L0 ${height * 0.42}ZM${width} 0H${width * 0.55}L${width} ${height * 0.46}Z`,
      darken(wall, 0.16),
    )
    pen.line(`M${width * 0.5} 0L0 ${height * 0.42}M${width * 0.55} 0L${width} ${height * 0.46}`, wood, 8)
  }
  pen.ellipse(width * 0.5, height * 0.9, width * 0.3, height * 0.06, mix(accent, '#fff1dc', 0.55))
  pen.ellipse(width * 0.5, height * 0.9, width * 0.24, height * 0.045, mix(accent, '#fff1dc', 0.25))
  pen.rect(width * 0.52, height * 0.17, width * 0.1, height * 0.16, lighten(wood, 0.2))
  pen.rect(width * 0.533, height * 0.19, width * 0.074, height * 0.12, accent)
  pen.rect(width * 0.66, height * 0.14, width * 0.13, height * 0.2, '#3a2a33')
  // The same sky as in the window, so both agree with the scene's light.
  pen.rect(width * 0.67, height * 0.155, width * 0.11, height * 0.17, pen.linear(light.sky))
  // From here on each piece may overlap the one before: lamp, shadow, sofa, cushion, plant. Their
  // sizes follow the height alone, so a wide picture doesn't stretch them.
  drawLamp(pen, width * 0.79, height * 0.88, height * 0.0027)
  pen.shadow(width * 0.5, height * 0.89, width * 0.24)
  drawSofa(pen, width * 0.5, height * 0.88, height * 0.62, accent)
  pen.rect(width * 0.55, height * 0.69, height * 0.1, height * 0.09, '#f7dca0', {
    rx: 5,
    transform: `rotate(-12 ${width * 0.57} ${height * 0.72})`,
  })
  drawPlant(pen, width * 0.2, height * 0.9, height * 0.0023, '#fbf3e4')
}

/** Tall shelves full of books; `drawLibrary` may stand behind a person. */
export function drawLibrary({ pen, width, height, words }: Scene) {
  // The word "lamp" alone is enough for darkness, so "green lamp" always reaches the dark branch
  // at the end, where its colour is chosen.
  const isDark = /midnight|night|lamp/.test(words)
  const wood = isDark ? '#3a2430' : '#8a5a3a'
  const covers = ['#c9583f', '#2f6f7a', '#e0a93c', '#6a4a8a', '#3f7f5c', '#d9cdb8', '#b03a4a', '#34507f'].map(
    cover => (isDark ? mix(cover, '#1d1430', 0.45) : cover),
  )
  pen.cover(darken(wood, 0.45))
  const shelf = height / 6
  for (let row = 0; row < 6; row++) {
    // Leaves 7 pixels for the board, so the lowest one ends exactly at the bottom of the picture.
    const bottom = (row + 1) * shelf - 7
    // The step is taken in the body, because it depends on the book. A book is at least 6 thick,
    // so the loop ends.
    for (let x = 4; x < width; ) {
      const [thick, tall] = [pen.between(6, 15), shelf * pen.between(0.58, 0.82)]
      const cover = pen.pick(covers)
      // About one book in twelve tips to the left around its lower left corner, and the next one
      // then starts 6 pixels further on.
      const lean = pen.random() < 0.08 ? -9 : 0
      pen.rect(
        x,
        bottom - tall,
        thick - 1,
        tall,
        cover,
        lean ? { transform: `rotate(${lean} ${x} ${bottom})` } : {},
      )
      pen.rect(x, bottom - tall * 0.8, thick - 1, 3, lighten(cover, 0.4), { opacity: 0.7 })
      x += thick + (lean ? 6 : 0)
      // Now and then a gap of 22 pixels breaks the row.
      if (pen.random() < 0.05) x += 22
    }
    pen.rect(0, bottom, width, 7, wood)
  }
  // The outer posts are centred on the picture's edges, so half of each is cut off.
  for (const x of [0, width * 0.5, width]) pen.rect(x - 5, 0, 10, height, lighten(wood, 0.08))
  // The light comes last, to fall on books and wood alike.
  if (isDark)
    pen.glow(
      width * 0.5,
      height * 0.55,
      height * 0.55,
      /green lamp/.test(words) ? '#a9f0b0' : '#ffd08a',
      0.62,
    )
  else pen.glow(width * 0.2, height * 0.1, height * 0.7, '#ffe9bd', 0.55)
}

/** Dark beams, bottles and candles. */
export function drawTavern({ pen, width, height }: Scene) {
  pen.cover(pen.linear(['#2a1722', '#5c2f2a', '#3a1d26']))
  for (let x = -10; x < width; x += 38) pen.rect(x, 0, 34, height, '#6b3a2c', { opacity: 0.35 })
  pen.path(`M0 ${height * 0.14}H${width}V${height * 0.2}H0Z`, '#2a1520')
  // Each bottle's foot is at 42 percent of the height, where the shelf begins, whatever its own
  // height.
  for (let x = 14; x < width; x += 30) {
    const tall = pen.between(18, 34)
    pen.rect(x, height * 0.42 - tall, 14, tall, pen.pick(['#3f7f5c', '#b5602f', '#4a5f9a', '#c79a3a']), {
      rx: 4,
    })
    // The neck is 10 high but starts 9 above the bottle, so the two overlap by a pixel.
    pen.rect(x + 4, height * 0.42 - tall - 9, 6, 10, '#c7a578')
  }
  pen.rect(0, height * 0.42, width, 6, '#8a5236')
  for (const x of [0.14, 0.86]) {
    pen.glow(width * x, height * 0.52, height * 0.42, '#ffb454', 0.85)
    pen.rect(width * x - 6, height * 0.56, 12, 46, '#fbeed2', { rx: 3 })
    // The flame is 22 high and starts 24 above the candle, so it floats 2 pixels over the wax.
    pen.path(`M${width * x} ${height * 0.56 - 24}q10 14 0 22q-10 -8 0 -22Z`, '#fff0a8')
  }
}

// What portrait painters put behind people.
const WARM_GROUNDS: [Colour, Colour][] = [
  ['#b5702f', '#f5c46a'],
  ['#74855a', '#d6cf98'],
  ['#4f6a62', '#cdb98a'],
  ['#8a4f38', '#e3b184'],
]

/** A plain backdrop with one large soft shape. */
export function drawBackdrop({ pen, width, height, light, words }: Scene, colours?: [Colour, Colour]) {
  // Colours from the caller come first, then a warm pair if the words ask for it, then any pair.
  // Later choices aren't evaluated once one is found, so at most one random pick is made here.
  const [back, shape] =
    colours ??
    (/golden light|warm umber/.test(words) ? pen.pick(WARM_GROUNDS) : undefined) ??
    pen.pick<[Colour, Colour]>([
      ['#ffb86b', '#ffe0b0'],
      ['#a9cdfb', '#eef6ff'],
      ['#5b3fa8', '#ff9ac6'],
      ['#9fd6b9', '#fdf7dd'],
      ['#eeb0c6', '#fff1ea'],
      ['#eccb93', '#fffaf0'],
      ['#2f7f86', '#f6d48f'],
      ['#e8674f', '#ffd2a8'],
      ['#2b3a78', '#8fb4ff'],
      ['#c9c2e8', '#fff4d6'],
    ])
  pen.cover(pen.linear([lighten(back, 0.12), back, darken(back, 0.1)], 0.4, 1))
  // Measured by the shorter side so that the shape fits: 400 by 300 gives a disc with a radius of
  // 117.
  const size = Math.min(width, height)
  // Exactly one of the four branches below runs.
  const kind = pen.pick(['disc', 'arch', 'hills', 'rays'])
  if (kind === 'disc') pen.circle(width / 2, height * 0.46, size * 0.39, shape, { opacity: 0.9 })
  // The arc's radius is half the arch's width, so the top is a half circle resting on straight
  // sides.
  if (kind === 'arch')
    pen.path(
      `M${width / 2 - size * 0.37} ${height}V${height * 0.46}a${size * 0.37} ${size * 0.37} 0 0 1 ${size * 0.74} 0V${height}Z`,
      shape,
      { opacity: 0.85 },
    )
  // The sun comes before the hills, and the lower hill covers the foot of the higher one.
  if (kind === 'hills') {
    pen.circle(width * 0.68, height * 0.3, size * 0.2, shape)
    pen.ridge(pen.wave(12), height * 0.7, mix(back, shape, 0.4))
    pen.ridge(pen.wave(10), height * 0.82, mix(back, light.near, 0.2))
  }
  // Twelve steps of 0.5236 radians, 30 degrees each, make a full turn. A ray fills 0.26 of its
  // step, about half, and leaves the rest as a gap.
  if (kind === 'rays')
    pen.times(12, index =>
      pen.path(
        `M${width / 2} ${height * 0.5}L${width / 2 + Math.cos(index * 0.5236) * 900} ${height * 0.5 + Math.sin(index * 0.5236) * 900}L${width / 2 + Math.cos(index * 0.5236 + 0.26) * 900} ${height * 0.5 + Math.sin(index * 0.5236 + 0.26) * 900}Z`,
        shape,
        { opacity: 0.38 },
      ),
    )
}

/** A table by a wall with light from a window on it. Returns where things stand. */
export function drawTable({ pen, width, height, words }: Scene): number {
  const [wall, table] = pen.pick<[Colour, Colour]>([
    ['#e8d9c5', '#a8744a'],
    ['#5f8f8a', '#e0b27c'],
    ['#d98f77', '#7a4a3a'],
    ['#34406e', '#b9825a'],
    ['#f0c36a', '#8a5a3a'],
    ['#b9c9d9', '#c79a6c'],
    ['#8f6f9a', '#e3b98a'],
    ['#dfe3d3', '#6f8f72'],
  ])
  // The back edge of the table, where the wall ends.
  const edge = height * 0.7
  pen.cover(pen.linear([darken(wall, 0.12), wall, lighten(wall, 0.1)], 0.3, 1))
  // Shows either the window itself or just the slanting light of one outside the picture.
  if (/window|sill/.test(words))
    drawWindow(
      pen,
      width * 0.24,
      height * 0.08,
      width * 0.52,
      height * 0.5,
      ['#9fd0e8', '#e6f3ee'],
      '#fbf6ea',
    )
  else
    pen.path(`M${width * 0.1} 0H${width * 0.44}L${width * 0.86} ${edge}H${width * 0.46}Z`, '#fff6dc', {
      opacity: 0.28,
    })
  pen.rect(0, edge, width, height - edge, pen.linear([lighten(table, 0.12), darken(table, 0.14)]))
  pen.line(`M0 ${edge}H${width}`, lighten(table, 0.4), 2)
  // Well in front of the table's back edge: in a picture 400 high things stand at 336, and the
  // edge is at 280.
  return height * 0.84
}

/**
 * Layers sky, wall, arches, tile bands, floor, sunlight, trees and fountain. One tile colour,
 * chosen from the words, returns in arches, bands, floor and fountain.
 */
export function drawCourtyard(scene: Scene) {
  const { pen, width, height, words } = scene
  // Tested in this order, so "green" wins over "red" and "blue" when several occur.
  const tile = /green/.test(words)
    ? '#2f8f6a'
    : /copper|red/.test(words)
      ? '#c2573a'
      : /blue/.test(words)
        ? '#2a5fae'
        : '#2b8f9a'
  const wall = '#f3dfc2'
  pen.cover(pen.linear(['#7cc4e8', '#e4f3ee']))
  // Runs past the bottom of the picture; the floor covers the part that is too much.
  pen.rect(0, height * 0.12, width, height, wall)
  const arch = width / 3
  for (let index = 0; index < 3; index++) {
    // Margins of 14 percent on both sides of a span of 72 fill each third exactly.
    const x = index * arch + arch * 0.14
    const span = arch * 0.72
    // Two mirrored curves meet in a point at 17 percent of the height.
    pen.path(
      `M${x} ${height * 0.66}V${height * 0.34}C${x} ${height * 0.24} ${x + span * 0.3} ${height * 0.2} ${x + span / 2} ${height * 0.17}C${x + span * 0.7} ${height * 0.2} ${x + span} ${height * 0.24} ${x + span} ${height * 0.34}V${height * 0.66}Z`,
      pen.linear(['#3a2f52', '#8a5f6a']),
    )
    // Follows the arch 4 pixels further out and is left open, so no line runs along the ground.
    pen.line(
      `M${x - 4} ${height * 0.66}V${height * 0.34}C${x - 4} ${height * 0.23} ${x + span * 0.3} ${height * 0.18} ${x + span / 2} ${height * 0.15}C${x + span * 0.7} ${height * 0.18} ${x + span + 4} ${height * 0.23} ${x + span + 4} ${height * 0.34}V${height * 0.66}`,
      tile,
      4,
    )
  }
  // Twelve squares fill the width, so the bands grow with it and not with the height.
  const size = width / 12
  for (let column = 0; column < 12; column++) {
    for (const y of [height * 0.12, height * 0.56]) {
      const x = column * size
      pen.rect(x, y, size, size, column % 2 ? '#fbf3e0' : tile)
      // A square and the same one turned by 45 degrees make a star with eight points.
      for (const turn of [0, 45])
        pen.rect(x + size * 0.26, y + size * 0.26, size * 0.48, size * 0.48, column % 2 ? tile : '#f2b94a', {
          transform: `rotate(${turn} ${x + size / 2} ${y + size / 2})`,
        })
    }
  }
  const floor = height * 0.66
  pen.rect(0, floor, width, height, pen.linear(['#e9c9a2', '#c48f6c']))
  for (let row = 0; row < 6; row++) {
    // Rows move apart and grow towards the viewer: they start 0, 7, 21 and 41 pixels below the
    // floor's edge, with diamonds 10, 15, 20 and 25 in half width.
    const [y, depth] = [floor + row ** 1.6 * 7, 10 + row * 5]
    // Odd rows shift by half a diamond's step, so their points fall between those of the row
    // before.
    for (let x = -width * 0.1 + (row % 2) * depth; x < width * 1.1; x += depth * 2)
      pen.path(
        `M${x} ${y + depth * 0.4}l${depth} ${-depth * 0.4}l${depth} ${depth * 0.4}l${-depth} ${depth * 0.4}Z`,
        tile,
        { opacity: 0.75 },
      )
  }
  pen.path(`M${width * 0.3} 0H${width * 0.52}L${width * 0.94} ${height}H${width * 0.5}Z`, '#fff3c4', {
    opacity: 0.26,
  })
  // The second tree stands a little higher and is smaller, which puts it further back.
  for (const [x, base, big] of [
    [0.13, 0.86, 1],
    [0.88, 0.84, 0.92],
  ] as const)
    drawFruitTree(
      pen,
      width * x,
      height * base,
      height * 0.0024 * big,
      /lemon/.test(words)
        ? '#f7cf38'
        : /fig/.test(words)
          ? '#7a4a86'
          : /jasmine/.test(words)
            ? '#fffaf0'
            : '#f4902f',
    )
  // Its foot is lower in the picture than those of the trees, so it comes last and stands in
  // front.
  drawFountain(pen, width / 2, height * 0.9, height * 0.0026, tile)
}

/**
 * Works in its own units, with the origin at the foot of the pot and upwards negative; size scales
 * the whole tree.
 */
function drawFruitTree(pen: Pen, x: number, y: number, size: number, fruit: Colour) {
  pen.place({ x, y, scale: size }, () => {
    pen.shadow(0, 0, 60)
    pen.line('M0 -20V-90', '#6b4a32', 9)
    // Only the crown at -138 passes the limit of -120 and gets the lighter green, as if lit from
    // above.
    for (const [dx, dy, big] of [
      [-30, -104, 34],
      [30, -106, 34],
      [0, -138, 38],
      [0, -100, 32],
    ] as const)
      pen.circle(dx, dy, big, dy < -120 ? '#5f9a55' : '#3f7a4c')
    pen.times(13, () => pen.circle(pen.between(-50, 50), pen.between(-160, -84), 7, fruit))
    // The pot comes after the trunk and hides its lower end.
    pen.path('M-28 -38H28L20 2H-20Z', '#c9683f')
  })
}

/**
 * The origin is on the ground under the basin. Water comes after the basin and the column after
 * the water, so the column seems to rise out of it.
 */
function drawFountain(pen: Pen, x: number, y: number, size: number, tile: Colour) {
  pen.place({ x, y, scale: size }, () => {
    pen.shadow(0, 2, 92)
    pen.path('M-74 -34H74L60 0H-60Z', '#fbf3e4')
    pen.line('M-70 -22H70', tile, 6)
    pen.ellipse(0, -34, 74, 15, '#7fd0e0')
    pen.rect(-7, -78, 14, 44, '#f3e6d0')
    pen.ellipse(0, -78, 34, 8, '#a9e3ec')
    // Each side gets two jets: the outer one falls at 38, past the upper bowl with its half width
    // of 34, into the basin; the inner one lands at 20, within the bowl.
    for (const side of [-1, 1])
      pen.line(
        `M0 -82C${side * 8} -124 ${side * 32} -116 ${side * 38} -44M0 -82C${side * 4} -108 ${side * 16} -104 ${side * 20} -74`,
        '#f2fdff',
        3.4,
        { opacity: 0.9 },
      )
  })
}
