/*
 * Puts one photo's face into another, working only on the area around each head. The target's skin
 * is tinted for the new face first. Then the other photo's colours, and a mask of what may come
 * along, are fitted together onto the target's points, matched to its light and blended in by a
 * soft cover. The result is pasted back at the `area` that `cutHead` took it from.
 */
import type { Raster } from '../pictures/kit/Raster'
import { cutPlane, cutRaster, pasteRaster } from './cutRaster'
import { fillShape, traceFace } from './fillShape'
import { findSkin, REACH } from './findSkin'
import { fitFace } from './fitFace'
import { middleOf } from './middleOf'
import { blurPlane } from './plane/blurPlane'
import { type ColourPlanes, joinColours, splitColours } from './plane/colourPlanes'
import { rise } from './plane/rise'
import type { Box, Face, Photo, Point } from './Seen'
import { tintSkin } from './tintSkin'

/** Higher up there may be hair, on either side. */
const FOREHEAD = 0.14

/**
 * The mask, the raster and the points of `face` count from the corner of `area`; `face.box` still
 * counts from that of the whole photo.
 */
type Head = { raster: Raster; face: Face; skin: Float32Array; area: Box }

/** Puts somebody's face onto a face in another picture, with the skin that belongs to it. */
export function swapFace(target: Photo, face: Face, source: Photo, sourceFace: Face): Raster {
  const [here, there] = [cutHead(target, face), cutHead(source, sourceFace)]
  const { width } = here.raster
  const outline = traceFace(here.face.points, FOREHEAD)
  const side = Math.hypot(outline[16][0] - outline[0][0], outline[16][1] - outline[0][1])
  const whole = fillShape(outline, here.raster)
  // The whole face counts as skin here, so that gaps in what was found are tinted too.
  const skin = blurPlane(
    here.skin.map((value, pixel) => Math.max(value, whole[pixel])),
    width,
    Math.max(1, Math.round(side / 60)),
  )
  const ground = tintSkin(splitColours(here.raster), skin, face, sourceFace)
  const cover = fillShape(shrink(outline, 0.95), here.raster, side / 26)
  // The mask travels as a fourth layer, so it is fitted just like the colours it belongs to.
  const layers = [...splitColours(there.raster), keepFeatures(there)]
  const points: [Point[], Point[]] = [there.face.points, here.face.points]
  // `lightFace` reads the fitted colours under `whole`, the blend reads them under `cover`, so
  // both shapes are joined.
  const place = whole.map((value, pixel) => Math.max(value, cover[pixel]))
  const [red, green, blue, kept] = fitFace(layers, there.raster, points, FOREHEAD, place, width)
  const softKept = blurPlane(kept, width, Math.max(1, Math.round(side / 40)))
  const share = cover.map((value, pixel) => value * rise(0.35, 0.8, softKept[pixel]))
  const lit = lightFace([red, green, blue], ground, { whole, width, side })
  // A share of 0 leaves the tinted ground, 1 gives the lit face.
  const result = ground.map((plane, channel) =>
    plane.map((value, pixel) => value + (lit[channel][pixel] - value) * share[pixel]),
  ) as ColourPlanes
  return pasteRaster(target.raster, joinColours(result, width), here.area)
}

/** The part of a photo in which somebody's skin may show. */
function cutHead({ raster, seen }: Photo, face: Face): Head {
  const { x, y, width, height } = face.box
  const left = Math.max(0, Math.floor(x + width / 2 - width * REACH))
  const top = Math.max(0, Math.floor(y - height * 0.5))
  const right = Math.min(raster.width, Math.ceil(x + width / 2 + width * REACH))
  const bottom = Math.min(raster.height, Math.ceil(y + height * (1 + REACH)))
  const area = { x: left, y: top, width: right - left, height: bottom - top }
  const move = (other: Face): Face => ({
    ...other,
    points: other.points.map(([px, py]) => [px - left, py - top]),
  })
  const part = cutRaster(raster, area)
  const moved = move(face)
  // Faces are told apart by identity: `face` must be an element of `seen.faces` itself, or the
  // same person would also be among the others.
  const others = seen.faces.filter(other => other !== face).map(move)
  return {
    raster: part,
    face: moved,
    skin: findSkin(part, cutPlane(seen.figure, seen, area), moved, others),
    area,
  }
}

/** What comes along: skin, and all from the brows to the chin. Locks and the ground beside a turned head stay. */
function keepFeatures({ raster, face: { points }, skin }: Head): Float32Array {
  // Points 17 to 26 run one way along the brows and 14 down to 2 the other way along the jaw,
  // which closes the ring without a crossing.
  const outline = shrink([...points.slice(17, 27), ...points.slice(2, 15).reverse()], 0.84)
  const side = Math.hypot(points[16][0] - points[0][0], points[16][1] - points[0][1])
  const features = fillShape(outline, raster, side / 30)
  return skin.map((value, pixel) => Math.max(value, features[pixel]))
}

function shrink(outline: Point[], factor: number): Point[] {
  const [x0, y0] = middleOf(outline)
  return outline.map(([x, y]) => [x0 + (x - x0) * factor, y0 + (y - y0) * factor])
}

type Place = { whole: Float32Array; width: number; side: number }

/** The light of the place falls on the new face too: both are compared where they are soft. */
function lightFace(face: ColourPlanes, ground: ColourPlanes, { whole, width, side }: Place): ColourPlanes {
  // Wide enough to compare broad light rather than features: a side of 140 gives 50.
  const reach = Math.max(2, Math.round(side / 2.8))
  const soften = (plane: Float32Array) =>
    blurPlane(
      plane.map((value, pixel) => value * whole[pixel]),
      width,
      reach,
    )
  return face.map((plane, channel) => {
    const [here, there] = [soften(ground[channel]), soften(plane)]
    return plane.map((value, pixel) => {
      // The small summand turns 0 by 0 into 1. A ground of 0.3 and a face of 0.2 give 0.302 /
      // 0.202, about 1.5; 0.5 and 0.1 would give 4.9, which is held at 2.
      const light = (here[pixel] + 0.002) / (there[pixel] + 0.002)
      return value * Math.min(2, Math.max(0.45, light))
    })
  }) as ColourPlanes
}
