import { measureFace, measureTurn } from '../pictures/heads/measureFace'
import type { Raster } from '../pictures/kit/Raster'
import { middleOf } from './middleOf'
import type { Face } from './Seen'

/** From here on the further rim of somebody's glasses stands out before the wall. */
const ASIDE = 0.2
/** All in lengths from the eyes to the chin: between which heights a rim is looked for, how far it may stand out, and where the wall is certain. */
const [TOP, BOTTOM, OUT, WALL] = [-0.24, 0.32, 0.26, [0.3, 0.34, 0.38, 0.42]]
/** How far from its eye a cheek ends. */
const CHEEK = 0.5
/** How much a rim differs from the wall, and how much a wall may differ from itself, 0 to 255. */
const [RIM, CALM] = [48, 26]
/** In so many of its rows a rim is seen at least. */
const LEAST = 0.3

/** The nets see faces, and cut off what stands out before them: glasses stay whole where the wall is calm. */
export function keepFrames(photo: Raster, figure: Float32Array, faces: Face[]) {
  for (const face of faces) if (face.hasGlasses) keepFrame(photo, figure, face)
}

function keepFrame({ data, width, height }: Raster, figure: Float32Array, face: Face) {
  const turn = measureTurn(face)
  const { eyes, length } = measureFace(face)
  if (Math.abs(turn) < ASIDE) return
  const side = Math.sign(turn)
  const start = Math.round(middleOf(side > 0 ? face.points.slice(42, 48) : face.points.slice(36, 42))[0])
  const read = (x: number, y: number) => data.subarray((y * width + x) * 3, (y * width + x) * 3 + 3)
  const differ = (one: ArrayLike<number>, other: ArrayLike<number>) =>
    Math.max(...[0, 1, 2].map(channel => Math.abs(one[channel] - other[channel])))
  const [first, last] = [eyes[1] + TOP * length, eyes[1] + BOTTOM * length].map(Math.round)
  if (first < 0 || last >= height) return
  const rows: { y: number; edge: number; reach: number }[] = []
  for (let y = first; y <= last; y++) {
    let edge = start
    while (edge > 0 && edge < width - 1 && figure[y * width + edge] > 0.5) edge += side
    const walls = WALL.map(far => Math.round(edge + side * far * length))
    const isSeen = walls.every(x => x >= 0 && x < width && figure[y * width + x] < 0.5)
    if (!isSeen || Math.abs(edge - start) > CHEEK * length) return
    const [wall, ...others] = walls.map(x => read(x, y))
    if (others.some(other => differ(wall, other) > CALM)) return
    let reach = Math.round(OUT * length)
    while (reach > 0 && differ(read(edge + side * reach, y), wall) < RIM) reach--
    rows.push({ y, edge, reach })
  }
  if (rows.filter(({ reach }) => reach > length * 0.03).length < rows.length * LEAST) return
  for (const { y, edge, reach } of rows)
    for (let out = -2; out <= reach; out++) figure[y * width + edge + side * out] = 1
}
