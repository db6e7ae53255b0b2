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
      [ink, 0.28 + near * 0.5],
      [ink, 0.1 + near * 0.16],
      [ink, 0],
    ])
    pen.ridge(wave, height * (0.36 + near * 0.42), fill, height * (0.66 + near * 0.42))
  })
  const [x, y] = [width * 0.5, height * 0.8]
  pen.line(
    `M${x - 64} ${y + 4}Q${x} ${y - 30} ${x + 64} ${y + 4}M${x - 40} ${y - 8}v16M${x + 40} ${y - 8}v16`,
    ink,
    4,
  )
  pen.line(`M${x + 4} ${y - 18}v-14`, '#b5402f', 6)
  pen.path(`M${x - 7} ${y - 32}l11 -9l11 9Z`, ink)
}
