/*
 * Paints an island map from the paper upwards, each step covering part of the one before. The
 * coast is made once as a closed path and then serves as the edge of the shallows, the fill of the
 * land, its outline and the clip for the river. Symbols, landmark, route and sea decorations
 * follow, each placed by shares of the picture's width and height, and the frame and ribbon come
 * last.
 */
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { drawStar } from '../people/hats'
import { findThings } from '../things/findThings'

const INK = '#5c3a28'

/** An island on coffee-coloured paper, with everything that a traveller needs but names. */
export function drawMap({ pen, width, height, words }: Scene) {
  pen.cover(pen.radial(['#f6e6c4', '#ecd3a4', '#d3ab74'], 0.5, 0.46, 0.8))
  pen.times(7, () =>
    pen.circle(pen.between(0, width), pen.between(0, height), pen.between(20, 60), '#b98548', {
      opacity: 0.09,
    }),
  )
  // Keep this one string for everything below: the reach of the shore varies with pen.between, so
  // a second call could give another island.
  const coast = drawCoast(pen, width, height)
  // Widest and faintest first. Half of each stroke lies outside the shore (13, 8.5 and 4.5
  // pixels), so the water deepens in colour towards land; the fill then covers the inner halves.
  for (const [size, opacity] of [
    [26, 0.16],
    [17, 0.26],
    [9, 0.4],
  ] as const)
    pen.line(coast, '#3f7f8f', size, { opacity })
  pen.path(coast, '#ecd9a0')
  pen.line(coast, INK, 2.2)
  // The river runs on to the bottom of the picture, and the clip ends it at the shore.
  pen.place({ clip: coast }, () => {
    pen.line(
      `M${width * 0.5} ${height * 0.46}C${width * 0.36} ${height * 0.6} ${width * 0.6} ${height * 0.7} ${width * 0.42} ${height}`,
      '#6fa8b5',
      5,
    )
  })
  // A turn of 2.4 radians, about 137 degrees, keeps neighbours from lining up, while the reach
  // grows from 0.12 to about 0.31.
  const spots = Array.from({ length: 18 }, (_, index) => {
    const angle = index * 2.4
    const reach = 0.12 + (index / 18) * 0.2
    return [
      width * (0.5 + Math.cos(angle) * reach * 1.15),
      height * (0.5 + Math.sin(angle) * reach * 1.05),
    ] as const
  })
  // Higher spots come first so that lower symbols overlap them. The index below counts in this
  // sorted order, not along the spiral.
  spots
    .toSorted((first, second) => first[1] - second[1])
    .forEach(([x, y], index) => {
      // Leaves room for the landmark. A skipped spot still uses up its index, so the others keep
      // their kind.
      if (Math.hypot(x - width / 2, y - height * 0.5) < 44) return
      if (index % 3 === 0) drawMountain(pen, x, y)
      else if (index % 3 === 1) drawGrove(pen, x, y)
      else drawHut(pen, x, y)
    })
  // From "in the middle a tower, around it the sea" this searches " a tower, ". Without the first
  // phrase the search starts at the beginning of the words.
  const [landmark] = findThings((words.split('in the middle').at(-1) ?? '').split('around it')[0] ?? '')
  pen.place({ x: width / 2, y: height * 0.56, scale: 0.42 }, () =>
    (landmark ?? findThings('a clock')[0])?.draw(pen),
  )
  pen.line(
    `M${width * 0.24} ${height * 0.52}q${width * 0.08} ${-height * 0.08} ${width * 0.14} 0t${width * 0.1} ${height * 0.05}`,
    '#c9433c',
    2.4,
    { 'stroke-dasharray': '6 6' },
  )
  pen.line(`M${width * 0.22} ${height * 0.5}l9 9m0 -9l-9 9`, '#c9433c', 4)
  drawMonster(pen, width * 0.12, height * 0.82)
  drawCompass(pen, width * 0.87, height * 0.2, 24)
  pen.place({ x: width * 0.86, y: height * 0.84, scale: 0.22 }, () => findThings('a red boat')[0]?.draw(pen))
  pen.rect(9, 9, width - 18, height - 18, 'none', { stroke: INK, 'stroke-width': 2.4 })
  pen.rect(14, 14, width - 28, height - 28, 'none', { stroke: INK, 'stroke-width': 1 })
  drawRibbon(pen, width / 2, 34)
}

function drawCoast(pen: Pen, width: number, height: number): string {
  const points = Array.from({ length: 26 }, (_, index) => {
    const angle = (index / 26) * Math.PI * 2
    const reach = 0.34 * pen.between(0.86, 1.1)
    return [width * (0.5 + Math.cos(angle) * reach), height * (0.52 + Math.sin(angle) * reach)] as const
  })
  // The remainder wraps round, so halfway(26) equals halfway(0) and the coast closes without a
  // gap.
  const halfway = (index: number) => {
    const [x, y] = points[index % 26] as readonly [number, number]
    const [nextX, nextY] = points[(index + 1) % 26] as readonly [number, number]
    return `${((x + nextX) / 2).toFixed(1)} ${((y + nextY) / 2).toFixed(1)}`
  }
  // Corners are only control points and the curves meet halfway between them, which keeps the
  // shore smooth.
  const curves = points.map((_, index) => {
    const [x, y] = points[(index + 1) % 26] as readonly [number, number]
    return `Q${x.toFixed(1)} ${y.toFixed(1)} ${halfway(index + 1)}`
  })
  return `M${halfway(0)}${curves.join('')}Z`
}

function drawMountain(pen: Pen, x: number, y: number) {
  pen.path(`M${x - 15} ${y}L${x} ${y - 24}L${x + 15} ${y}Z`, '#d3b083')
  pen.path(`M${x} ${y - 24}L${x + 15} ${y}H${x + 3}Z`, '#9a6f4c')
  pen.line(`M${x - 15} ${y}L${x} ${y - 24}L${x + 15} ${y}`, INK, 1.5)
}

function drawGrove(pen: Pen, x: number, y: number) {
  for (const [dx, dy] of [
    [-8, 0],
    [8, 1],
    [0, 5],
  ] as const) {
    pen.line(`M${x + dx} ${y + dy}v-5`, INK, 1.6)
    pen.circle(x + dx, y + dy - 10, 6.5, '#7f9f5a')
  }
}

function drawHut(pen: Pen, x: number, y: number) {
  pen.rect(x - 7, y - 10, 14, 10, '#fbf0d8')
  pen.path(`M${x - 10} ${y - 9}L${x} ${y - 19}L${x + 10} ${y - 9}Z`, '#c9583f')
}

function drawMonster(pen: Pen, x: number, y: number) {
  pen.times(3, index => pen.line(`M${x + index * 24 - 12} ${y}a11 12 0 0 1 22 0`, '#3f7f6a', 7))
  pen.line(`M${x - 16} ${y}C${x - 20} ${y - 26} ${x - 30} ${y - 24} ${x - 32} ${y - 16}`, '#3f7f6a', 7)
  pen.circle(x - 27, y - 24, 1.8, '#fffaf0')
}

function drawCompass(pen: Pen, x: number, y: number, size: number) {
  pen.circle(x, y, size, '#f6e6c4')
  pen.circle(x, y, size, 'none', { stroke: INK, 'stroke-width': 1.6 })
  drawStar(pen, x, y, size * 0.72, darken('#d9a93c', 0.1), 8)
  drawStar(pen, x, y, size * 1.2, '#c9433c', 4)
}

/**
 * Multiplying each sideways step by the side mirrors the tail. Both tails reach 8 pixels under the
 * band, which is painted after them.
 */
function drawRibbon(pen: Pen, x: number, y: number, colour: Colour = '#c9583f') {
  for (const side of [-1, 1])
    pen.path(
      `M${x + side * 52} ${y - 6}h${side * 26}l${side * -8} 10l${side * 8} 10h${side * -26}Z`,
      darken(colour, 0.24),
    )
  pen.rect(x - 60, y - 12, 120, 22, colour, { rx: 3 })
  pen.line(`M${x - 44} ${y - 1}h20m8 0h36m8 0h16`, lighten(colour, 0.7), 3, { opacity: 0.7 })
}
