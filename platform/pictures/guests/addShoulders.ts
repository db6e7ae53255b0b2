import { fillShape, traceFace } from '../../sight/fillShape'
import { judgeFineness } from '../../sight/judgeFineness'
import { rise } from '../../sight/plane/rise'
import type { Photo, Point } from '../../sight/Seen'
import type { Neck } from '../heads/findNeck'
import { measureFace } from '../heads/measureFace'
import { channelsOf } from '../kit/colours'

/** The room that shoulders take, in lengths from the eyes to the chin: to each side of the neck, and below the chin. */
const ROOM = { side: 1.8, below: 1.5 }
/** Half the width of a neck, where it leaves the jaw and where it ends at the latest, in the same lengths. */
const NECK = { half: 0.47, start: -0.35, end: 0.3 }
/** Down to here a head is as wide as it is, above the chin. */
const HEAD = -0.75
/** Unlike skin and hair: something is worn over it. */
const CLOTH = '#4a5f8f'

/**
 * A face so close that nothing shows below it gets shoulders of the usual width, for clothes to lie on. A head that was
 * cut out with its `own` neck keeps that, and its hair may fall over them.
 */
export function addShoulders({ raster, seen }: Photo, own?: Neck): Photo {
  const [face] = seen.faces
  const { chin, length } = measureFace(face)
  const jawMiddle = (face.points[0][0] + face.points[16][0]) / 2
  const middle = own?.x ?? jawMiddle
  const neckHalf = own ? own.half / length : NECK.half
  const left = Math.max(0, Math.round(ROOM.side * length - middle))
  const right = Math.max(0, Math.round(middle + ROOM.side * length - raster.width))
  const [width, height] = [raster.width + left + right, Math.round(chin[1] + ROOM.below * length)]
  const jaw = fillShape(traceFace(face.points), raster, length / 40)
  const showHead = (x: number, below: number, pixel: number) => {
    const lower = Math.max(0, below - HEAD)
    if (own) return rise(1, 0.88, Math.hypot(x / 1.2, lower / 1.5))
    // Beside the jaw lie a collar and the ends of hair that the photo cuts off.
    return below < NECK.start ? rise(0.96, 0.82, Math.abs(x) + lower) : jaw[pixel]
  }
  const data = new Uint8Array(width * height * 3)
  const figure = new Float32Array(width * height)
  const [cloth, skin] = [CLOTH, face.skin].map(colour => channelsOf(colour))
  for (let y = 0, to = 0; y < height; y++) {
    const below = (y - chin[1]) / length
    // Shoulders fall away from the neck, which lies in the shade of the chin.
    const half = (0.5 + 1.35 * rise(-0.02, 0.85, below) + 0.3 * rise(0.7, 2, below)) * length
    const shade = 0.7 + 0.24 * rise(-0.1, 0.45, below)
    for (let x = 0; x < width; x++, to++) {
      const column = x - left
      const aside = Math.abs(column - middle)
      const isPhoto = column >= 0 && column < raster.width && y < raster.height
      const from = y * raster.width + column
      const cover = isPhoto ? seen.figure[from] * showHead((column - jawMiddle) / length, below, from) : 0
      // Behind the jaw of a turned head its corners would show.
      const nape = neckHalf * Math.sqrt(Math.max(0, 1 - (Math.min(0, below) / NECK.start) ** 4))
      const neck = below < NECK.start || below > NECK.end ? 0 : rise(nape + 0.02, nape - 0.02, aside / length)
      const shoulder = below > NECK.end / 2 ? rise(half + 2, half - 2, aside) : 0
      figure[to] = Math.max(cover, neck, shoulder)
      const round = shade * (1 - 0.3 * (aside / length / neckHalf) ** 2)
      for (let channel = 0; channel < 3; channel++) {
        const added = neck > 0.5 ? skin[channel] * round : cloth[channel]
        const photo = isPhoto ? raster.data[from * 3 + channel] : added
        data[to * 3 + channel] = added + (photo - added) * (neck || shoulder ? cover : 1)
      }
    }
  }
  const move = ([x, y]: Point): Point => [x + left, y]
  const faces = seen.faces.map(other => ({
    ...other,
    box: { ...other.box, x: other.box.x + left },
    points: other.points.map(move),
  }))
  const plain = { width, height, figure, faces }
  return { raster: { data, width, height }, seen: { ...plain, fine: judgeFineness(plain) } }
}
