/*
 * Paints outdoor scenery from the colours in a scene's light. The shore, the dunes and the forest
 * are full views with their own sky, while hills, peaks, water and meadow are laid over what is
 * already there. Depth is mostly a number from 0 far away to 1 close by, which blends colours and
 * scales sizes, and layers are painted in that order. The sun's x is handed from the sky to the
 * water so that its light falls below it.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'

/**
 * Returns the x of the sun for whoever draws its reflection. A random place is drawn only when the
 * caller gives none.
 */
export function drawSky({ pen, width, height, light }: Scene, sunX = pen.between(0.3, 0.7) * width): number {
  pen.cover(pen.linear(light.sky))
  if (light.isNight) drawStars(pen, width, height * 0.6, 90)
  const sunY = height * light.height
  const size = pen.between(20, 32)
  pen.glow(sunX, sunY, 150, light.sun, 0.55)
  pen.circle(sunX, sunY, size, pen.linear([light.sun, mix(light.sun, light.sky.at(-1) ?? light.sun, 0.2)]))
  return sunX
}

export function drawStars(pen: Pen, width: number, height: number, count: number) {
  pen.times(count, () => {
    // The power pulls stars upwards: 0.5 becomes 0.41 of the height.
    const y = pen.random() ** 1.3 * height
    // Cubing makes small stars common: 0.5 gives a radius of 0.54, while the upper limit is 1.85.
    pen.circle(pen.between(0, width), y, pen.random() ** 3 * 1.5 + 0.35, '#fffbea', {
      opacity: pen.between(0.35, 1),
    })
  })
}

/** Flat bands of cloud, thin at the ends. */
export function drawStreaks({ pen, width, height, light }: Scene, count = 6) {
  pen.times(count, () => {
    const length = pen.between(60, 190)
    const [x, y] = [pen.between(-40, width - 20), pen.between(height * 0.08, height * 0.42)]
    const fill = pen.linear(
      [
        [light.sun, 0],
        [light.sun, 0.55],
        [light.sun, 0],
      ],
      1,
      0,
    )
    pen.ellipse(x + length / 2, y, length / 2, pen.between(1.5, 5), fill)
  })
}

export function drawCloud(pen: Pen, x: number, y: number, size: number, colour: Colour, shade: Colour) {
  // share runs from 0 to 1 along the cloud, and rise from 0 at the ends to 1 in the middle, where
  // a puff has a radius of 46 at size 1 instead of 14.
  const puffs = Array.from({ length: 13 }, (_, index) => {
    const share = index / 12
    const rise = Math.sin(share * Math.PI)
    return {
      x: x + (share - 0.5) * 190 * size,
      y: y - rise * 74 * size * pen.between(0.3, 1),
      radius: (14 + rise * 32) * size,
    }
  })
  // All shades go down before the first puff; in a single loop, a shade would darken the puff
  // beside it.
  for (const puff of puffs) pen.circle(puff.x + 4 * size, puff.y + 9 * size, puff.radius, shade)
  for (const puff of puffs) pen.circle(puff.x, puff.y, puff.radius, colour)
  pen.rect(x - 108 * size, y - 11 * size, 216 * size, 24 * size, colour, { rx: 12 * size })
}

function drawTree(pen: Pen, x: number, y: number, size: number, colour: Colour, isRound: boolean) {
  if (!isRound) {
    pen.path(`M${x} ${y - size}L${x + size * 0.26} ${y}H${x - size * 0.26}Z`, colour)
    return
  }
  // The stem ends at half the height, hidden in a crown that starts at 0.28.
  pen.line(`M${x} ${y}V${y - size * 0.5}`, darken(colour, 0.3), size * 0.08)
  pen.ellipse(x, y - size * 0.66, size * 0.3, size * 0.38, colour)
}

type HillOptions = { from?: number; layers?: number; hasTrees?: boolean; isSteep?: boolean }

/** Layers of land, each darker and nearer than the one behind it. */
export function drawHills({ pen, width, height, light, words }: Scene, options: HillOptions = {}) {
  // layers must be at least 2, because near divides by layers - 1. With the defaults, the bases
  // lie at 0.5, 0.6125, 0.725, 0.8375 and 0.95 of the height.
  const { from = 0.5, layers = 5, hasTrees = true, isSteep = false } = options
  // Decided once, so that the hills carry one kind of tree.
  const isRound = pen.random() < 0.4
  const isSnowy = /snow|winter/.test(words)
  for (let layer = 0; layer < layers; layer++) {
    const near = layer / (layers - 1)
    const wave = pen.wave((isSteep ? 46 : 28) - 16 * near, (isSteep ? 1.5 : 1) + near * 0.6)
    const base = height * (from + (0.95 - from) * near)
    const land = mix(light.far, light.near, near ** 0.85)
    const colour = isSnowy ? mix(land, '#f4f8fc', 0.78 - near * 0.2) : land
    pen.ridge(wave, base, pen.linear([colour, mix(colour, light.far, 0.45 * (1 - near))], 0, 0.7))
    if (!hasTrees || near < 0.45) continue
    for (let x = pen.between(0, 14); x < width; x += pen.between(7, 42 - 18 * near)) {
      const size = pen.between(9, 20) * (0.3 + near * 1.2)
      // Uses the same wave as the ridge, plus 3, so that the foot sinks into the land instead of
      // floating above it.
      drawTree(pen, x, base + wave(x) + 3, size, mix(colour, light.near, 0.45), isRound)
    }
  }
}

/** Sharp mountains with a lit and a shaded side. */
export function drawPeaks({ pen, width, height, light }: Scene, base = height * 0.66, size = height * 0.42) {
  pen.times(5, index => {
    const x = width * (index / 4) + pen.between(-30, 30)
    // The middle peak has the full size, the others 0.45 to 0.8 of it.
    const top = size * (index === 2 ? 1 : pen.between(0.45, 0.8))
    const half = top * pen.between(0.65, 0.9)
    const colour = mix(light.far, light.near, 0.2 + index * 0.06)
    pen.path(`M${x - half} ${base}L${x} ${base - top}L${x + half} ${base}Z`, lighten(colour, 0.12))
    pen.path(
      `M${x} ${base - top}L${x + half} ${base}H${x + half * 0.1}L${x + half * 0.16} ${base - top * 0.5}Z`,
      darken(colour, 0.16),
    )
    const [w, h] = [half * 0.34, top * 0.34]
    // w and h are the same share of the flank, so (w, h) lies on the right slope. The sideways
    // parts add up to -1 and the downward ones to 1, which ends the zigzag on the left slope.
    // Change one part and the sums must be restored, or the snow leaves the mountain's outline.
    pen.path(
      `M${x} ${base - top}l${w} ${h}l${-w * 0.5} ${-h * 0.2}l${-w * 0.3} ${h * 0.3}l${-w * 0.4} ${-h * 0.35}l${-w * 0.35} ${h * 0.3}l${-w * 0.45} ${-h * 0.05}Z`,
      '#fdfaf4',
    )
  })
}

/** Water from the horizon down, with the light of the sun on it. */
export function drawWater({ pen, width, height, light }: Scene, horizon: number, sunX: number) {
  const low = light.sky.at(-1) ?? light.sun
  const top = mix(low, light.far, 0.45)
  pen.rect(
    0,
    horizon,
    width,
    height - horizon,
    pen.linear([top, mix(light.far, light.near, 0.35), mix(light.far, light.near, 0.8)]),
  )
  // depth favours the horizon: 0.5 becomes 0.38. The spread around sunX grows from 8.5 to 76.5 on
  // either side and the strokes lengthen too, so the light widens towards the viewer.
  pen.times(44, () => {
    const depth = pen.random() ** 1.4
    const y = horizon + 4 + depth * (height - horizon)
    const length = pen.between(8, 46) * (0.35 + depth * 1.7)
    const x = sunX - length / 2 + pen.between(-34, 34) * (0.25 + depth * 2)
    pen.rect(x, y, length, 1 + depth * 1.8, light.sun, { rx: 1.2, opacity: pen.between(0.22, 0.72) })
  })
  pen.times(22, () => {
    const depth = pen.random()
    const y = horizon + 6 + depth * (height - horizon)
    pen.rect(
      pen.between(-20, width),
      y,
      pen.between(20, 80) * (0.4 + depth),
      1.3,
      mix(light.near, light.far, 0.3),
      { rx: 1, opacity: 0.3 },
    )
  })
}

/** A sea or lake with land on the horizon. Returns the height of the horizon. */
export function drawShore(scene: Scene, at = 0.54): number {
  const { pen, height, light } = scene
  const horizon = height * at
  // The sky must come first, both because it covers everything and because the water needs its
  // sun.
  const sunX = drawSky(scene)
  drawStreaks(scene)
  pen.ridge(pen.wave(20), horizon - 34, mix(light.far, light.sky.at(-1) ?? light.far, 0.35), horizon)
  pen.ridge(pen.wave(12, 1.6), horizon - 12, mix(light.far, light.near, 0.35), horizon)
  drawWater(scene, horizon, sunX)
  return horizon
}

export function drawDunes(scene: Scene) {
  const { pen, width, height, light } = scene
  drawSky(scene)
  drawStreaks(scene, 4)
  // The second sky colour tints the sand; if there is none, the sand is mixed with itself and
  // stays as it is.
  const sand = mix('#eba65f', light.sky[1] ?? '#eba65f', 0.25)
  pen.times(5, index => {
    const near = index / 4
    const base = height * (0.46 + near * 0.44)
    const peak = pen.between(0.2, 0.8) * width
    const rise = pen.between(26, 54) * (0.7 + near * 0.5)
    const colour = mix(lighten(sand, 0.35 * (1 - near)), darken(sand, 0.35), near * 0.5)
    // Dune and shadow share this end of the path, so the steep side has the same edge in both.
    const foot = `${width + 10} ${base + 18}V${height}`
    pen.path(
      `M-10 ${base + 12}Q${peak * 0.6} ${base + 8} ${peak} ${base - rise}Q${peak + 40} ${base - 6} ${foot}H-10Z`,
      colour,
    )
    // The wind makes one side steep; it lies in shadow.
    const shade = `M${peak} ${base - rise}Q${peak + 40} ${base - 6} ${foot}H${peak - 60}Q${peak + 34} ${base + rise} ${peak} ${base - rise}Z`
    pen.path(
      shade,
      pen.linear(
        [
          [darken(colour, 0.42), 0.85],
          [darken(colour, 0.3), 0],
        ],
        0,
        1,
      ),
    )
    pen.times(5, ripple => {
      const y = base + 18 + ripple * 9
      pen.line(`M${peak - 130} ${y + 6}q50 -9 100 -2`, lighten(colour, 0.3), 0.9, { opacity: 0.5 })
    })
  })
}

export function drawForest(scene: Scene) {
  const { pen, width, height, light } = scene
  pen.cover(pen.linear(light.sky))
  pen.glow(width / 2, height * 0.4, height * 0.55, light.sun, 0.7)
  for (let row = 0; row < 4; row++) {
    const near = row / 3
    const colour = mix(light.far, light.near, near ** 1.2)
    // Gaps widen from about 15 to 32 at the back to about 37 to 78 in front.
    for (let x = pen.between(-12, 8); x < width + 20; x += pen.between(22, 46) * (0.7 + near)) {
      // The middle stays open for whoever stands there.
      if (near > 0.5 && Math.abs(x - width / 2) < 74 + near * 20) continue
      const trunk = (3 + near * 13) * pen.between(0.7, 1.25)
      const lean = pen.between(-6, 6)
      pen.path(
        `M${x - trunk} ${height}L${x - trunk * 0.55 + lean} -5H${x + trunk * 0.55 + lean}L${x + trunk} ${height}Z`,
        colour,
      )
      pen.times(near > 0.3 ? 3 : 0, () => {
        const y = pen.between(0, height * 0.5)
        pen.line(
          `M${x + lean * 0.5} ${y + 26}q${pen.pick([-1, 1]) * pen.between(14, 30)} -10 ${pen.pick([-1, 1]) * 34} -32`,
          colour,
          1 + near * 3,
        )
      })
    }
    // Ground and mist follow the trunks of their own row, hiding their feet, and come before the
    // next row. The mist thins with 1 - near: 0.26 at the back, 0 in front.
    const base = height * (0.74 + near * 0.16)
    pen.ridge(pen.wave(7, 2), base, pen.linear([mix(colour, light.sun, 0.22), colour], 0, 0.7))
    pen.rect(
      0,
      base - 80,
      width,
      110,
      pen.linear([
        [light.sun, 0],
        [light.sun, 0.26 * (1 - near)],
        [light.sun, 0],
      ]),
    )
  }
  pen.times(16, () => {
    const [x, y] = [pen.between(0, width), pen.between(height * 0.25, height * 0.9)]
    pen.glow(x, y, 9, '#ffe79a', 0.9)
    pen.circle(x, y, 1.3, '#fffbe0')
  })
}

/** Meadow in front, so that somebody can stand in it. */
export function drawMeadow(scene: Scene) {
  const { pen, width, height, light } = scene
  const green = mix('#5b9a55', light.near, 0.35)
  const wave = pen.wave(7)
  pen.ridge(wave, height * 0.82, pen.linear([lighten(green, 0.25), green]))
  pen.times(90, () => {
    const x = pen.between(0, width)
    // The ridge lies at 0.82 plus the same wave, so whatever grows here starts at least 0.02 of
    // the height below its edge.
    const y = height * 0.84 + wave(x) + pen.between(0, height * 0.16)
    if (pen.random() < 0.55) pen.line(`M${x} ${y}q1 -6 ${pen.between(-3, 3)} -11`, lighten(green, 0.3), 1.1)
    else pen.circle(x, y, pen.between(1, 2.4), pen.pick(['#fffaf0', '#ffd166', '#ff8fa8', light.surprise]))
  })
}
