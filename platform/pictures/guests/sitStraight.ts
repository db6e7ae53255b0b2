import { judgeFineness } from '../../sight/judgeFineness'
import { rise } from '../../sight/plane/rise'
import type { Photo, Point } from '../../sight/Seen'
import { solidity, spreadColours } from '../../sight/spreadColours'
import { channelsOf } from '../kit/colours'
import { extendPhoto } from './extendPhoto'
import { measureFace } from './measureFace'

const SIZE = { width: 768, height: 1024 }
/** From the eyes to the chin, as a share of the height; and where the eyes lie. */
const FACE = 0.22
const EYES = 0.42
const CLOSEST_FACE = 0.33

/** Head and shoulders as offices want them: upright, in the middle, on plain ground. */
export function sitStraight(photo: Photo, ground: string): Photo {
  const { raster, seen, real } = extendPhoto(photo)
  const { width, height } = SIZE
  const { eyes, chin, lean } = measureFace(seen.faces[0])
  const length = Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])
  // Where a photo ends early the picture comes closer, before anybody gets a chest that is made up.
  const ending = Math.max((real.height - eyes[1]) / (height * (1 - EYES)), length / (height * CLOSEST_FACE))
  const scale = Math.min(length / (height * FACE), ending)
  const turn = (lean * Math.PI) / 180
  const [cos, sin] = [Math.cos(turn) * scale, Math.sin(turn) * scale]
  const inner = spreadColours(raster, seen.figure)
  const plain = channelsOf(ground)
  const data = new Uint8Array(width * height * 3)
  const figure = new Float32Array(width * height)
  for (let y = 0, to = 0; y < height; y++) {
    for (let x = 0; x < width; x++, to++) {
      const [across, down] = [x - width / 2, y - height * EYES]
      const fromX = eyes[0] + across * cos - down * sin
      const fromY = Math.min(raster.height - 1.01, eyes[1] + across * sin + down * cos)
      const isInside = fromX >= 0 && fromY >= 0 && fromX < raster.width - 1
      const at = isInside ? (fromY | 0) * raster.width + (fromX | 0) : 0
      const [right, below] = [fromX % 1, fromY % 1]
      const read = (plane: ArrayLike<number>, step = 1, channel = 0) => {
        const [first, second] = [at * step + channel, (at + raster.width) * step + channel]
        const upper = plane[first] + (plane[first + step] - plane[first]) * right
        return upper + (plane[second] + (plane[second + step] - plane[second]) * right - upper) * below
      }
      const cover = isInside ? rise(0.08, 0.92, read(seen.figure)) : 0
      const own = solidity(cover)
      figure[to] = cover
      for (let channel = 0; channel < 3; channel++) {
        const back = Math.min(255, plain[channel] * (1.02 - (0.06 * y) / height))
        const front = cover ? read(raster.data, 3, channel) * own + read(inner[channel]) * (1 - own) : 0
        data[to * 3 + channel] = back + (front - back) * cover
      }
    }
  }
  const move = ([x, y]: Point): Point => {
    const [across, down] = [(x - eyes[0]) / scale ** 2, (y - eyes[1]) / scale ** 2]
    return [width / 2 + across * cos + down * sin, height * EYES + down * cos - across * sin]
  }
  const [{ box, points, ...face }] = seen.faces
  const [left, top] = move([box.x, box.y])
  const size = { width: box.width / scale, height: box.height / scale }
  const faces = [{ ...face, box: { x: left, y: top, ...size }, points: points.map(move) }]
  const plainSeen = { width, height, figure, faces }
  return { raster: { data, width, height }, seen: { ...plainSeen, fine: judgeFineness(plainSeen) } }
}
