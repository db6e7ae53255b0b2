/*
 * Paints a lit evening room and, over it, a glass ball on a wooden foot with a village, flakes and
 * people inside. The ball's middle and radius are worked out once and handed to the helpers, which
 * measure in parts of that radius, so the globe scales as a whole. Later strokes cover earlier
 * ones, so the order of calls is the depth: village, far flakes, people, drift, heaps, near
 * flakes, then glass and foot. The people come from a callback, which returns the heaps to be laid
 * in front of them. The scene's words choose the kind of flake, and its text may hold an
 * engraving.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { writeText } from '../letters/writeText'

/** The ball of glass: its middle, and how far it reaches from there. */
type Ball = { x: number; y: number; size: number }

/** A heap of snow: its top, and how far it reaches to each side. */
export type Heap = { x: number; y: number; wide: number }

const WOOD = '#6b3a26'

/** An evening room, far behind the table. */
export function drawEveningTable({ pen, width, height }: Scene) {
  pen.cover(pen.linear(['#1c2440', '#43304f', '#6d4148']))
  // Lights keep to the upper 72% of the height, yet one with a radius of 13 can hang lower in a
  // small picture. The table is painted afterwards and covers whatever reaches past its edge at
  // 80%.
  pen.times(26, () => {
    const [x, y] = [pen.between(0, width), pen.between(0, height * 0.72)]
    const colour = pen.pick(['#ffcf86', '#ffb066', '#ff8a6a', '#ffe6b8', '#8fb4e8'])
    pen.circle(x, y, pen.between(4, 13), colour, { opacity: pen.between(0.12, 0.5) })
  })
  const edge = height * 0.8
  pen.withoutLight(() => {
    pen.rect(0, edge, width, height - edge, pen.linear(['#8a5238', '#4b2a24']))
    // Each line of the grain ends at the height where it began. The curve goes only half as far as
    // its control point, so a line bows by 2.5 at most.
    pen.times(9, () =>
      pen.line(
        `M0 ${pen.between(edge, height)}q${width / 2} ${pen.between(-5, 5)} ${width} 0`,
        '#2c1618',
        0.8,
        {
          opacity: 0.5,
        },
      ),
    )
  })
}

/**
 * A village under glass on a turned foot of wood, with whoever `drawPeople` puts into the snow. It tells where somebody
 * needs more of it.
 */
export function drawSnowGlobe(scene: Scene, drawPeople: (ball: Ball) => Heap[]) {
  const { pen, width, height, words } = scene
  // In a picture of 400 by 300 the radius is 114 and the middle lies at 200, 132. The foot then
  // ends near 283, about 94% of the height, so a larger share for the ball or a lower middle soon
  // pushes the foot out of the picture.
  const ball = { x: width / 2, y: height * 0.44, size: Math.min(width, height) * 0.38 }
  const { x, y, size } = ball
  // Without a match `engraved` is the empty string, and drawFoot then leaves out plate and
  // letters. The pattern needs at least one character between the quotes.
  const [, engraved = ''] = /engraved "([^"]+)"/.exec(scene.text) ?? []
  // Two half circles, because an SVG arc that ends where it starts draws nothing.
  const outline = `M${x - size} ${y}a${size} ${size} 0 1 0 ${size * 2} 0a${size} ${size} 0 1 0 ${-size * 2} 0Z`
  // The first kind that matches wins, so confetti goes before petals when the words name both;
  // with neither it is snow.
  const flakes = FLAKES.find(({ words: kind }) => kind.test(words)) ?? SNOW
  pen.place({ clip: outline }, () => {
    drawVillage(pen, ball)
    pen.blur(size * 0.006, () => pen.times(70, () => drawFlake(pen, ball, flakes, 0.022)))
    // The people have to be drawn before the drift, which hides their lower parts. Their heaps
    // wait until after the drift, since they lie on top of it.
    const heaps = drawPeople(ball)
    drawDrift(pen, ball)
    for (const heap of heaps) drawHeap(pen, ball, heap)
    // In front of everybody, but beside their faces.
    pen.times(74, () => drawFlake(pen, ball, flakes, 0.02, 0.6))
    // A few large, blurred flakes close to the glass. The 0.74 keeps them outside 86% of the
    // radius, away from the middle.
    pen.blur(size * 0.01, () => pen.times(9, () => drawFlake(pen, ball, flakes, 0.045, 0.74)))
  })
  // Outside the clip, because half the width of the bright rim lies beyond the outline and would
  // be cut off.
  drawGlass(pen, ball)
  drawFoot(pen, ball, engraved)
}

/** High between two heads, so that it touches neither; all in parts of the ball. */
const MOON = { x: 0.06, y: -0.8, size: 0.07 }

/**
 * `words` is tested against the words of the scene; `shape` decides which form drawFlake gives to
 * a flake.
 */
type Flakes = { words: RegExp; colours: Colour[]; shape: 'round' | 'petal' | 'paper' }

const SNOW: Flakes = { words: /snow/, colours: ['#ffffff'], shape: 'round' }
const FLAKES: Flakes[] = [
  { words: /confetti/, colours: ['#ff5d5d', '#ffd166', '#4fc9b4', '#b28dff', '#ff9fd0'], shape: 'paper' },
  { words: /petals/, colours: ['#ffc4d3', '#f98fb0', '#ffe3ea'], shape: 'petal' },
]

/**
 * `most` is the largest half width of a flake in parts of the ball. `from` is where the ring for
 * flakes begins, as a share of the area and not of the radius: 0.6 means from 0.77 of the radius
 * outwards.
 */
function drawFlake(pen: Pen, { x, y, size }: Ball, { colours, shape }: Flakes, most: number, from = 0) {
  // The square root spreads flakes evenly over the area; without it they would crowd around the
  // middle. The limit of 0.98 puts the farthest at 0.99 of the radius.
  const [angle, far] = [pen.between(0, Math.PI * 2), size * Math.sqrt(pen.between(from, 0.98))]
  const place = { x: x + Math.cos(angle) * far, y: y + Math.sin(angle) * far, turn: pen.between(0, 180) }
  // Sizes run from 30% of `most` up to all of it. A flake that fails the test for the moon below
  // is dropped and not replaced, so the counts given to `pen.times` are upper limits.
  const [half, colour] = [size * pen.between(most * 0.3, most), pen.pick(colours)]
  const look = { opacity: pen.between(0.7, 1) }
  // One that lies on the edge of the moon would be a dent in it.
  if (Math.hypot(place.x - x - size * MOON.x, place.y - y - size * MOON.y) < size * MOON.size + half) return
  // The origin moves to the flake, so the shapes are drawn around 0, 0 and turn about their own
  // middle.
  pen.place(place, () => {
    if (shape === 'paper') pen.rect(-half, -half * 0.55, half * 2, half * 1.1, colour, look)
    else if (shape === 'petal') pen.ellipse(0, 0, half * 1.3, half * 0.72, colour, look)
    else pen.circle(0, 0, half * 0.8, colour, look)
  })
}

/** Small models of houses, out of focus, with light in all the windows. */
function drawVillage(pen: Pen, { x, y, size }: Ball) {
  const [left, wide] = [x - size, size * 2]
  pen.withoutLight(() =>
    pen.rect(left, y - size, wide, wide, pen.linear(['#152350', '#2f4f8f', '#7b8fc0', '#f0bf9c', '#f6d9b8'])),
  )
  // Taken from the same constants that drawFlake uses to keep clear of the moon, so both move
  // together.
  const moon = { x: x + size * MOON.x, y: y + size * MOON.y }
  pen.glow(moon.x, moon.y, size * 0.3, '#fff3d0', 0.5)
  pen.circle(moon.x, moon.y, size * MOON.size, '#fff6dc')
  // `entries()` gives the index first: row 0 has haze 0.5 and is the far one, row 1 has 0.16 and
  // is painted over it, lower down and less blurred.
  for (const [row, haze] of [0.5, 0.16].entries())
    pen.blur(size * (0.016 - row * 0.005), () => {
      const ground = y + size * (0.2 + row * 0.16)
      pen.ellipse(x, ground + size * 0.6, size * 1.2, size * 0.66, mix('#dfe8f6', '#8fa3cf', haze))
      // Steps are 0.27 of the radius in the far row and 0.33 in the near one. A house takes up to
      // 0.25 and shifts by up to 0.05, so far houses may just overlap while near ones keep a gap.
      for (let at = -1; at < 1; at += 0.27 + row * 0.06) {
        const [house, tall] = [size * pen.between(0.19, 0.25), size * pen.between(0.2, 0.36)]
        const spot = x + (at + pen.between(0, 0.05)) * size
        // About three in ten places get a tree. A fir is placed by its middle and a cottage by its
        // left edge, hence the half width added here.
        if (pen.random() < 0.3) drawFir(pen, spot + house / 2, ground + size * 0.04, tall * 1.5, haze)
        else drawCottage(pen, { x: spot, ground, wide: house, tall, haze })
      }
    })
}

/**
 * `x` is the left edge and `tall` the wall without the roof; `haze` is the share of the pale blue
 * mixed into the colours, from 0 to 1.
 */
type Cottage = { x: number; ground: number; wide: number; tall: number; haze: number }

function drawCottage(pen: Pen, { x, ground, wide, tall, haze }: Cottage) {
  const wall = mix(pen.pick(['#c9694f', '#d99a5b', '#8a6aa0', '#5f8f96', '#c98a8a']), '#8fa3cf', haze)
  // The roof rises above the walls by 0.62 of the width: with ground 100, wide 20 and tall 30 the
  // walls end at 70 and the ridge is at 57.6.
  const [top, peak] = [ground - tall, wide * 0.62]
  pen.withoutLight(() => {
    pen.path(
      `M${x} ${ground + 6}V${top}L${x + wide / 2} ${top - peak}L${x + wide} ${top}V${ground + 6}Z`,
      pen.linear([lighten(wall, 0.1), darken(wall, 0.22)], 1, 0.3),
    )
    const snow = `M${x - wide * 0.1} ${top + wide * 0.08}L${x + wide / 2} ${top - peak - wide * 0.06}L${x + wide * 1.1} ${top + wide * 0.08}`
    pen.line(snow, mix('#ffffff', '#a9b9dd', haze), wide * 0.16)
    // Two windows side by side in the wall and one in the gable; its negative share of the height
    // puts it above the top of the wall.
    for (const [across, down] of [
      [0.2, 0.16],
      [0.6, 0.16],
      [0.4, -0.3],
    ]) {
      const [left, y, pane] = [x + wide * across, top + tall * down, wide * 0.2]
      pen.glow(left + pane / 2, y + pane / 2, wide * 0.42, '#ffc766', 0.6)
      pen.rect(left, y, pane, pane * 1.25, '#ffe6a0', { rx: 0.8 })
    }
  })
}

function drawFir(pen: Pen, x: number, ground: number, tall: number, haze: number) {
  const green = mix('#2f5f52', '#8fa3cf', haze)
  // Start and end of each tier in parts of the height, then its half width. They overlap, and the
  // upper ones cover the lower: a fir of 100 on ground 200 has tiers from 200 to 150, 174 to 126
  // and 150 to 100.
  for (const [from, to, wide] of [
    [0, 0.5, 0.3],
    [0.26, 0.74, 0.24],
    [0.5, 1, 0.17],
  ]) {
    const [low, high, half] = [ground - tall * from, ground - tall * to, tall * wide]
    pen.path(`M${x - half} ${low}L${x} ${high}L${x + half} ${low}Z`, green)
    // Halfway up, a triangle is half as wide, so the corners of this snow lie exactly on the sides
    // of the tier.
    pen.path(
      `M${x - half * 0.5} ${(low + high) / 2}L${x} ${high}L${x + half * 0.5} ${(low + high) / 2}Z`,
      '#eef4ff',
      {
        opacity: 0.85,
      },
    )
  }
}

/** Everybody stands in it up to the chest. */
function drawDrift(pen: Pen, { x, y, size }: Ball) {
  const top = y + size * 0.66
  const at = (across: number, down: number) => `${x + size * across} ${top + size * down}`
  const edge = `M${at(-1, 0.02)}C${at(-0.7, -0.1)} ${at(-0.45, 0.09)} ${at(-0.1, 0.05)}S${at(0.6, -0.08)} ${at(1, 0.03)}`
  pen.withoutLight(() => {
    // The shadow goes first, so the drift covers its lower half and leaves a soft line above the
    // snow.
    pen.blur(size * 0.012, () => pen.line(edge, '#2a3a6a', size * 0.05, { opacity: 0.4 }))
    // Continues the same edge down to the bottom of the ball; the corners outside the circle are
    // cut by the clip in drawSnowGlobe.
    pen.path(`${edge}V${y + size}H${x - size}Z`, pen.linear(['#ffffff', '#d5e2f6', '#8ea6d2']))
  })
}

/** Soft snow that goes over into the drift below it. */
function drawHeap(pen: Pen, ball: Ball, { x, y, wide }: Heap) {
  // Lies at 0.8, below the surface of the drift at about 0.66, so a heap ends inside the drift. A
  // heap's `y` must be above this line, or the mound turns upside down.
  const foot = ball.y + ball.size * 0.8
  const path = `M${x - wide} ${foot}C${x - wide * 0.62} ${foot} ${x - wide * 0.6} ${y} ${x} ${y}S${x + wide * 0.62} ${foot} ${x + wide} ${foot}Z`
  // Colour and opacity. The last stop is clear, so the heap has no visible lower edge.
  const snow: [Colour, number][] = [
    ['#ffffff', 1],
    ['#f1f6fd', 1],
    ['#e6eefa', 0],
  ]
  pen.withoutLight(() => {
    pen.blur(ball.size * 0.014, () => pen.path(path, '#2a3a6a', { opacity: 0.3 }))
    pen.blur(ball.size * 0.003, () => pen.path(path, pen.linear(snow)))
  })
}

/** The glass is dark where one looks along it, and shows a window of the room. */
function drawGlass(pen: Pen, { x, y, size }: Ball) {
  // Angles are in radians and `y` grows downwards, so 3.5 to 4.2 is the upper left and 0.6 to 1.0
  // the lower right.
  const at = (angle: number, far: number) =>
    `${x + Math.cos(angle) * size * far} ${y + Math.sin(angle) * size * far}`
  pen.withoutLight(() => {
    // Stops 0 to 14 are clear; after that the darkness grows with the square, from 0.02 at step 15
    // over 0.18 at 17 to 0.72 at 20. The people in the middle stay untinted.
    const rim = Array.from({ length: 21 }, (_, step): [Colour, number] => [
      '#0d1738',
      step < 15 ? 0 : ((step - 14) / 6) ** 2 * 0.72,
    ])
    pen.circle(x, y, size, pen.radial(rim))
    pen.blur(size * 0.01, () => {
      const pane = (from: number, to: number, near: number, far: number) =>
        pen.path(
          `M${at(from, near)}L${at(from, far)}A${size * far} ${size * far} 0 0 1 ${at(to, far)}L${at(to, near)}A${size * near} ${size * near} 0 0 0 ${at(from, near)}Z`,
          pen.linear([['#ffffff', 0.42] as [Colour, number], ['#ffffff', 0.05] as [Colour, number]], 0.6, 1),
        )
      // The gap of 0.04 between the two panes reads as the bar of a window.
      pane(3.5, 3.82, 0.74, 0.9)
      pane(3.86, 4.2, 0.74, 0.9)
      pen.line(
        `M${at(0.6, 0.95)}A${size * 0.95} ${size * 0.95} 0 0 1 ${at(1.0, 0.95)}`,
        '#ffc98a',
        size * 0.028,
        {
          opacity: 0.5,
        },
      )
    })
    pen.circle(x, y, size, 'none', { stroke: '#e9f3ff', 'stroke-width': size * 0.012, opacity: 0.75 })
  })
}

/** Turned on a lathe, with a ring of brass; the plate is there if something stands on it. */
function drawFoot(pen: Pen, { x, y, size }: Ball, engraved: string) {
  const wood = pen.linear(['#2a1410', WOOD, '#a8694a', WOOD, '#20100e'], 1, 0)
  const brass = pen.linear(['#6a4518', '#d9a441', '#fff0bd', '#c28a2f', '#5a3a14'], 1, 0)
  const foot = y + size * 1.3
  // Upper and lower edge sag alike, so stacked tiers fit together. The ranges below also overlap a
  // little, which leaves no slit between wood and brass.
  const tier = (top: number, bottom: number, half: number, fill: string) => {
    const [from, to, wide] = [y + size * top, y + size * bottom, size * half]
    pen.path(
      `M${x - wide} ${from}V${to}Q${x} ${to + size * 0.07} ${x + wide} ${to}V${from}Q${x} ${from + size * 0.07} ${x - wide} ${from}Z`,
      fill,
    )
  }
  pen.shadow(x, foot + size * 0.02, size * 1.25, 0.75)
  pen.withoutLight(() => {
    tier(0.86, 0.93, 0.66, wood)
    tier(0.92, 0.965, 0.71, brass)
    tier(0.96, 1.2, 0.75, wood)
    tier(1.19, 1.29, 0.86, wood)
    // Leaves only this callback, so the same question is asked again before the lettering.
    if (!engraved) return
    pen.rect(x - size * 0.54, y + size * 0.99, size * 1.08, size * 0.19, brass, {
      rx: 3,
      stroke: '#4a2f12',
      'stroke-width': 0.8,
    })
  })
  if (!engraved) return
  // The letters may take 0.86 of the radius on a plate 1.08 wide, which leaves a margin at both
  // ends.
  const lettering = { x, y: y + size * 1.122, size: size * 0.112, most: size * 0.86 }
  writeText(pen, engraved, '#4a2c0c', { ...lettering, typeface: 'yeseva-one' })
}
