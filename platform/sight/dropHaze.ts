import { blurPlane } from './plane/blurPlane'
import { rise } from './plane/rise'
import type { Face } from './Seen'

/** How far thin hair and soft edges reach from what is certain, in heights of the face. */
const REACH = 0.14
const CERTAIN = 0.9
/** How wide somebody is below their chin to each side, at least and at most, in the same heights. */
const BODY = { least: 0.8, most: 1.4 }

/**
 * What is half there far from anybody was blurred in the photo, and is no part of them. Below one of several faces it is
 * whoever stands behind the others.
 */
export function dropHaze(figure: Float32Array, width: number, faces: Face[]) {
  if (!faces.length) return
  const tall = Math.min(...faces.map(({ box }) => box.height))
  const certain = figure.map(value => (value > CERTAIN ? 1 : 0))
  const near = blurPlane(certain, width, Math.max(2, Math.round((tall * REACH) / 2)))
  const findBody = (x: number, y: number) =>
    Math.max(
      ...faces.map(({ points: { 8: chin }, box }) =>
        y < chin[1] ? 0 : rise(BODY.most, BODY.least, Math.abs(x - chin[0]) / box.height),
      ),
    )
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const value = figure[pixel]
    if (!value || value > CERTAIN) continue
    const alone = value * rise(0.02, 0.2, near[pixel])
    const body = faces.length > 1 ? findBody(pixel % width, Math.floor(pixel / width)) : 0
    figure[pixel] = alone + (Math.max(value, rise(0.2, 0.5, value)) - alone) * body
  }
}
