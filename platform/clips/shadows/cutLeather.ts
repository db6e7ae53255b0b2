import sharp from 'sharp'
import type { Sheet } from '../../pictures/kit/Pen'
import { fillShape, traceFace } from '../../sight/fillShape'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Point } from '../../sight/Seen'

/** Where no light comes through, and where thin leather glows. */
const [OPAQUE, THIN] = [
  [30, 10, 9],
  [150, 52, 16],
]
/** How much the edges in a face count, so that eyes and glasses are cut in any light. */
const EDGES = 3.2
/** How far up a forehead there is only skin. */
const FOREHEAD = 0.3
/** How wide the rim is that holds all of it together, in parts of the size. */
const RIM = 0.009

/** How far light and shade reach on a face, in parts of the size: a knife follows lines, not those. Only a beard is darker than all of them. */
const SHADE = { reach: 0.03, least: 0.74, depth: 230 }
/** How dark lines are cut out, and how dark they let no light through. */
const LINES = { open: [-25, -14], glow: [-36, -26] } as const
const SOFT = 0.014
/** Stubble and freckles are larger crumbs than those elsewhere. */
const CRUMBS = 1.7

/** Somebody's head as a knife cuts it from leather: what is light lets the lamp through. `points` are those of a face. */
export async function cutLeather({ file, width, height }: Sheet, points?: Point[]): Promise<Sheet> {
  const data = await sharp(file).ensureAlpha().raw().toBuffer()
  const shape = new Float32Array(width * height)
  const light = new Float32Array(width * height)
  for (let pixel = 0; pixel < shape.length; pixel++) {
    shape[pixel] = rise(0.3, 0.7, data[pixel * 4 + 3] / 255)
    light[pixel] = data[pixel * 4] * 0.4 + data[pixel * 4 + 1] * 0.5 + data[pixel * 4 + 2] * 0.1
  }
  const size = Math.max(width, height)
  const blur = (reach: number) => blurWithin(light, shape, width, Math.max(1, Math.round(size * reach)))
  const [fine, coarse, wide] = [blur(0.0035), blur(0.012), blur(0.12)]
  const tone = fine.map(
    (value, pixel) => value + (value - coarse[pixel]) * EDGES - (wide[pixel] - 128) * 0.55,
  )
  const lit = tone.filter((_, pixel) => shape[pixel] > 0.9).toSorted()
  const [low, high] = [0.34, 0.56].map(part => lit[Math.floor(lit.length * part)] ?? 128)
  const [dark, open] = [low, high].map(level =>
    smooth(
      tone.map(value => rise(level - 9, level + 9, value)),
      width,
      size,
    ),
  )
  if (points) {
    const face = blurPlane(
      fillShape(traceFace(points, FOREHEAD), { width, height }),
      width,
      Math.max(1, Math.round(size * SOFT)),
    )
    const [near, around] = [blur(SHADE.reach), blur(0.2)]
    const lines = face.map((value, pixel) => {
      if (!value) return 0
      const shade = Math.min(0, near[pixel] / Math.max(1, around[pixel]) - SHADE.least) * SHADE.depth
      return (fine[pixel] - near[pixel]) * 2.4 + shade
    })
    const cut = ([from, to]: readonly [number, number]) =>
      smooth(
        lines.map(value => rise(from, to, value)),
        width,
        size * CRUMBS,
      )
    const [faceOpen, faceDark] = [cut(LINES.open), cut(LINES.glow)]
    for (let pixel = 0; pixel < face.length; pixel++) {
      open[pixel] += (faceOpen[pixel] - open[pixel]) * face[pixel]
      dark[pixel] += (faceDark[pixel] - dark[pixel]) * face[pixel]
    }
  }
  const inner = blurPlane(shape, width, Math.max(1, Math.round(size * RIM)))
  const cut = new Uint8Array(width * height * 4)
  for (let pixel = 0; pixel < shape.length; pixel++) {
    const rim = rise(0.97, 0.8, inner[pixel])
    const glow = dark[pixel] * (1 - rim)
    for (const channel of [0, 1, 2])
      cut[pixel * 4 + channel] = OPAQUE[channel] + (THIN[channel] - OPAQUE[channel]) * glow
    cut[pixel * 4 + 3] = shape[pixel] * (1 - open[pixel] * (1 - rim) * 0.93) * 255
  }
  const raw = { width, height, channels: 4 } as const
  return { file: await sharp(cut, { raw }).png({ compressionLevel: 1 }).toBuffer(), width, height }
}

/** What lies around a head has no part in it. */
function blurWithin(plane: Float32Array, shape: Float32Array, width: number, radius: number): Float32Array {
  const sums = blurPlane(
    plane.map((value, pixel) => value * shape[pixel]),
    width,
    radius,
  )
  const shares = blurPlane(shape, width, radius)
  return sums.map((value, pixel) => value / Math.max(0.02, shares[pixel]))
}

/** No knife cuts crumbs. */
const smooth = (plane: Float32Array, width: number, size: number) =>
  blurPlane(plane, width, Math.max(1, Math.round(size * 0.0035))).map(value => rise(0.3, 0.7, value))
