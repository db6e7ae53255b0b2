/*
 * Paints whole views of towns, and rain and snow that can be laid over a picture. Each view works
 * from back to front, so sky and distant rows come first and later shapes hide the lower ends of
 * earlier ones. Street, canal and hill town share the same simple house, while the lantern street
 * hands its own perspective to another module. The scene's light tints the colours in several
 * views, and its words choose season, lit windows or rain. Variety comes from the pen's random
 * picks.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { drawLantern } from '../things/lanterns'
import { drawSky, drawStreaks } from './landscapes'
import { drawOldHouse } from './oldHouse'

/**
 * The order matters to drawLanternStreet, which picks by index; elsewhere the choice is random.
 */
const WALLS = ['#f0c9a0', '#e9a07c', '#f6e3c4', '#a9c6c0', '#e7b9b0', '#c7d3b0', '#f2d489', '#b9c7dd']
const ROOFS = ['#a8503c', '#7a4a4c', '#4d5a72', '#8f5f3f']

/**
 * `x` is the left edge and `ground` the foot. `height` counts the walls only; the roof comes on
 * top.
 */
type House = {
  x: number
  ground: number
  width: number
  height: number
  wall: Colour
  isLit: boolean
  roof?: Colour
}

export function drawHouse(
  pen: Pen,
  { x, ground, width, height, wall, isLit, roof = pen.pick(ROOFS) }: House,
) {
  const top = ground - height
  // The roof adds 0.4 to 0.62 of the width above the given height, so leave room for it.
  const peak = width * pen.between(0.4, 0.62)
  pen.rect(x, top, width, height, wall)
  pen.rect(x + width * 0.72, top, width * 0.28, height, darken(wall, 0.2), { opacity: 0.5 })
  pen.path(`M${x - 4} ${top + 1}L${x + width / 2} ${top - peak}L${x + width + 4} ${top + 1}Z`, roof)
  pen.path(
    `M${x + width / 2} ${top - peak}L${x + width + 4} ${top + 1}H${x + width * 0.62}Z`,
    darken(roof, 0.22),
  )
  // At least one row and one column, so the divisions below never meet zero. A house of 60 by 80
  // gets 3 columns and 2 rows.
  const columns = Math.max(1, Math.round(width / 24))
  const rows = Math.max(1, Math.floor(height / 34))
  // Panes and the spaces around them are equally wide: 3 columns make 7 strips, and the panes take
  // strips 1, 3 and 5 counted from 0.
  const [pane, gap] = [width / (columns * 2 + 1), height / rows]
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      // With `isLit` about seven in ten windows shine, otherwise about one in eight.
      const shines = isLit ? pen.random() < 0.7 : pen.random() < 0.12
      const glass = shines ? '#ffd98a' : isLit ? '#39406a' : '#6f8c9c'
      const [left, y] = [x + pane * (column * 2 + 1), top + row * gap + gap * 0.2]
      // The frame goes first and is 1.6 larger on all sides, so the glass leaves a border of it.
      pen.rect(left - 1.6, y - 1.6, pane + 3.2, gap * 0.52 + 3.2, lighten(wall, 0.55), { rx: 1.5 })
      pen.rect(left, y, pane, gap * 0.52, glass)
    }
  }
}

/** A row of houses along the whole width. */
export function drawHouses(scene: Scene, ground: number, size: number) {
  const { pen, width, light, words } = scene
  // Words alone can light the windows, even if the light itself is not that of night.
  const isLit = Boolean(light.isNight) || /dusk|evening|night|christmas/.test(words)
  // The lowest colour of the sky, mixed into the walls by day so that they sit in the same air;
  // white if the sky has no colours.
  const veil = light.sky.at(-1) ?? '#ffffff'
  // Starts left of the picture and goes on until past the right edge, so the row has no open end.
  for (let x = -10; x < width; ) {
    const house = pen.between(0.5, 0.9) * size
    const wall = isLit ? mix(pen.pick(WALLS), light.near, 0.5) : mix(pen.pick(WALLS), veil, 0.12)
    const height = size * pen.between(0.8, 1.5)
    drawHouse(pen, { x, ground, width: house, height, wall, isLit })
    // A band of snow along both slopes, drawn after the house so that it lies on the roof. It
    // hangs 6 over at each side, a little more than the roof's 4.
    if (/snow|winter/.test(words))
      pen.path(
        `M${x - 6} ${ground - height + 3}L${x + house / 2} ${ground - height - house * 0.56}L${x + house + 6} ${ground - height + 3}L${x + house / 2} ${ground - height - house * 0.3}Z`,
        '#fbfdff',
      )
    x += house + pen.between(-1, 3)
  }
}

export function drawStreet(scene: Scene) {
  const { pen, width, height, light, words } = scene
  drawSky(scene)
  drawStreaks(scene)
  const ground = height * 0.74
  // The far row stands 6 higher and is a third smaller; the near row is painted over its foot.
  drawHouses(scene, ground - 6, height * 0.2)
  drawHouses(scene, ground, height * 0.3)
  const isSnowy = /snow|winter/.test(words)
  const stone = isSnowy ? '#eef4fa' : mix('#cbb8a4', light.near, light.isNight ? 0.7 : 0.22)
  pen.rect(0, ground, width, height - ground, pen.linear([lighten(stone, 0.14), darken(stone, 0.22)]))
  // Under snow no stones are drawn. Otherwise the rows lie 6, 11, 20, 32, 46, 62 and 79 below the
  // ground line, and the growing distance makes the street lie flat.
  for (let row = 0; row < 7 && !isSnowy; row++) {
    const y = ground + 6 + row ** 1.5 * 5
    // Odd rows start 12 further right, so the joints do not line up.
    for (let x = (row % 2) * 12; x < width; x += 20 + row * 4)
      pen.line(`M${x} ${y}h${8 + row * 2}`, darken(stone, 0.26), 1.1, { opacity: 0.4 })
  }
}

/** Little houses up a hill, as on a postcard. */
export function drawHillTown(scene: Scene) {
  const { pen, width, height, light } = scene
  drawSky(scene)
  drawStreaks(scene)
  const isLit = Boolean(light.isNight)
  pen.ridge(pen.wave(16), height * 0.5, mix(light.far, light.near, 0.3))
  for (let row = 0; row < 6; row++) {
    // 0 for the farthest row and 1 for the nearest; it sets height on the hill, size, spacing and
    // haze.
    const near = row / 5
    const ground = height * (0.5 + near * 0.44)
    // One wave for the hill and for what stands on it. With two different ones the houses would
    // float or sink.
    const wave = pen.wave(8)
    // The hill starts 14 above the line of the houses, so their feet lie within the green. Each
    // nearer row then covers part of the one behind.
    pen.ridge(
      wave,
      ground - 14,
      mix(mix('#8fae72', light.near, isLit ? 0.6 : 0.15), light.far, 0.4 * (1 - near)),
    )
    for (let x = pen.between(-10, 20); x < width; x += pen.between(24, 52) * (0.7 + near * 0.6)) {
      const size = (15 + near * 20) * pen.between(0.8, 1.2)
      const wall = isLit ? mix(pen.pick(WALLS), light.near, 0.52) : pen.pick(WALLS)
      drawHouse(pen, { x, ground: ground + wave(x), width: size, height: size * 0.95, wall, isLit })
      if (pen.random() < 0.4) pen.ellipse(x - 7, ground + wave(x) - 9, 7, 11, mix('#4f7f55', light.near, 0.3))
    }
  }
}

/** Towers, signs without words, and all of it once more in the wet street. */
export function drawNeonStreet(scene: Scene) {
  const { pen, width, height } = scene
  // The names are roles and not hues: `pink` in the second set is the colour that `cyan` has in
  // the first. A new set needs the same order, from dark to the accents.
  const [dark, deep, pink, gold, cyan] = pen.pick([
    ['#150a3a', '#4a2590', '#ff5fa2', '#ffd08a', '#38e1ff'],
    ['#06182c', '#155b7a', '#38e1ff', '#f9ff9c', '#ff5fa2'],
    ['#1c0b2e', '#7a2450', '#ff7a4d', '#ffd56b', '#5be0d0'],
  ]) as [Colour, Colour, Colour, Colour, Colour]
  const [middle, ground] = [width / 2, height * 0.76]
  pen.cover(pen.linear([dark, deep, pink]))
  pen.glow(middle, ground - 70, 170, gold, 0.75)
  for (let layer = 0; layer < 3; layer++) {
    for (let x = -14; x < width; x += pen.between(24, 40)) {
      // 0 in the middle of the street and 1 at the edge of the picture.
      const side = Math.abs(x + 15 - middle) / middle
      // The nearest towers stay out of the middle, so the glow at the end of the street remains
      // visible.
      if (layer === 2 && side < 0.42) continue
      // Towers grow towards the sides. At height 400 one in the nearest layer rises 252 to 292 at
      // the edge, while in the middle of the farthest layer it is only 40 to 80.
      const [tower, rise] = [pen.between(28, 46), pen.between(40, 80) + side * (height * 0.3 + layer * 46)]
      const top = ground - rise
      pen.rect(
        x,
        top,
        tower,
        height,
        pen.linear([mix(deep, dark, 0.25 + layer * 0.34), mix(dark, pink, 0.22 - layer * 0.08)]),
      )
      // Layer 0 counts as false here, so the farthest towers have no windows.
      for (let y = top + 9; layer && y < ground - 8; y += 12) {
        for (let pane = x + 5; pane < x + tower - 6; pane += 9) {
          if (pen.random() < 0.4)
            pen.rect(pane, y, 4, 6, pen.pick([gold, gold, cyan]), { opacity: pen.between(0.5, 1) })
        }
      }
      // Signs hang on the edge that faces the middle of the street: the right one for towers on
      // the left, the left one for the others.
      if (layer === 2 && pen.random() < 0.8)
        drawSign(pen, x < middle ? x + tower : x, top + rise * 0.35, pen.pick([pink, cyan, gold]))
    }
  }
  // Hides the lower ends of the towers, which run on below the ground line.
  pen.rect(0, ground, width, height - ground, pen.linear([mix(dark, pink, 0.5), dark]))
  // Short flat strips in the colours of the signs stand for the reflections; they do not mirror
  // single windows.
  pen.times(60, () => {
    const y = pen.between(ground + 3, height)
    const length = pen.between(6, 44)
    pen.rect(pen.between(-10, width), y, length, pen.between(1.2, 2.6), pen.pick([pink, gold, cyan]), {
      rx: 1,
      opacity: pen.between(0.25, 0.75),
    })
  })
  if (/rain/.test(scene.words)) drawRain(scene)
}

/**
 * `x` is the middle of the sign and `y` its top, so half of it sticks out from the wall.
 */
function drawSign(pen: Pen, x: number, y: number, colour: Colour) {
  pen.glow(x, y + 24, 44, colour, 0.7)
  pen.rect(x - 7, y, 14, 52, '#190d33', { rx: 4 })
  pen.rect(x - 5, y + 2, 10, 48, 'none', { rx: 3, stroke: colour, 'stroke-width': 2.2 })
  pen.times(3, index => pen.circle(x, y + 12 + index * 14, 3, colour))
}

export function drawRain({ pen, width, height }: Scene, count = 90) {
  pen.times(count, () => {
    // Drops fall to the left, so some start up to 30 beyond the right edge, and some above the
    // top; otherwise that corner would look thin.
    const [x, y, length] = [pen.between(0, width + 30), pen.between(-20, height), pen.between(9, 26)]
    pen.line(`M${x} ${y}l${-length * 0.22} ${length}`, '#e6f3ff', pen.between(0.6, 1.3), {
      opacity: pen.between(0.2, 0.55),
    })
  })
}

/**
 * Repeat a colour in `colours` to make it more frequent.
 */
export function drawSnow({ pen, width, height }: Scene, count = 70, colours = ['#ffffff']) {
  pen.times(count, () =>
    pen.circle(pen.between(0, width), pen.between(0, height), pen.between(0.8, 3), pen.pick(colours), {
      opacity: pen.between(0.5, 0.95),
    }),
  )
}

/** A narrow street that runs towards the light, with lanterns across it. */
export function drawLanternStreet(scene: Scene) {
  const { pen, width, height } = scene
  const [middle, horizon] = [width / 2, height * 0.6]
  pen.cover(pen.linear(['#1d2350', '#6c4a86', '#f2a06c', '#ffdf9f']))
  pen.glow(middle, horizon, height * 0.4, '#ffe2a0', 0.9)
  // Before the houses, so they stand in front of it. Its shape is drawn for a picture 400 high and
  // scaled from there.
  drawBellTower(pen, middle + width * 0.03, horizon + height * 0.05, height / 400)
  for (const side of [-1, 1]) {
    // From the farthest house to the nearest, since the near ones overlap the far.
    for (let depth = 2; depth >= 0; depth--) {
      // Each house ends where the next one begins: 1.3, 0.81, 0.5, 0.31. The first lies partly
      // outside the picture, so the street seems to start behind the viewer.
      const [near, far] = [1.3 * 0.62 ** depth, 1.3 * 0.62 ** (depth + 1)]
      // The left side takes walls 0, 3 and 6, the right 2, 5 and 0, so facing houses differ. The
      // remainder keeps the index inside the list.
      const plaster = WALLS[(depth * 3 + (side > 0 ? 2 : 0)) % WALLS.length] as Colour
      drawOldHouse(pen, mix(mix(plaster, '#5a3050', 0.5), '#f7b071', depth * 0.2), {
        near,
        far,
        // `side` mirrors the row. The 4 keeps the two sides 8 apart even at share 0, where the
        // street vanishes.
        acrossAt: share => middle + side * (middle * share * 1.08 + 4),
        heightAt: (share, up) => horizon - share * height * up,
      })
    }
  }
  const stones = pen.linear(['#c98a6a', '#4a2f55', '#2b1d40'])
  pen.path(
    `M${middle - 24} ${horizon + height * 0.06}H${middle + 24}L${width * 1.12} ${height}H${-width * 0.12}Z`,
    stones,
  )
  pen.times(34, () => {
    // One number sets place, spread and size together, so a light on the stones is 8 wide far away
    // and up to 34 close by.
    const depth = pen.random()
    const y = horizon + height * 0.08 + depth * height * 0.34
    pen.rect(
      middle + pen.between(-1, 1) * (20 + depth * width * 0.42),
      y,
      8 + depth * 26,
      1.4 + depth * 2,
      '#ffd591',
      { rx: 2, opacity: 0.42 },
    )
  })
  // Wires go from far to near as well: `near` rises from 0.24 to 1, and with it height, span and
  // size of the lanterns.
  for (let row = 4; row >= 0; row--) {
    const near = 1 - row * 0.19
    const y = horizon - near * height * 0.52
    const span = middle * near * 1.05
    pen.line(`M${middle - span} ${y}Q${middle} ${y + near * 36} ${middle + span} ${y}`, '#2a1b3a', near * 1.4)
    for (const place of [-0.62, -0.2, 0.22, 0.64]) {
      // Follows the wire, whose curve sinks 18 in the middle, half the 36 of its control point.
      // `place` runs from -1 to 1 between the ends, where the sag is 0.
      const sag = near * 18 * (1 - place ** 2)
      drawLantern(
        pen,
        middle + place * span,
        y + sag + near * 20,
        near * 11,
        pen.pick(['#ff7a3d', '#ffb545', '#f2545b']),
        near * 18,
      )
    }
  }
}

function drawBellTower(pen: Pen, x: number, y: number, scale: number) {
  // Drawn in its own units with the foot at 0 and the tip at -168, so `x` and `y` give the middle
  // of the foot.
  pen.place({ x, y, scale }, () => {
    pen.path('M-17 0V-112H17V0Z', '#8a5a6e')
    pen.path('M-22 -110L0 -168L22 -110Z', '#4a2a48')
    pen.circle(0, -92, 9, '#ffe9b0')
  })
}

/** The roofs of a city behind a low wall. */
export function drawRooftop(scene: Scene) {
  const { pen, width, height, light } = scene
  drawSky(scene)
  drawStreaks(scene)
  for (let layer = 0; layer < 3; layer++) {
    const colour = mix(light.far, light.near, 0.15 + layer * 0.3)
    for (let x = -10; x < width; x += pen.between(20, 44)) {
      const rise = pen.between(0.08, 0.28) * height * (1 - layer * 0.2)
      // Each nearer layer starts 8 lower and rises less, so those behind show above it. The blocks
      // reach far down, and the wall drawn later covers them.
      pen.rect(x, height * 0.72 - rise + layer * 8, pen.between(22, 44), height, colour)
      if (layer)
        pen.times(5, () =>
          pen.rect(
            x + pen.between(3, 26),
            height * 0.72 - rise + layer * 8 + pen.between(6, 50),
            3,
            4,
            '#ffdf9a',
            { opacity: 0.8 },
          ),
        )
    }
  }
  const stone = mix('#d8a384', light.near, 0.3)
  pen.rect(0, height * 0.78, width, height, pen.linear([stone, darken(stone, 0.3)]))
  // The cap begins a little above the wall and overlaps it as long as the picture is less than 700
  // high.
  pen.rect(0, height * 0.77, width, 7, lighten(stone, 0.3))
}

export function drawCanal(scene: Scene) {
  const { pen, width, height, light, words } = scene
  drawSky(scene)
  drawStreaks(scene)
  const water = height * 0.62
  drawHouses(scene, water, height * 0.2)
  const grass = /snow|winter/.test(words)
    ? '#eaf1f8'
    : /autumn/.test(words)
      ? '#c98a4a'
      : mix('#8aa86a', light.near, 0.15)
  // Begins 2 above the water line, so no gap shows under the houses.
  pen.rect(
    0,
    water - 2,
    width,
    height,
    pen.linear([mix(light.sky.at(-1) ?? '#ffffff', light.far, 0.3), mix(light.far, light.near, 0.6)]),
  )
  // Both banks in one path. The water between them widens from 30% of the width at the far end to
  // 78% at the lower edge.
  pen.path(
    `M0 ${water}H${width * 0.36}L${width * 0.12} ${height}H0ZM${width} ${water}H${width * 0.66}L${width * 0.9} ${height}H${width}Z`,
    grass,
  )
  pen.times(30, () =>
    pen.rect(
      width * pen.between(0.3, 0.66),
      water + pen.random() * height * 0.36,
      pen.between(8, 36),
      1.5,
      '#fffaf0',
      { rx: 1, opacity: 0.45 },
    ),
  )
  const [left, right, deck] = [width * 0.33, width * 0.69, water + 6]
  const wood = '#fbf6ec'
  for (const x of [left, right]) pen.line(`M${x} ${deck}V${deck - height * 0.24}`, wood, 6)
  // The sloping beams of the drawbridge; the thin lines below hang from near their inner ends down
  // to the deck.
  pen.line(
    `M${left - 20} ${deck - height * 0.27}L${left + 48} ${deck - height * 0.2}M${right + 20} ${deck - height * 0.27}L${right - 48} ${deck - height * 0.2}`,
    wood,
    6,
  )
  pen.line(
    `M${left + 46} ${deck - height * 0.2}V${deck}M${right - 46} ${deck - height * 0.2}V${deck}`,
    '#4a4456',
    1.4,
  )
  pen.rect(left - 26, deck - 3, right - left + 52, 9, '#c9433c', { rx: 2 })
  // The step of 0.88 gives two trees, at 6% and 94% of the width.
  for (let x = width * 0.06; x < width; x += width * 0.88) {
    pen.line(`M${x} ${water + 24}V${water - height * 0.18}`, '#5c4433', 5)
    pen.circle(
      x,
      water - height * 0.24,
      height * 0.09,
      /autumn/.test(words) ? '#e2803a' : /snow|winter/.test(words) ? '#f2f7fc' : '#5f9a5c',
    )
  }
}
