/*
 * Cuts the people out of a photo and sets them before a drawn ground. drawRays paints that ground
 * from the palette, centred on the faces; the loop then darkens it with a shadow, lays a white
 * border round the figure and blends the figure over it. The figure is the photo in stepped tones
 * with printed dots and ink lines, eased towards finer colours where fine is high. Both dot
 * patterns come from cover.
 */
import { channelsOf } from '../../pictures/kit/colours'
import { averagePlane, blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, splitColours, strengthen } from '../plane/colourPlanes'
import { drawContours } from '../plane/drawContours'
import { findFlow } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { rise } from '../plane/rise'
import type { Seen } from '../Seen'
import type { Treatment } from './Treatment'

/**
 * Dots first, rays second; drawRays falls back on these for an entry the palette lacks.
 */
const COLOURS = ['#ff2e63', '#ffd23f']
const SHADOW = [0.15, 0.05, 0.2]
/**
 * Has to be a whole number: atan2 jumps by a full turn to the left of the centre, and only then do
 * the rays meet there.
 */
const RAYS = 14

/** People as a cut-out with ink lines and few tones, in front of rays and printed dots. */
export const popArt: Treatment = (photo, { figure, fine, faces }, palette = COLOURS) => {
  const { width, height } = photo
  const unit = Math.max(width, height) / 1024
  const raw = splitColours(photo)
  const light = readLight(raw)
  const areas = strengthen(flattenColours(raw, width, 4, 0.0008, 3), 1.5)
  const areaLight = readLight(areas)
  const careful = flattenColours(raw, width, 2, 0.001)
  const pen = { width: 1.3, ink: 24, least: 0.16, sharpness: 5, length: 9 }
  const lines = drawContours(light, width, findFlow(light, width, 3), pen)
  const rim = averagePlane(averagePlane(figure, width, Math.round(13 * unit)), width, Math.round(6 * unit))
  const drop = blurPlane(figure, width, Math.round(10 * unit))
  const ground = drawRays({ width, height, faces }, palette)
  const result = ground.map(plane => new Float32Array(plane.length)) as ColourPlanes
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const x = pixel % width
    const y = (pixel - x) / width
    // Reading the mask from up and left makes the shadow fall down and to the right. Row and
    // column are limited separately, so a place at the left edge does not read from the row
    // before.
    const above = Math.max(0, Math.round(y - 14 * unit)) * width + Math.max(0, Math.round(x - 12 * unit))
    const shadow = rise(0.2, 0.6, drop[above]) * 0.45
    const border = rise(0.05, 0.09, rim[pixel])
    const tone = areaLight[pixel]
    // One factor for the three channels keeps the hue. A tone of 0.5 becomes 0.53, steps to 0.6
    // and gives 1.2; the 0.04 keeps black from dividing by zero.
    const step = stepTone(Math.min(1, tone * 1.06)) / Math.max(0.04, tone)
    const care = rise(0.6, 1, fine[pixel]) * 0.6
    const dots = cover(x, y, 7 * unit, Math.min(0.5, Math.max(0, (0.62 - tone) * 1.1))) * (1 - care) * 0.16
    for (let channel = 0; channel < 3; channel++) {
      const lit = ground[channel][pixel] * (1 - shadow) + SHADOW[channel] * shadow
      const back = lit + (1 - lit) * border
      const flat = Math.min(1, areas[channel][pixel] * step)
      const shaded = (flat + (careful[channel][pixel] - flat) * care) * (1 - dots * (channel === 2 ? 0.6 : 1))
      const front = shaded * (1 - lines[pixel] * 0.93)
      result[channel][pixel] = back + (front - back) * figure[pixel]
    }
  }
  return joinColours(result, width)
}

/** Five tones with soft steps between them. */
function stepTone(tone: number): number {
  const level = Math.floor(tone * 5)
  return (level + rise(0.35, 0.65, tone * 5 - level)) / 5
}

/** Rays that start behind the faces, and dots that grow towards the corners. */
function drawRays({ width, height, faces }: Pick<Seen, 'width' | 'height' | 'faces'>, palette: string[]) {
  const unit = Math.max(width, height) / 1024
  const [dotColour, rayColour] = [palette[0] ?? COLOURS[0], palette[1] ?? COLOURS[1]].map(colour =>
    channelsOf(colour).map(value => value / 255),
  )
  // Without faces the middle of the picture takes their place; dividing by their number would give
  // NaN.
  const middle = (at: (face: Seen['faces'][number]) => number, side: number) =>
    faces.length ? faces.reduce((sum, face) => sum + at(face), 0) / faces.length : side / 2
  const x0 = middle(({ box }) => box.x + box.width / 2, width)
  const y0 = middle(({ box }) => box.y + box.height / 2, height)
  const planes = [0, 1, 2].map(() => new Float32Array(width * height)) as ColourPlanes
  for (let y = 0, pixel = 0; y < height; y++) {
    for (let x = 0; x < width; x++, pixel++) {
      const ray = rise(-0.02, 0.02, Math.sin(Math.atan2(y - y0, x - x0) * RAYS) * 0.3)
      const distance = Math.hypot(x - x0, y - y0) / width
      // The size stays 0 up to about 0.22 widths from the centre; at 0.5 widths it is 0.325.
      const dot = cover(x, y, 13 * unit, Math.min(0.62, Math.max(0, distance * 1.15 - 0.25)))
      for (let channel = 0; channel < 3; channel++) {
        const base = rayColour[channel] + (1 - rayColour[channel]) * 0.35 * ray
        planes[channel][pixel] = base + (dotColour[channel] - base) * dot
      }
    }
  }
  return planes
}

/** How much a dot of this size covers a place, on a screen that is turned by half a right angle. */
function cover(x: number, y: number, cell: number, size: number): number {
  // Sums and differences of x and y turn the grid, which puts neighbouring dot centres cell / 1.41
  // pixels apart. At a size of 0.5 the dots touch.
  const [u, v] = [(x + y) / cell, (x - y) / cell]
  return rise(0.03, -0.03, Math.hypot(u - Math.round(u), v - Math.round(v)) - size)
}
