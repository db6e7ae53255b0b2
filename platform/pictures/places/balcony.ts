/*
 * Paints a balcony from back to front, so that later things cover earlier ones: sky and houses,
 * then haze and rain, then floor, railing, plants and table. The words of the scene decide two
 * things: whether the rain has stopped, which changes sky, haze and rain, and what lies on the
 * table. Plants and table are sized in 300ths of the width.
 */
import { mix } from '../kit/colours'
import type { Scene } from '../kit/Scene'
import { findThings } from '../things/findThings'
import { drawPlant } from '../things/plants'
import { drawSky } from './landscapes'
import { drawHouses, drawRain } from './towns'

/** A table between many plants, a railing, and the city behind the rain. */
export function drawBalcony(scene: Scene) {
  const { pen, width, height, words } = scene
  const isOver = /stops/.test(words)
  const sky = isOver ? ['#f08f6c', '#ffd08f', '#fff0cf'] : ['#4f7488', '#8fb3bb', '#d3e3da']
  const floor = height * 0.8
  drawSky({ ...scene, light: { ...scene.light, sky, isNight: false } })
  drawHouses(scene, height * 0.62, height * 0.17)
  // Haze pales the houses, more so in the rain. It goes before the rain, whose streaks it would
  // otherwise dull as well.
  pen.rect(0, 0, width, floor, mix(sky[1] ?? '#ffffff', '#ffffff', 0.4), { opacity: isOver ? 0.2 : 0.46 })
  if (!isOver) drawRain(scene, 70)
  pen.rect(0, floor, width, height, pen.linear(['#d98f62', '#9a5544']))
  for (let x = 10; x < width; x += 25) pen.line(`M${x} ${height * 0.58}V${floor}`, '#2a5a50', 3.4)
  pen.line(`M0 ${height * 0.58}H${width}M0 ${floor}H${width}`, '#23483f', 7)
  drawHangingPlants(scene)
  const unit = width / 300
  for (const [x, y, size, pot] of [
    [0.08, 0.86, 1.25, '#fbf3e4'],
    [0.93, 0.85, 1.2, '#5f8fc4'],
    [0.14, 1, 1.5, '#e8674f'],
    [0.88, 1.01, 1.55, '#f2b632'],
  ] as const)
    drawPlant(pen, width * x, height * y, size * unit, pot)
  const top = height * 0.8
  pen.line(
    `M${width / 2} ${top}V${height * 0.95}M${width / 2 - 34 * unit} ${height * 0.965}H${width / 2 + 34 * unit}`,
    '#fffaf0',
    6 * unit,
  )
  pen.ellipse(width / 2, top, 72 * unit, 13 * unit, '#fffaf0')
  // Only what follows "on the table" is searched. Without these words, or if nothing known is
  // found there, a cup takes its place; a smaller cup stands to the left in either case.
  const [thing] = findThings(words.split('on the table')[1] ?? 'a cup')
  const [cup] = findThings('a cup')
  pen.place({ x: width / 2 + 14 * unit, y: top + 3, scale: unit * 0.52 }, () => (thing ?? cup)?.draw(pen))
  pen.place({ x: width / 2 - 38 * unit, y: top + 4, scale: unit * 0.3 }, () => cup?.draw(pen))
}

function drawHangingPlants({ pen, width, height }: Scene) {
  const unit = width / 300
  for (const [at, drop] of [
    [0.22, 0.09],
    [0.52, 0.05],
    [0.8, 0.1],
  ] as const) {
    pen.line(`M${width * at} 0V${height * drop}`, '#5c4433', 1.8)
    pen.place({ x: width * at, y: height * drop, scale: unit }, () => {
      pen.times(9, index => {
        const reach = (index - 4) * 13
        // The nine tendrils spread from -52 to 52 and fall by 30, 44, 58, 72 and then 30 again, so
        // their ends make no straight line.
        const fall = 30 + ((index * 5) % 4) * 14
        pen.line(
          `M0 0C${reach * 0.6} -18 ${reach * 1.1} 4 ${reach} ${fall}`,
          index % 2 ? '#3f8a58' : '#7fb865',
          6,
        )
      })
      pen.path('M-20 -5H20L14 20H-14Z', '#d9764a')
    })
  }
}
