/*
 * Takes a picture apart into three planes of fractions and puts them together again as bytes;
 * between the two, light can be read and colours strengthened. Planes hold one value a pixel, row
 * by row.
 */
import type { Raster } from '../../pictures/kit/Raster'

/** Red, green and blue apart, 0 to 1. */
export type ColourPlanes = [Float32Array, Float32Array, Float32Array]

export function splitColours({ data, width, height }: Raster): ColourPlanes {
  const planes: ColourPlanes = [
    new Float32Array(width * height),
    new Float32Array(width * height),
    new Float32Array(width * height),
  ]
  for (let pixel = 0, at = 0; pixel < planes[0].length; pixel++) {
    for (const plane of planes) plane[pixel] = data[at++] / 255
  }
  return planes
}

export function joinColours([red, green, blue]: ColourPlanes, width: number): Raster {
  // Clamping matters, as strengthened colours can leave 0 to 1: 1.1 becomes 255 and -0.1 becomes
  // 0.
  const data = new Uint8ClampedArray(red.length * 3)
  for (let pixel = 0, at = 0; pixel < red.length; pixel++) {
    data[at++] = red[pixel] * 255
    data[at++] = green[pixel] * 255
    data[at++] = blue[pixel] * 255
  }
  return { data: new Uint8Array(data.buffer), width, height: red.length / width }
}

export function readLight([red, green, blue]: ColourPlanes): Float32Array {
  // The three factors add up to 1, so a grey keeps its value.
  return red.map((value, pixel) => value * 0.3 + green[pixel] * 0.59 + blue[pixel] * 0.11)
}

/** Makes colours stronger and leaves their light as it is. */
export function strengthen(colours: ColourPlanes, strength: number): ColourPlanes {
  // With light 0.5 and strength 1.5, a value of 0.7 moves to 0.8; strength 0 would leave grey.
  const light = readLight(colours)
  return colours.map(plane =>
    plane.map((value, pixel) => light[pixel] + (value - light[pixel]) * strength),
  ) as ColourPlanes
}
