import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'

/**
 * Ridges that are dark at the top and dissolve into mist below. A given skyline (0 is the highest, 1 the lowest, from
 * left to right) becomes the main mountain.
 */
export function drawInkLandscape(scene: Scene, skyline?: (x: number) => number) {
  const { pen, width, height, words } = scene
  const [paper, ink] = ['#f4efe2', '#1f262c']
  pen.cover(paper)
  pen.circle(width * pen.pick([0.24, 0.76]), height * 0.2, 17, '#c9583f')
  const isSteep = /peak|steep/.test(words)
  pen.times(5, layer => {
    const near = layer / 4
    const drift = pen.wave((isSteep ? 44 : 24) * (1 - near * 0.5), isSteep ? 2.2 - near : 1.1)
    const isGiven = skyline && layer === 2
    const wave = isGiven
      ? (x: number) => (skyline(x / width) - 0.78) * height * 0.62 + drift(x) * 0.08
      : (x: number) => drift(x) * (skyline ? 0.45 : 1)
    const fill = pen.linear([
      [ink, 0.42 + near * 0.46],
      [ink, 0.16 + near * 0.2],
      [ink, 0],
    ])
    pen.ridge(wave, height * (0.36 + near * 0.42), fill, height * (0.66 + near * 0.42))
  })
  drawPines(scene, ink)
  pen.place({ x: width * 0.5, y: height * 0.86, scale: height / 300 }, () => drawBridge(pen, ink))
}

/** Somebody with a broad hat and a stick on the way over an arch, between two rocks. */
function drawBridge(pen: Pen, ink: Colour) {
  for (const side of [-1, 1])
    pen.path(
      `M${side * 66} 24C${side * 70} 2 ${side * 84} -8 ${side * 104} -6C${side * 128} -4 ${side * 146} 10 ${side * 160} 24Z`,
      pen.linear([ink, [ink, 0.5], [ink, 0]]),
    )
  pen.path('M-84 -1Q0 -46 84 -1L80 6Q0 -36 -80 6Z', ink)
  pen.line('M-82 -16Q0 -61 82 -16', ink, 2.2)
  for (let post = -3; post <= 3; post++) {
    const [x, y] = [post * 25, -24 + (post * 25) ** 2 / 320]
    pen.line(`M${x} ${y}v-15`, ink, 2.6)
  }
  pen.path('M-3 -62C-11 -48 -13 -36 -14 -24H12C11 -38 8 -50 3 -62Z', '#8f2f22')
  pen.path('M-17 -60Q-2 -69 0 -78Q2 -69 17 -60Q0 -55 -17 -60Z', ink)
  pen.line('M17 -72L20 -24', ink, 2)
}

/** Pines on the nearest slope, where the picture is empty. */
function drawPines({ pen, width, height }: Scene, ink: Colour) {
  for (const [at, tall] of [
    [0.07, 0.42],
    [0.12, 0.3],
    [0.17, 0.2],
    [0.94, 0.26],
  ]) {
    const [x, foot, size] = [width * at, height * 0.97, height * tall]
    pen.line(
      `M${x} ${foot}C${x + 4} ${foot - size * 0.5} ${x - 3} ${foot - size * 0.8} ${x} ${foot - size}`,
      ink,
      3,
    )
    for (let bough = 0; bough < 5; bough++) {
      const [y, reach] = [foot - size * (0.36 + bough * 0.15), size * (0.24 - bough * 0.036)]
      const side = bough % 2 ? 1 : -1
      pen.ellipse(x + side * reach * 0.35, y, reach, reach * 0.24, ink, { opacity: 0.82 })
    }
  }
}
