import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'
import { createRandom } from '../kit/chance'
import { Pen } from '../kit/Pen'
import { type Raster, readRaster, toSharp } from '../kit/Raster'

const [FLAKES, TRIES] = [190, 16000]
/** Most flakes are as fine as dust, and few are large. */
const [FINEST, LARGEST] = [0.003, 0.017]

/** What has fallen on somebody lies where nothing is above it, and not on a warm face. */
export async function snowOnHair({ raster, seen }: Photo): Promise<Raster> {
  const { width, height, figure, fine, faces } = seen
  const random = createRandom(5)
  const length = Math.max(40, ...faces.map(face => measureFace(face).length))
  const pen = new Pen(3, width, height)
  let count = 0
  for (let index = 0; index < TRIES && count < FLAKES; index++) {
    const [x, y, depth, size] = [random() * width, random() * height, random() ** 2.6, random()]
    const at = (up: number) => Math.max(0, Math.floor(y - up)) * width + Math.floor(x)
    if (figure[at(0)] < 0.95 || fine[at(0)] > 0.5 || y < 4) continue
    if (figure[at(length * (0.03 + depth * 0.5))] > 0.3) continue
    count++
    const radius = length * (FINEST + size ** 5 * (LARGEST - FINEST))
    pen.glow(x, y, radius * 2, '#ffffff', 0.5)
    pen.ellipse(x, y, radius * 0.9, radius * 0.7, '#ffffff', {
      opacity: 0.35 + size * 0.5,
      transform: `rotate(${index % 180} ${x} ${y})`,
    })
  }
  return readRaster(toSharp(raster).composite([{ input: pen.svg('all', width, height) }]))
}
