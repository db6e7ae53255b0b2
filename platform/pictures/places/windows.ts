/*
 * Paints two rooms with a window each: one in a train at night and one with a curtain in the wind.
 * Both fill the wall first, then the frame, then the view, and end with what stands in front. The
 * train brings its own night, whatever the light of the scene, while the curtain's window shows
 * the scene's sky and sun.
 */
import type { Scene } from '../kit/Scene'
import { drawPlant } from '../things/plants'
import { drawHills, drawStars } from './landscapes'

/** A seat by the window of a train, the land outside. */
export function drawTrainWindow(scene: Scene) {
  const { pen, width, height } = scene
  // A copy, so the scene's own light stays as it is for whatever is drawn later.
  const night = {
    ...scene.light,
    sky: ['#121a3f', '#2f3f7a', '#7f8fc0'],
    far: '#4d5ca6',
    near: '#0c1230',
    isNight: true,
  }
  pen.cover('#5c2f33')
  const [x, y, wide, tall] = [width * 0.05, height * 0.07, width * 0.9, height * 0.6]
  pen.rect(x - 6, y - 6, wide + 12, tall + 12, '#2c2026', { rx: 20 })
  // Keeps hills and lights inside the pane, though they are placed in the measures of the whole
  // picture.
  pen.place({ clip: `M${x} ${y}h${wide}v${tall}h${-wide}Z` }, () => {
    pen.cover(pen.linear(night.sky))
    drawStars(pen, width, height * 0.4, 60)
    pen.circle(x + wide * 0.78, y + tall * 0.13, 14, '#fdf6dc')
    // The hills get a height that ends 20 below the pane. With the full height they would sit too
    // low in the window.
    drawHills({ ...scene, height: y + tall + 20, light: night }, { from: 0.6, layers: 3 })
    // Towns that the train passes.
    pen.times(44, index => {
      const near = pen.random()
      // Each light has its own strip of the width and a random spot in it, so they spread without
      // clumps. `near` makes the lower ones larger.
      const spot = [x + wide * ((index + pen.random()) / 44), y + tall * (0.58 + near * 0.3)] as const
      pen.circle(...spot, 1.3 + near * 2.2, pen.pick(['#ffd68a', '#ffb45e', '#ffe9c0', '#ff9a7a', '#bfe0ff']))
    })
  })
  pen.rect(0, height * 0.7, width, height, pen.linear(['#8a3f44', '#4a2430']))
  pen.glow(width * 0.2, height * 0.12, height * 0.3, '#ffd98a', 0.45)
}

/** An open window, its curtain in a light wind. */
export function drawCurtain({ pen, width, height, light }: Scene) {
  const wall = pen.pick(['#e9d8c6', '#cfdad6', '#d9cfe0'])
  pen.cover(wall)
  const [x, y, wide, tall] = [width * 0.28, height * 0.1, width * 0.44, height * 0.68]
  pen.rect(x - 9, y - 9, wide + 18, tall + 18, '#fffaf0')
  pen.rect(x, y, wide, tall, pen.linear(light.sky))
  pen.circle(x + wide * 0.66, y + tall * 0.3, 20, light.sun)
  pen.line(`M${x + wide / 2} ${y}v${tall}M${x} ${y + tall * 0.4}h${wide}`, '#fffaf0', 6)
  pen.path(`M0 ${height * 0.9}L${x} ${y + tall}H${x + wide}L${width * 0.8} ${height}H0Z`, '#fff3cf', {
    opacity: 0.35,
  })
  pen.startFigure()
  pen.line(`M${x - 34} ${y - 16}H${x + wide + 34}`, '#a8744a', 6)
  // The wind blows the left curtain about twice as far as the right.
  for (const [side, reach] of [
    [-1, 1.5],
    [1, 0.7],
  ] as const) {
    const rail = side < 0 ? x - 26 : x + wide + 26
    pen.times(5, fold => {
      // Folds start outside the frame and move inwards by 13 each. The inner ones drift more: on
      // the left 21 for the first and 117 for the last.
      const from = rail - side * fold * 13
      const drift = -side * (14 + fold * 16) * reach
      const d = `M${from} ${y - 14}h${-side * 15}C${from + drift * 0.2} ${y + tall * 0.4} ${from + drift} ${y + tall * 0.6} ${from + drift * 0.9} ${y + tall * 1.1}h${side * 26}C${from + drift * 0.6} ${y + tall * 0.7} ${from - 4} ${y + tall * 0.4} ${from} ${y - 14}Z`
      // Two shades in turn keep the overlapping folds apart.
      pen.path(d, fold % 2 ? '#fffdf8' : '#f0e6da', { opacity: 0.86 })
    })
  }
  drawPlant(pen, width * 0.78, height * 0.95, 0.8, '#d9764a')
}
