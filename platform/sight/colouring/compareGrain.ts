import { blurPlane } from '../plane/blurPlane'

/** How rough each place is beside the ground near it, and how much ground there is. */
export function compareGrain(figure: Float32Array, light: Float32Array, width: number) {
  const around = blurPlane(light, width, 2)
  const rough = blurPlane(
    light.map((value, pixel) => Math.abs(value - around[pixel]) / (around[pixel] + 0.1)),
    width,
    Math.max(2, Math.round(width / 150)),
  )
  const ground = figure.map(value => (value < 0.05 ? 1 : 0))
  const reach = Math.round(width / 7)
  const near = blurPlane(ground, width, reach)
  const grain = blurPlane(
    rough.map((value, pixel) => value * ground[pixel]),
    width,
    reach,
  )
  return { near, share: rough.map((value, pixel) => (value * near[pixel]) / (grain[pixel] + 1e-6)) }
}
