/*
 * Draws the stage around the puppets in separate layers: the lit cloth, the tree and the frame
 * with its floor. Cloth and frame take their measures from the scene, while the tree goes where
 * the caller puts it. Only the cloth depends on time, and nothing is kept between calls.
 */
import type { Scene } from '../../pictures/kit/Scene'
import { sway } from '../motion'

const [DARK, THIN, LIGHT] = ['#1e0a09', '#7a2a10', '#ffcf80']

/** White cloth with a lamp behind it. */
export function drawCloth({ pen, width, height }: Scene, time: number) {
  // Two small sways are added so that the lamp flickers less evenly than with one.
  const lamp = 0.82 + sway(time, 5) * 0.012 + sway(time, 3, 0.4) * 0.012
  pen.cover(pen.radial(['#fff3c8', '#ffd27a', '#f0953a', '#a8431a', '#4a150f'], 0.5, 0.34, lamp))
  pen.place({ opacity: 0.06 }, () => {
    for (let y = 2; y < height; y += 3) pen.line(`M0 ${y}H${width}`, '#5a1f0c', 0.6)
    for (let x = 2; x < width; x += 3) pen.line(`M${x} 0V${height}`, '#5a1f0c', 0.6)
  })
}

/** The tree that stands on the stage from the beginning to the end: a leaf as tall as a puppet. */
export function drawTree({ pen }: Scene, x: number, y: number, turn: number) {
  const leaf =
    'M0 -190C14 -150 52 -112 52 -62C52 -32 36 -12 30 0H-30C-36 -12 -52 -32 -52 -62C-52 -112 -14 -150 0 -190Z'
  // The origin is the foot of the tree, so it turns about its base and rises 190 * 0.74, about
  // 141, above y.
  pen.place({ x, y, turn, scale: 0.74 }, () =>
    pen.blur(0.7, () => {
      pen.path(leaf, THIN, { stroke: DARK, 'stroke-width': 3.4 })
      pen.line('M0 0V-168', DARK, 5)
      for (const side of [-1, 1])
        for (let branch = 0; branch < 7; branch++) {
          // Branches are longest near the second and third and shorten towards the tip, as the
          // leaf does: about 37.7 for branch 2, 14.9 for branch 6.
          const [from, reach] = [-34 - branch * 19, (1 - Math.abs(branch - 1.6) / 7) * 40]
          const to = side * reach
          pen.line(
            `M0 ${from}C${to * 0.4} ${from - 2} ${to} ${from - 4} ${to} ${from - 14}C${to} ${from - 22} ${to * 0.6} ${from - 21} ${to * 0.62} ${from - 14}`,
            DARK,
            2.4,
          )
          pen.circle(to * 0.82, from - 14, 1.8, LIGHT)
          pen.circle(to * 0.45, from - 8, 1.5, LIGHT)
          pen.circle(to * 0.5, from + 4, 1.2, LIGHT)
        }
      pen.path('M-14 0V-18L0 -30L14 -18V0Z', DARK)
      pen.path('M-5 0V-13Q0 -19 5 -13V0Z', LIGHT)
    }),
  )
}

/** The carved frame, and the soft trunk in which the puppets stand. */
export function drawFrame({ pen, width, height }: Scene) {
  const floor = height * 0.9
  // The height given is that of the whole scene, so the strip runs on past the lower edge.
  pen.rect(0, floor, width, height, pen.linear(['#2b0f0b', '#120605']))
  pen.line(`M0 ${floor}H${width}`, '#8a3a16', 1.4)
  for (let x = 9; x < width; x += 18) {
    pen.path(
      `M${x - 7} ${floor + 20}Q${x} ${floor + 6} ${x + 7} ${floor + 20}Q${x} ${floor + 15} ${x - 7} ${floor + 20}Z`,
      '#6a2a12',
    )
    pen.circle(x, floor + 25, 1.3, '#a8501e')
  }
  pen.rect(0, 0, width, 9, '#1a0807')
  // The posts come after the ornaments and cover the part of the row that reaches under them.
  for (const x of [0, width - 8]) pen.rect(x, 0, 8, height, '#1a0807')
}
