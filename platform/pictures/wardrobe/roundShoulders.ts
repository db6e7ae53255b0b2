import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Seen } from '../../sight/Seen'

/** How small dents and bumps are that go, in lengths from the eyes to the chin. */
const ROUND = 0.1
/** So much of what lies around must be cloth: hands and hair keep their outlines. */
const [LEAST, SURE] = [0.8, 0.94]

/** Where shoulders may begin, above the chin. */
const HIGHEST = 0.35

type Shoulders = { cover: Float32Array; chin: number; length: number }

/**
 * The outline of somebody in new clothes: what they wore before may have been rough or hard to tell from the wall.
 * `clothed` is where nothing but cloth lies.
 */
export function roundShoulders({ figure, width }: Seen, { cover, chin, length }: Shoulders) {
  const radius = Math.max(1, Math.round(length * ROUND))
  const [body, cloth] = [figure, cover.map((value, pixel) => value * figure[pixel])].map(plane =>
    blurPlane(plane, width, radius),
  )
  const clothed = new Float32Array(figure.length)
  const rounded = Float32Array.from(figure)
  for (let pixel = Math.max(0, Math.round(chin - HIGHEST * length)) * width; pixel < figure.length; pixel++) {
    if (body[pixel] < 0.05) continue
    const share = rise(LEAST, SURE, cloth[pixel] / body[pixel])
    clothed[pixel] = share
    rounded[pixel] += (rise(0.42, 0.58, body[pixel]) - figure[pixel]) * share
  }
  return { figure: rounded, clothed }
}
