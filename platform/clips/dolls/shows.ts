/*
 * Stages plays for paper dolls: each entry in the table pairs a still backdrop with a function
 * that draws what moves at a given time. Most plays work out a pose for that time and hand the
 * dolls to one shared helper, which finds a place and a size for everybody before the doll itself
 * is drawn. Nothing is remembered here between two calls; positions follow from the time and the
 * size of the scene. What is drawn later covers what was drawn earlier, so the order of calls
 * decides what stands in front.
 */
import { type Colour, darken } from '../../pictures/kit/colours'
import type { Pen } from '../../pictures/kit/Pen'
import type { Scene } from '../../pictures/kit/Scene'
import { writeText } from '../../pictures/letters/writeText'
import { drawKitchen } from '../../pictures/places/homes'
import { drawCloud, drawMeadow, drawSky, drawStars } from '../../pictures/places/landscapes'
import { drawStreet } from '../../pictures/places/towns'
import type { Point } from '../../sight/Seen'
import { flow, sway, TURN } from '../motion'
import { FLOAT, FLY, FORECAST, POLKA, STREET, strideOf, walk } from './dances'
import { type Doll, drawDoll, heightOf, PAPER } from './drawDoll'
import { playPoses } from './Pose'

/**
 * The ground gets neither the time nor the dolls, so whatever moves or has to lie before the dolls
 * belongs in `play`.
 */
type Show = {
  /** What stays the same all the time. */
  ground: (scene: Scene) => void
  play: (scene: Scene, time: number, dolls: Doll[]) => void
  /** It looks like a film that somebody has found in the attic. */
  isOld?: boolean
}

/** How much of the height dolls take at most, and where the middle of their row is. */
type Room = { tall?: number; middle?: number }

/** Where everybody stands, and how large, so that all of them fit. */
function lineUp(
  { pen, width, height }: Scene,
  dolls: Doll[],
  draw: (doll: Doll, at: (x: number, y: number) => Point, index: number) => void,
  { tall = 0.84, middle = 0.5 }: Room = {},
) {
  const room = width / dolls.length
  const isCrowd = dolls.length > 2
  // The strictest of three limits wins: a fixed largest size, the height of the tallest doll, and
  // the share of the width. The last comes to 2.3 or 2.65 divided by the number of dolls: one doll
  // is held by 1.32, two get 1.15 at most, three about 0.88 and four about 0.66. A crowd may be
  // larger for its share because its dolls overlap.
  const scale = Math.min(
    1.32,
    (height * tall) / Math.max(...dolls.map(heightOf)),
    (room / width) * (isCrowd ? 2.65 : 2.3),
  )
  const standing = dolls.map((doll, index) => {
    // In a crowd every second one stands behind the others, between their heads.
    const behind = isCrowd && index % 2 ? 1 : 0
    // Counts from the middle of the row, so that it stays centred for odd and even numbers. With a
    // width of 400 and two dolls, room is 200 and they stand 88 to either side, at 112 and 288.
    const x = width * middle + room * (index - (dolls.length - 1) / 2) * 0.88
    return {
      doll,
      index,
      behind,
      x,
      foot: height * (0.935 - behind * 0.115),
      size: scale * (1 - behind * 0.08),
    }
  })
  // Those behind come first, so that the front row covers them. `index` still tells the place in
  // the row after sorting, and flyKites shares out its kites by it.
  for (const { doll, index, x, foot, size } of standing.toSorted((a, b) => b.behind - a.behind)) {
    // Turns a point of the scene into one of the doll's own drawing, undoing the shift and scale
    // of `pen.place` below. With x 112, foot 374 and size 1.1, the point 167, 44 becomes 50, -300.
    const at = (toX: number, toY: number): Point => [(toX - x) / size, (toY - foot) / size]
    pen.shadow(x, foot + height * 0.01, 62 * size, 0.4)
    pen.place({ x, y: foot, scale: size }, () => draw(doll, at, index))
  }
}

/**
 * flyKites spaces these for four: they hang at 0.13, 0.365, 0.6 and 0.835 of the width, and a
 * fifth would be beyond the right edge.
 */
const KITES: Colour[] = ['#ff5d73', '#ffd23f', '#2fb8a8', '#7b5fe0']

/** It shows before clouds as well as before the sky. */
const STRING = '#4d6785'

/** A kite with its tail, which follows the wind. */
function drawKite(pen: Pen, colour: Colour, time: number, index: number) {
  // The 1.5 is the middle of four indexes, so the kites fan out from -13.5 to 13.5 degrees before
  // the wind turns them.
  pen.place({ turn: sway(time, 2, index / 3) * 12 + (index - 1.5) * 9 }, () => {
    let tail = 'M0 28'
    // Each knot swings wider than the one above and at a shifted moment, which makes a wave run
    // along the tail.
    for (let knot = 1; knot < 5; knot++)
      tail += `L${sway(time, 2, index / 4 - knot * 0.13) * knot * 1.6} ${28 + knot * 7}`
    pen.line(tail, STRING, 1.3)
    // The same outline with a thick stroke goes below the coloured one, which leaves a rim of
    // paper 2 units wide.
    pen.path('M0 -26L19 0L0 29L-19 0Z', PAPER, {
      stroke: PAPER,
      'stroke-width': 4,
      'stroke-linejoin': 'round',
    })
    pen.path('M0 -26L19 0L0 29L-19 0Z', colour)
    pen.path('M0 -26L19 0L0 0ZM0 29L-19 0L0 0Z', darken(colour, 0.16))
  })
}

/** What is worn where there is no air. */
const suitUp = (doll: Doll): Doll => ({
  ...doll,
  shirt: undefined,
  sleeves: undefined,
  isAstronaut: true,
  skin: '#c3cad6',
  cloth: '#f1f3f7',
  trousers: '#e3e7ee',
  shoes: '#7f8796',
})

/** What paper dolls play, with the heads of those in a photo. */
export const SHOWS: Partial<Record<string, Show>> = {
  polka: {
    ground: scene => {
      // The kitchen is squeezed into 0.86 of the height, and the tiles, which begin at 0.8, then
      // cover its lower end.
      drawKitchen({ ...scene, height: scene.height * 0.86 })
      drawTiles(scene)
    },
    play: (scene, time, dolls) =>
      lineUp(scene, dolls, doll => drawDoll(scene.pen, doll, playPoses(POLKA, time))),
  },
  dancer: {
    ground: drawStreet,
    play: (scene, time, dolls) =>
      lineUp(scene, dolls, doll => drawDoll(scene.pen, doll, playPoses(STREET, time))),
  },
  kites: {
    ground: scene => {
      drawSky(scene, scene.width * 0.7)
      drawMeadow({ ...scene, words: '' })
    },
    play: flyKites,
  },
  moon: {
    isOld: true,
    ground: ({ pen, width, height }) => {
      const ground = height * 0.74
      pen.cover(pen.linear(['#05060f', '#161d44']))
      drawStars(pen, width, height * 0.7, 120)
      pen.circle(
        width * 0.82,
        height * 0.13,
        32,
        pen.radial(['#d8f0ff', '#4f9fe0', '#123a7a'], 0.3, 0.3, 0.85),
      )
      pen.ridge(pen.wave(8), ground, pen.linear(['#d9d6cf', '#8a8792']))
      // The spots start 20 below the horizon, to lie on the ground and not in the sky.
      pen.times(8, () => {
        const [x, y] = [pen.between(0, width), pen.between(ground + 20, height)]
        pen.ellipse(x, y, pen.between(8, 24), 5, '#6f6c78', { opacity: 0.45 })
      })
    },
    play: (scene, time, dolls) => {
      // The picnic comes before the dolls, so they float in front of it.
      drawPicnic(scene, time)
      const pose = playPoses(FLOAT, time)
      lineUp(scene, dolls, doll => drawDoll(scene.pen, suitUp(doll), pose), { tall: 0.7 })
    },
  },
  forecast: { ground: drawLand, play: tellWeather },
  puppet: {
    ground: ({ pen, width, height }) => {
      pen.cover(pen.linear(['#3f5fa8', '#f2a38c', '#ffd9a0']))
      pen.circle(width * 0.74, height * 0.2, 30, '#fff2c9')
    },
    play: walkPuppet,
  },
}

function drawTiles({ pen, width, height }: Scene) {
  const floor = height * 0.8
  pen.rect(0, floor, width, height - floor, '#f3e3c4')
  pen.withoutLight(() => {
    for (let row = 0; row < 4; row++)
      for (let column = -6; column < 6; column++) {
        // The near edge of a row has the same size as the far edge of the next, so the tiles meet.
        // The rows grow towards the viewer: their edges lie 0, 18, 40, 66 and 96 below the start
        // of the floor.
        const [near, far] = [1 + (row + 1) * 0.16, 1 + row * 0.16]
        const [top, bottom] = [floor + row * 16 + row * row * 2, floor + (row + 1) * 16 + (row + 1) ** 2 * 2]
        const at = (place: number, size: number) => width / 2 + place * 34 * size
        // Columns below zero give -1 here, which counts as true just like 1, so the pattern goes
        // on across the middle.
        if ((row + column) % 2)
          pen.path(
            `M${at(column, far)} ${top}H${at(column + 1, far)}L${at(column + 1, near)} ${bottom}H${at(column, near)}Z`,
            '#c9674a',
          )
      }
  })
}

function flyKites(scene: Scene, time: number, dolls: Doll[]) {
  const { pen, width, height } = scene
  pen.times(3, index =>
    drawCloud(
      pen,
      flow(index * 150, time, width + 180) - 90,
      height * (0.1 + index * 0.13),
      0.5,
      '#ffffff',
      '#cfe4f2',
    ),
  )
  // Worked out in the scene's measures before the dolls, because the strings have to end exactly
  // where the kites are drawn later.
  const kites = KITES.map((colour, index) => ({
    colour,
    x: width * (0.13 + index * 0.235) + sway(time, 1, index / 4) * 14,
    // Nobody has a tail before their face.
    y: height * (index % 3 ? 0.115 : 0.21) + sway(time, 2, index / 4) * 7,
  }))
  const pose = playPoses(FLY, time)
  lineUp(
    scene,
    dolls,
    (doll, at, index) => {
      // Neighbouring kites go to the same doll, from left to right: one doll gets all four, two
      // get two each, three get two, one and one. Beyond four dolls, some would hold none.
      const own = kites
        .filter((_, kite) => Math.floor((kite * dolls.length) / KITES.length) === index)
        .map(({ x, y }) => at(x, y))
      // The first hand takes the odd one, so a doll with a single kite has nothing in the second.
      const half = Math.ceil(own.length / 2)
      drawDoll(pen, doll, pose, {
        shoulders: [],
        hands: [own.slice(0, half), own.slice(half)],
        colour: STRING,
        areHeld: true,
      })
    },
    { tall: 0.6 },
  )
  for (const [index, { colour, x, y }] of kites.entries())
    pen.place({ x, y, scale: 1.1 }, () => drawKite(pen, colour, time, index))
}

function tellWeather(scene: Scene, time: number, dolls: Doll[]) {
  const { pen, width, height } = scene
  drawMap(scene, time)
  const isAlone = dolls.length === 1
  // A single doll moves left, away from the cards at 0.82 of the width. `lineUp` wants a share of
  // the width, so `middle` is divided again below.
  const [middle, top] = [width * (isAlone ? 0.34 : 0.5), height * 0.17]
  // The very large cloud comes out of its map.
  const rain = Math.min(1, Math.max(0, sway(time, 1, -0.5) * 2.4))
  if (rain)
    pen.times(44, index => {
      const [aside, start] = [pen.between(-92, 92), pen.between(0, height * 0.74)]
      const fallen = flow(start, time * (5 + (index % 3)), height * 0.74)
      pen.line(`M${middle + aside - fallen * 0.06} ${top + fallen}l-1.4 12`, '#d5eaff', 1.8, {
        opacity: rain * 0.8,
      })
    })
  lineUp(scene, dolls, doll => drawDoll(pen, doll, playPoses(FORECAST, time)), {
    tall: 0.7,
    middle: middle / width,
  })
  // The cloud slides down from above the scene: its edge is 0.23 of the height above the top when
  // rain is near 0, and reaches `top` at 1. Drawn last, it covers drops and heads.
  if (rain) drawWeather(pen, middle, top - height * 0.4 * (1 - rain), 1)
}

const PUFFS = [
  [-74, -24, 24],
  [-46, -32, 32],
  [-8, -44, 40],
  [34, -34, 34],
  [68, -26, 26],
]

/** A cloud of one piece, light above and full of rain below; its lower edge is at `y`. */
function drawWeather(pen: Pen, x: number, y: number, size: number) {
  // Puffs and bar make one outline that a single gradient fills, so no seams show. That gradient
  // spans -104 to 104 and -90 to 4, and larger puffs would need a larger one: the highest now
  // reaches -84.
  pen.place({ x, y, scale: size }, () =>
    pen.withoutLight(() =>
      pen.inside(
        () => {
          for (const [aside, up, radius] of PUFFS) pen.circle(aside, up, radius, '#ffffff')
          pen.rect(-100, -30, 200, 32, '#ffffff', { rx: 16 })
        },
        () => pen.rect(-104, -90, 208, 94, pen.linear(['#eef3f9', '#d3dde9', '#8ba0bb'])),
      ),
    ),
  )
}

function walkPuppet(scene: Scene, time: number, dolls: Doll[]) {
  const { pen, width, height } = scene
  const floor = height * 0.83
  const pose = walk(time)
  // The scenery is a roll of paper that moves while the puppet walks.
  for (const [index, colour] of ['#8f8fc4', '#6f9a8c', '#4f7f5c'].entries()) {
    // Nearer hills are lower and move two and three times as far as the farthest, which gives
    // depth.
    const [tall, way] = [floor - 96 + index * 34, strideOf(time) * (index + 1)]
    // Both waves shift by the same distance, since the shorter one has its place and its way times
    // three; so a hill keeps its shape while it moves.
    let d = `M0 ${floor}`
    for (let x = 0; x <= width; x += 5)
      d += `L${x} ${tall - 16 * Math.sin(((x / width) * 1 + way) * TURN) - 9 * Math.sin(((x / width) * 3 + way * 3) * TURN)}`
    pen.path(`${d}L${width} ${floor}Z`, colour)
    if (index)
      pen.times(5, tree => {
        const x = flow(tree * (width / 5) * 1.4 + index * 40, -way, width * 1.4) - width * 0.2
        pen.rect(x - 2, floor - 40 + index * 8, 4, 40, '#6a4a3a')
        pen.circle(x, floor - 48 + index * 8, 11 + (tree % 3) * 4, index > 1 ? '#3f6f4c' : '#5f8a6c')
      })
  }
  // Covers the feet of the hills and the trunks, which reach 8 or 16 below the floor's edge.
  pen.rect(0, floor, width, height, pen.linear(['#c98a58', '#8a5236']))
  pen.times(6, row => pen.line(`M0 ${floor + 4 + row * row * 2.6}H${width}`, '#6a3a26', 1, { opacity: 0.35 }))
  lineUp(scene, dolls, doll => {
    // Strings rise straight from the doll in its own units, so they shrink with it; three heights
    // are enough to leave the scene at any size above about 0.32.
    const up = (x: number): Point[] => [[x, -height * 3]]
    drawDoll(pen, doll, pose, { shoulders: [up(-24), up(24)], hands: [up(-60), up(60)] })
  })
  // Curtains stand still, but hang before the dolls and so cannot be part of the ground.
  drawCurtains(scene)
}

function drawLand({ pen, width, height }: Scene) {
  pen.cover(pen.linear(['#2f6fa8', '#5fa8d4']))
  pen.path(
    `M-10 ${height * 0.3}Q${width * 0.2} ${height * 0.2} ${width * 0.34} ${height * 0.3}T${width * 0.62} ${height * 0.36}Q${width * 0.74} ${height * 0.5} ${width * 0.6} ${height * 0.62}T${width * 0.5} ${height * 0.9}H-10Z`,
    '#86b873',
  )
  // Begins at 0.87 of the height to cover the lower end of the land, which reaches 0.9.
  pen.rect(0, height * 0.87, width, height, pen.linear(['#33486a', '#22304c']))
}

/** Lines of wind, and what comes: a cloud, another cloud, and a small sun. */
function drawMap({ pen, width, height }: Scene, time: number) {
  for (let line = 0; line < 6; line++) {
    const y = height * (0.02 + line * 0.15) + sway(time, 1, line / 6) * 4
    pen.line(
      `M-10 ${y + 40}C${width * 0.3} ${y - 30} ${width * 0.6} ${y + 80} ${width + 10} ${y}`,
      '#ffffff',
      1.2,
      {
        opacity: 0.4,
      },
    )
  }
  for (const [index, degrees] of ['7°', '6°', '11°'].entries()) {
    const [x, y] = [width * 0.82, height * (0.15 + index * 0.235)]
    pen.withoutLight(() => pen.rect(x - 41, y - 40, 82, 80, '#fffaf0', { rx: 12, opacity: 0.92 }))
    if (index > 1) pen.circle(x, y - 10, 13 + sway(time, 4) * 1.2, '#ffc62e')
    else drawWeather(pen, x + sway(time, 2, index / 2) * 2, y + 2, 0.31 + index * 0.03)
    writeText(pen, degrees, '#33486a', { x, y: y + 31, size: 22, weight: 600 })
  }
}

/** A blanket, a flask, and a sandwich that nobody holds. */
function drawPicnic({ pen, width, height }: Scene, time: number) {
  const [x, y] = [width * 0.5, height * 0.9]
  const blanket = `M${x - 96} ${y - 14}H${x + 96}L${x + 128} ${y + 30}H${x - 128}Z`
  pen.path(blanket, '#fbf3e4')
  // Stripes and bands run past the cloth and are cut to its shape; being translucent, they darken
  // where they cross.
  pen.place({ clip: blanket }, () => {
    for (let stripe = -6; stripe < 7; stripe += 2)
      pen.path(`M${x + stripe * 15} ${y - 14}h15l5 44h-20Z`, '#d9382f', { opacity: 0.8 })
    for (const row of [-8, 8]) pen.rect(0, y + row, width, 8, '#d9382f', { opacity: 0.5 })
  })
  pen.rect(width * 0.84, y - 44, 17, 44, '#2f7fa8', { rx: 4 })
  pen.rect(width * 0.84 + 2, y - 54, 13, 12, '#f1e7d6', { rx: 3 })
  // Rises gently from 0.62 of the height to 0.38 and sinks back, starting at the lowest point.
  const drift = height * 0.62 - (0.5 - 0.5 * Math.cos(time * TURN)) * height * 0.24
  pen.place({ x: width * 0.13, y: drift, turn: time * 360 * 0.5 - 20, scale: 1.1 }, () => {
    pen.path('M-17 9L0 -14L17 9Z', '#f3d9a6')
    pen.path('M-19 10H19V14H-19Z', '#5fa85a')
    pen.path('M-18 14H18V18H-18Z', '#d9382f')
    pen.path('M-17 18H17V24H-17Z', '#e3bd7f')
  })
}

function drawCurtains({ pen, width, height }: Scene) {
  for (const side of [0, 1]) {
    // Mirrors the left curtain for the right side, so both share one set of numbers.
    const at = (x: number) => (side ? width - x : x)
    pen.path(`M${at(0)} 0H${at(44)}Q${at(16)} ${height * 0.5} ${at(30)} ${height}H${at(0)}Z`, '#b3282f')
    for (const fold of [10, 22, 33])
      pen.line(`M${at(fold)} 0Q${at(fold * 0.4)} ${height * 0.5} ${at(fold * 0.7)} ${height}`, '#7a1420', 3, {
        opacity: 0.4,
      })
  }
  let hem = `M0 0H${width}V22`
  // Six bows from right to left, each hanging 13 deep, as a curve goes half as far as its control
  // point.
  for (let x = width; x > 0; x -= width / 6) hem += `q${-width / 12} 26 ${-width / 6} 0`
  pen.path(`${hem}Z`, '#c9383f')
  // Only the bows get the trim: the text before `V22` is dropped and that command becomes a
  // starting point. Whoever changes the 22 must change it in all of these strings.
  pen.line(`${hem.slice(hem.indexOf('V22')).replace('V22', `M${width} 22`)}`, '#ffd07a', 2.4)
}
