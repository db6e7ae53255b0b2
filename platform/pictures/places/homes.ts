/*
 * Furnishes three rooms and draws a radiator. The room functions take a whole scene, measure
 * nearly everything in parts of its width and height, and show the scene's sky in their windows.
 * Broad surfaces come before the things that stand on them, because later shapes cover earlier
 * ones. Two helpers serve the rooms: one builds a cardboard box, the other looks a thing up by its
 * name and sets it down.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { findThings } from '../things/findThings'
import { drawLamp, drawWindow } from '../things/furniture'
import { drawPlant, drawPot } from '../things/plants'

/** Old tiles, a sink under the window, pans on their hooks. */
export function drawKitchen(scene: Scene) {
  const { pen, width, height, light } = scene
  const [wall, wood, tile] = ['#f1e6cf', '#a9764a', '#5f9a80']
  pen.cover(pen.linear([darken(wall, 0.06), wall]))
  const [shelf, counter] = [height * 0.36, height * 0.64]
  // Tiles are 20.4 wide in cells of 22, so joints of 1.6 remain. The bottom row may hang below the
  // counter, which is painted later and hides that, just as the window hides the tiles behind it.
  for (let x = 0; x < width; x += 22) {
    for (let y = shelf; y < counter; y += 22)
      pen.rect(x + 0.8, y + 0.8, 20.4, 20.4, mix(tile, '#dcebd8', pen.random() * 0.42), { rx: 2 })
  }
  drawWindow(pen, width * 0.38, height * 0.1, width * 0.24, height * 0.36, light.sky, '#fbf6ea')
  pen.rect(0, counter, width, height * 0.05, pen.linear([lighten(wood, 0.3), wood]))
  pen.rect(0, counter + height * 0.05, width, height, pen.linear(['#7fae98', '#5d8f7c']))
  // This makes six doors: the last starts at 0.845 and ends at 0.99, and another would start at
  // 1.01.
  for (let x = 0.02; x < 1; x += 0.165) {
    pen.rect(width * x, height * 0.72, width * 0.145, height * 0.24, '#8fbba6', { rx: 4 })
    pen.circle(width * (x + 0.125), height * 0.78, 3, '#e3b04b')
  }
  pen.line(`M${width * 0.5} ${counter}v${-height * 0.09}q0 -14 16 -14t16 14`, '#c9cdd2', 5)
  for (const [x, size] of [
    [0.09, 17],
    [0.19, 13],
    [0.28, 10],
  ] as const) {
    pen.line(`M${width * x} ${shelf + 4}v14`, '#5c4433', 3)
    // The centre lies one radius below the end of the hook line at shelf + 18, so pans of any size
    // hang by their upper edge.
    pen.circle(width * x, shelf + 18 + size, size, '#c9793f')
    pen.circle(width * x - 3, shelf + 15 + size, size * 0.6, lighten('#c9793f', 0.25))
  }
  pen.rect(width * 0.68, shelf - 8, width * 0.3, 7, wood)
  place(pen, 'a jar', width * 0.74, shelf - 8, height * 0.0009)
  place(pen, 'a teapot', width * 0.84, shelf - 8, height * 0.0009)
  drawPlant(pen, width * 0.93, shelf - 8, height * 0.0009, '#fbf3e4')
  place(pen, 'lemons', width * 0.22, counter + 4, height * 0.0012)
  place(pen, 'bread', width * 0.78, counter + 4, height * 0.0013)
}

/** Sloping walls, a skylight, and boxes that nobody has opened yet. */
export function drawAttic(scene: Scene) {
  const { pen, width, height, light } = scene
  const [wall, wood] = ['#eadfcd', '#b5834f']
  const floor = height * 0.74
  pen.cover(pen.linear([darken(wall, 0.05), lighten(wall, 0.3)]))
  pen.path(`M0 0H${width * 0.3}L0 ${floor}Z`, darken(wall, 0.2))
  pen.path(`M${width} 0H${width * 0.7}L${width} ${floor}Z`, darken(wall, 0.28))
  for (const side of [0.3, 0.7]) pen.line(`M${width * side} 0L${side < 0.5 ? 0 : width} ${floor}`, wood, 9)
  pen.rect(0, height * 0.08, width, 10, wood)
  // Fill and frame repeat the same four corners; a change to one needs the same change to the
  // other.
  pen.path(
    `M${width * 0.78} ${height * 0.14}L${width * 0.88} ${height * 0.14}L${width * 0.95} ${height * 0.42}H${width * 0.83}Z`,
    pen.linear(light.sky),
  )
  pen.line(
    `M${width * 0.78} ${height * 0.14}L${width * 0.88} ${height * 0.14}L${width * 0.95} ${height * 0.42}H${width * 0.83}Z`,
    '#fffaf0',
    5,
  )
  pen.rect(0, floor, width, height, pen.linear([lighten(wood, 0.16), darken(wood, 0.26)]))
  // Boards converge towards the back: x = 0 at the front meets the wall at 0.17. The range goes
  // past 0 and 1 because the back corners would otherwise stay without boards.
  for (let x = -0.4; x < 1.4; x += 0.13)
    pen.line(
      `M${width * (0.5 + (x - 0.5) * 0.66)} ${floor}L${width * x} ${height}`,
      darken(wood, 0.34),
      1.2,
      { opacity: 0.5 },
    )
  pen.path(
    `M${width * 0.84} ${height * 0.42}H${width * 0.95}L${width * 0.62} ${height}H${width * 0.34}Z`,
    '#fff3cf',
    { opacity: 0.34 },
  )
  drawBox(pen, width * 0.36, height * 0.88, height * 0.26)
  drawBox(pen, width * 0.58, height * 0.9, height * 0.2)
  // Stands on the first box: its y is that box's base less that box's size of height * 0.26, so
  // the two must change together.
  drawBox(pen, width * 0.38, height * 0.88 - height * 0.26, height * 0.16)
  drawLamp(pen, width * 0.74, height * 0.88, height * 0.0024)
}

/**
 * (x, y) is the middle of the bottom edge and size is the height; the body is 1.2 times as wide.
 */
function drawBox(pen: Pen, x: number, y: number, size: number) {
  const card = '#c9985f'
  pen.shadow(x, y, size * 0.8)
  pen.rect(x - size * 0.6, y - size, size * 1.2, size, card)
  pen.rect(x + size * 0.24, y - size, size * 0.36, size, darken(card, 0.18), { opacity: 0.6 })
  pen.path(
    `M${x - size * 0.6} ${y - size}l${-size * 0.16} ${size * 0.16}h${size * 0.6}l${size * 0.16} ${-size * 0.16}Z`,
    lighten(card, 0.22),
  )
  pen.rect(x - size * 0.08, y - size, size * 0.16, size * 0.5, '#e6cfa4')
}

/** Tall window, bare floor, and a corner that waits for something. */
export function drawEmptyCorner(scene: Scene) {
  const { pen, width, height, light } = scene
  const [wall, wood] = pen.pick<[Colour, Colour]>([
    ['#ead9c4', '#b9804c'],
    ['#d5dfdc', '#a8774c'],
  ])
  const [corner, floor] = [width * 0.56, height * 0.72]
  pen.cover(wall)
  pen.path(`M${corner} 0H${width}V${height}H${corner}Z`, darken(wall, 0.13))
  pen.path(
    `M0 ${height * 0.84}L${corner} ${floor}L${width} ${height * 0.88}V${height}H0Z`,
    pen.linear([lighten(wood, 0.14), darken(wood, 0.16)]),
  )
  // Follows the same three points as the floor's upper edge and covers the seam between floor and
  // walls.
  pen.line(`M0 ${height * 0.84}L${corner} ${floor}L${width} ${height * 0.88}`, lighten(wall, 0.6), 7)
  drawWindow(pen, width * 0.16, height * 0.1, width * 0.2, height * 0.52, light.sky, '#fffaf0')
  pen.path(
    `M${width * 0.2} ${height * 0.84}L${width * 0.4} ${height * 0.78}L${width * 0.72} ${height * 0.92}L${width * 0.46} ${height}Z`,
    '#fff1c9',
    { opacity: 0.45 },
  )
  pen.rect(width * 0.72, height * 0.2, width * 0.12, height * 0.2, '#5c4433')
  pen.rect(width * 0.735, height * 0.225, width * 0.09, height * 0.15, pen.linear(light.sky))
  drawPot(pen, width * 0.84, height * 0.9, height * 0.0016, '#d9764a')
}

/**
 * Only the first match is drawn. If nothing matches the name, the optional call is skipped and the
 * spot stays empty without an error.
 */
function place(pen: Pen, thing: string, x: number, y: number, scale: number) {
  pen.place({ x, y, scale }, () => findThings(thing)[0]?.draw(pen))
}

/** A ribbed radiator, warm enough for a cat. */
export function drawRadiator(pen: Pen) {
  // Ten ribs reach from -112 to 110.5, and the bar drawn after them covers their upper ends.
  pen.times(10, index => pen.rect(-112 + index * 22.5, -12, 20, 84, '#f6f1e6', { rx: 8 }))
  pen.rect(-118, -16, 236, 14, '#fffaf0', { rx: 6 })
}
