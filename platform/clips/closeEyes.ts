import sharp from 'sharp'
import type { Sheet } from '../pictures/kit/Pen'
import type { Raster } from '../pictures/kit/Raster'
import type { Face, Point } from '../sight/Seen'
import { moveFace } from './moveFace'

/** Somebody who was cut out, with closed eyes; the corner says where they lay in the photo in which the faces are. */
export const closeEyes = (sheet: Sheet, faces: Face[], corner: Point): Promise<Sheet> =>
  changeFaces(sheet, faces, corner, (raster, face) => moveFace(raster, face, { blink: 1 }))

/** The same with any other change. */
export async function changeFaces(
  sheet: Sheet,
  faces: Face[],
  [left, top]: Point,
  change: (raster: Raster, face: Face) => Raster,
): Promise<Sheet> {
  const { width, height } = sheet
  const picture = sharp(sheet.file)
  const [data, shape] = await Promise.all([
    picture.clone().removeAlpha().raw().toBuffer(),
    picture.clone().extractChannel(3).raw().toBuffer(),
  ])
  const changed = faces.reduce<Raster>(
    (raster, face) => {
      const points = face.points.map(([x, y]): Point => [x - Math.floor(left), y - Math.floor(top)])
      return change(raster, { ...face, points })
    },
    { data: new Uint8Array(data), width, height },
  )
  const file = await sharp(changed.data, { raw: { width, height, channels: 3 } })
    .joinChannel(shape, { raw: { width, height, channels: 1 } })
    .png({ compressionLevel: 1 })
    .toBuffer()
  return { ...sheet, file }
}
