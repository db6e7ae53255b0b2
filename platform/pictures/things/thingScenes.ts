/*
 * Composes whole pictures around a vehicle, a boat or one or two objects found in the scene's
 * words. Each function paints the setting first, then calls startFigure, and then draws the
 * subject with its shadow or reflection. Subjects are placed by their base point and scaled to the
 * picture's size.
 */
import { mix } from '../kit/colours'
import type { Scene } from '../kit/Scene'
import { drawPlace, hasPlace } from '../places/drawPlace'
import { DREAMS } from '../places/dreams'
import { drawShore } from '../places/landscapes'
import { drawBackdrop, drawTable } from '../places/rooms'
import { drawHouse } from '../places/towns'
import { findBoat, findThings, findVehicle } from './findThings'

/**
 * There are no word boundaries, so "bedroom" and "armchair" count as indoors too.
 */
const INDOORS = /table|window|sill|chair|shelf|room|kitchen/

export function drawVehicleScene(scene: Scene) {
  const { pen, width, height, words } = scene
  drawPlace(scene, words)
  pen.startFigure()
  // Fits a 270 by 260 area into the picture by the tighter side: 540 by 390 gives 1.5.
  const scale = Math.min(width / 270, height / 260)
  pen.shadow(width / 2, height * 0.9, 112 * scale, 0.5)
  // When no vehicle is found, the setting and the shadow still appear.
  pen.place({ x: width / 2, y: height * 0.9, scale }, () => findVehicle(words)?.draw(pen))
}

/** Houses by the water on one side, and posts to tie a boat to. */
function drawQuay({ pen, width, light }: Scene, horizon: number) {
  const side = pen.pick([-1, 1])
  pen.times(5, index => {
    // Gives heights 15, 27, 23, 19 and 15, an uneven roofline that is the same each time.
    const size = 15 + ((index * 7) % 4) * 4
    const x = side < 0 ? index * 21 - 6 : width - index * 21 - 18
    const wall = mix(pen.pick(['#f0c9a0', '#e9a07c', '#f6e3c4', '#a9c6c0', '#e7b9b0']), light.far, 0.25)
    drawHouse(pen, { x, ground: horizon + 3, width: 21, height: size, wall, isLit: Boolean(light.isNight) })
  })
  pen.rect(side < 0 ? 0 : width - 116, horizon + 2, 116, 5, mix('#8a7a6a', light.near, 0.3))
  // Posts stand on the side opposite the houses, and those farther from the edge stand lower.
  for (const at of [0.06, 0.12, 0.19]) {
    const x = side < 0 ? width * (1 - at) : width * at
    pen.rect(x, horizon + 34 + at * 150, 6, 46, mix('#6b4a3a', light.near, 0.3), { rx: 2 })
  }
}

export function drawBoatScene(scene: Scene) {
  const { pen, width, height, words } = scene
  // Comes first because everything below is positioned from the horizon it returns.
  const horizon = drawShore(scene, 0.5)
  if (/harbour/.test(words)) drawQuay(scene, horizon)
  pen.startFigure()
  const boat = findBoat(words)
  const size = Math.min(width, height) / 300
  const [x, y] = [width * pen.between(0.42, 0.58), horizon + height * 0.25]
  // The negative scaleY flips the boat into a faint, half-height reflection, painted before the
  // boat itself.
  pen.place({ x, y: y + 3, scale: size * 0.95, scaleY: -size * 0.5, opacity: 0.26 }, () => boat?.draw(pen))
  pen.place({ x, y, scale: size * 0.95 }, () => boat?.draw(pen))
  pen.times(4, index =>
    pen.line(
      `M${x - 80 * size + index * 9} ${y + 5 + index * 7}h${130 * size - index * 20}`,
      '#fffaf0',
      1.6,
      { opacity: 0.6 },
    ),
  )
  // Only the gulls may follow this return; anything added below would also depend on the word.
  if (!/gull/.test(words)) return
  pen.times(5, () => {
    const [left, top, wing] = [
      pen.between(width * 0.15, width * 0.85),
      pen.between(height * 0.1, height * 0.36),
      pen.between(6, 12),
    ]
    pen.line(
      `M${left - wing} ${top - wing * 0.3}Q${left - wing * 0.4} ${top - wing * 0.7} ${left} ${top}Q${left + wing * 0.4} ${top - wing * 0.7} ${left + wing} ${top - wing * 0.3}`,
      '#3a4456',
      1.8,
    )
  })
}

export function drawStillLife(scene: Scene) {
  const { pen, width, height, words } = scene
  const things = findThings(words)
  if (!things.length && pen.random() < 0.6) {
    pen.pick(DREAMS)(scene)
    return
  }
  const isOutside = hasPlace(words) && !INDOORS.test(words)
  const onTable = (!isOutside && pen.random() < 0.5) || /window|sill|table|breakfast/.test(words)
  const ground = onTable ? drawTable(scene) : height * 0.86
  if (isOutside) drawPlace(scene, words)
  else if (!onTable) drawBackdrop(scene)
  pen.startFigure()
  const size = Math.min(width, height) / 300
  // Only the first two finds are drawn.
  const [first, second] = things.length
    ? things
    : findThings(pen.pick(['flowers', 'a cup', 'a lantern', 'a lemon', 'a teapot', 'a plant']))
  const shift = second ? 0.12 : 0
  // The second object is smaller, slightly higher and painted first, so it seems to stand behind.
  // At 300 by 300 it is at x 226 and the first at 114.
  if (second) {
    pen.shadow(width * 0.5 + 76 * size, ground - 6 * size, 60 * size)
    pen.place({ x: width * 0.5 + 76 * size, y: ground - 6 * size, scale: size * 0.66 }, () =>
      second.draw(pen),
    )
  }
  pen.shadow(width * (0.5 - shift), ground, 98 * size)
  pen.place({ x: width * (0.5 - shift), y: ground, scale: size * (second ? 1.05 : 1.3) }, () =>
    first?.draw(pen),
  )
}
