/*
 * Renders solids over a photo by tracing a ray through each pixel of a given part, then smoothing
 * outlines with four rays instead of one. The share of rays that hit a solid becomes the new
 * figure, which also tells matchGrain where something was drawn. The photo passed in keeps its own
 * pixels.
 */
import type { Box, Photo } from '../../sight/Seen'
import { clamp } from '../kit/Raster'
import type { Piece } from './furniture'
import { matchGrain } from './matchGrain'
import { type Camera, type Hit, type Light, traceSolids } from './traceSolids'

const CORNERS = [
  [0.25, 0.25],
  [0.75, 0.25],
  [0.25, 0.75],
  [0.75, 0.75],
]

/** Draws solids into that part of a photo; they become what it is about. */
export function drawPieces(photo: Photo, pieces: Piece[], camera: Camera, light: Light, part: Box): Photo {
  const { width, height } = photo.raster
  const data = Uint8Array.from(photo.raster.data)
  const figure = new Float32Array(width * height)
  const trace = traceSolids(pieces, camera, light)
  // The part is clipped to the photo: x = -10 with a width of 100 leaves left = 0 and across = 90.
  const [left, top] = [Math.max(0, Math.round(part.x)), Math.max(0, Math.round(part.y))]
  const across = Math.min(width, Math.round(part.x + part.width)) - left
  const down = Math.min(height, Math.round(part.y + part.height)) - top
  // Filled row by row, so index % across gives the column again and the neighbours above and below
  // are across entries away.
  const hits: Hit[] = []
  for (let y = 0; y < down; y++)
    for (let x = 0; x < across; x++) hits.push(trace(left + x + 0.5, top + y + 0.5))
  for (const [index, hit] of hits.entries()) {
    // Edges are looked at four times, all else once.
    const isEdge = [-across, -1, 1, across].some(step => {
      const beside = hits[index + step]
      return beside && beside.solid !== hit.solid
    })
    const [x, y] = [left + (index % across), top + Math.floor(index / across)]
    const parts = isEdge ? CORNERS.map(([aside, below]) => trace(x + aside, y + below)) : [hit]
    const pixel = y * width + x
    for (const channel of [0, 1, 2]) {
      const at = pixel * 3 + channel
      // Each ray keeps some of the photo and adds its own colour; data[at] is written only after
      // all of them have read it.
      const sum = parts.reduce((total, { keep, colour }) => total + data[at] * keep + colour[channel], 0)
      data[at] = clamp(sum / parts.length)
    }
    figure[pixel] = parts.filter(({ solid }) => solid).length / parts.length
  }
  const raster = matchGrain({ data, width, height }, photo.raster, figure)
  return { raster, seen: { ...photo.seen, figure } }
}
