import type { Colour } from '../kit/colours'
import type { Scene } from '../kit/Scene'
import { INK_BRIDGES } from './inkBridges'
import { INK_TREES } from './inkTrees'

const [PAPER, INK] = ['#f4efe2', '#1f262c']

/**
 * Ridges that are dark at the top and dissolve into mist below: five, or only the furthest of them. `sun` says where
 * it stands, in parts of the width.
 */
export function drawInkRidges({ pen, width, height, words }: Scene, count = 5, sun?: number) {
  pen.cover(PAPER)
  pen.circle(width * (sun ?? pen.pick([0.24, 0.76])), height * 0.2, 17, '#c9583f')
  const isSteep = /peak|steep/.test(words)
  pen.times(count, layer => {
    const near = layer / 4
    const drift = pen.wave((isSteep ? 44 : 24) * (1 - near * 0.5), isSteep ? 2.2 - near : 1.1)
    const fill = pen.linear([
      [INK, 0.42 + near * 0.46],
      [INK, 0.16 + near * 0.2],
      [INK, 0],
    ])
    pen.ridge(drift, height * (0.36 + near * 0.42), fill, height * (0.66 + near * 0.42))
  })
}

export function drawInkLandscape(scene: Scene) {
  const { pen, width, height, words } = scene
  const [paper, ink] = [PAPER, INK]
  drawInkRidges(scene)
  // What stands in front is chosen last: the mountains stay as they are.
  const side = pen.pick([-1, 1])
  if (/ferry|boat/.test(words)) drawFerry(scene, { ink, paper, side: -side })
  drawTrees(scene, ink, side)
  const bridge = pen.pick(INK_BRIDGES)
  const place = { x: width * (0.5 - side * pen.between(0.02, 0.12)), y: height * pen.between(0.84, 0.88) }
  pen.place({ ...place, scale: (height / 300) * pen.between(0.66, 0.9) }, () => bridge(pen, ink))
  drawBirds(scene, ink)
}

/** A few of a kind on the nearest slope; the other side stays empty. */
function drawTrees({ pen, width, height }: Scene, ink: Colour, side: number) {
  const tree = pen.pick(INK_TREES)
  for (const [at, tall] of [
    [0.43, 0.42],
    [0.375, 0.3],
    [0.33, 0.2],
  ])
    pen.place({ x: width * (0.5 + side * at), y: height * 0.97, scale: (height * tall) / 100 }, () =>
      tree(pen, ink),
    )
}

/** Late, with a lamp, where the mist lies between two ridges. */
function drawFerry(
  { pen, width, height }: Scene,
  { ink, paper, side }: { ink: Colour; paper: Colour; side: number },
) {
  pen.place({ x: width * (0.5 + side * 0.3), y: height * 0.68, scale: height / 420 }, () => {
    const lake = pen.radial([paper, paper, [paper, 0]])
    pen.ellipse(0, 16, 190, 34, lake)
    pen.path('M-44 -8Q0 6 46 -12Q36 10 22 10H-24Q-38 8 -44 -8Z', ink)
    pen.path('M-18 -6V-20Q0 -30 20 -20V-7Z', ink)
    pen.line('M34 -8V-34', ink, 2.4)
    pen.circle(34, -36, 4.5, '#c9583f')
    pen.line('M-52 17h84M-30 23h40', ink, 1.4, { opacity: 0.5 })
  })
}

function drawBirds({ pen, width, height }: Scene, ink: Colour) {
  const [x, y] = [width * pen.between(0.36, 0.62), height * pen.between(0.12, 0.2)]
  pen.times(Math.floor(pen.between(0, 6)), index => {
    const size = 5 - index * 0.4
    pen.line(
      `M${x + index * 13} ${y + (index % 2) * 7 - index * 2}q${size * 0.6} ${-size * 0.7} ${size} 0q${size * 0.5} ${-size * 0.8} ${size * 1.1} ${-size * 0.1}`,
      ink,
      1.6,
    )
  })
}
