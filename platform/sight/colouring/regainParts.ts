import { flood } from '../pieces'
import { blurPlane } from '../plane/blurPlane'
import { rise } from '../plane/rise'

/** What is no grass, beside the grass around it: in how rough it is, and in how light or dark. */
const [SMOOTH, ROUGH, UNLIKE] = [0.42, 2, 1.4]

/** Ears, tails and legs that were taken for grass: smoother or rougher than that, lighter or darker, and joined on. */
export function regainFur(figure: Float32Array, light: Float32Array, width: number): Float32Array {
  const { share } = compareGrain(figure, light, width)
  const unlike = compareLight(figure, light, width)
  const near = blurPlane(figure, width, Math.round(width / 10))
  const starts = Array.from(figure.keys()).filter(pixel => figure[pixel] > 0.5)
  // What is smooth above an animal is a blurred distance. Tails and legs hang lower.
  const low = (starts[0] ?? 0) * 0.75 + (starts.at(-1) ?? 0) * 0.25
  const isFur = (pixel: number) =>
    (near[pixel] > 0.004 && share[pixel] > ROUGH) ||
    (near[pixel] > 0.006 && unlike[pixel] > UNLIKE) ||
    (near[pixel] > 0.016 && pixel > low && share[pixel] < SMOOTH)
  return joinParts(figure, width, isFur)
}

/** The figure with what hangs on it and is like nothing behind it. */
function joinParts(figure: Float32Array, width: number, isPart: (pixel: number) => boolean): Float32Array {
  const likely = figure.map((value, pixel) => (value > 0.5 || isPart(pixel) ? 1 : 0))
  // Where a dark hoof goes over into a light leg, one line is as light as the grass.
  const joined = blurPlane(likely, width, Math.round(width / 130))
  // A face between ears and neck is as light as the grass in places.
  const around = blurPlane(likely, width, Math.round(width / 60))
  const starts = Array.from(figure.keys()).filter(pixel => figure[pixel] > 0.5)
  const reached = flood(starts, width, figure.length, pixel => joined[pixel] > 0.2 || around[pixel] > 0.34)
  // What was joined over gaps goes beyond its edges by as much.
  const added = blurPlane(Float32Array.from(reached), width, Math.round(width / 130))
  return figure.map((value, pixel) => Math.max(value, rise(0.75, 0.95, added[pixel])))
}

/** How much lighter or darker each place is than the ground near it, beside how much that varies. */
function compareLight(figure: Float32Array, light: Float32Array, width: number): Float32Array {
  const reach = Math.round(width / 7)
  const around = blurPlane(light, width, 3)
  const ground = figure.map(value => (value < 0.05 ? 1 : 0))
  const [near, mean, square] = [
    ground,
    ground.map((value, pixel) => value * around[pixel]),
    ground.map((value, pixel) => value * around[pixel] ** 2),
  ].map(plane => blurPlane(plane, width, reach))
  return around.map((value, pixel) => {
    const middle = mean[pixel] / (near[pixel] + 1e-6)
    const spread = Math.sqrt(Math.max(0, square[pixel] / (near[pixel] + 1e-6) - middle ** 2))
    return Math.abs(value - middle) / (spread + 0.03)
  })
}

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
