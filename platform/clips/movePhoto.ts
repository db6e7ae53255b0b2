/*
 * Makes single frames of a living photo out of a still one. `breatheAt` shifts the pixels by
 * smooth noise into a new raster and lays dust over it; `winkAt` takes that result and has
 * `moveFace` bend the first face in it. `frameFaces` stands apart and only chooses which part of
 * the photo to show. The given raster is never written to, so each moment can start from the same
 * photo.
 */
import { createRandom } from '../pictures/kit/chance'
import { noiseOf, type Raster } from '../pictures/kit/Raster'
import type { Photo } from '../sight/Seen'
import { sway } from './motion'
import { moveFace } from './moveFace'

/** The part of a photo that fills the film, around the faces if it has any. */
export function frameFaces({ raster, seen }: Photo, across: number, down: number) {
  // Photo pixels per unit of the film; the smaller ratio keeps the frame inside the photo. A photo
  // of 3000 by 2000 for a film of 1080 by 1920 gives 1.04, a frame of 1125 by 2000.
  const scale = Math.min(raster.width / across, raster.height / down)
  const [width, height] = [across * scale, down * scale]
  const [face] = seen.faces
  const middle = face ? face.box.x + face.box.width / 2 : raster.width / 2
  // Aiming below the middle of the face leaves it in the upper part of the frame, unless the
  // photo's edge stops the frame.
  const centre = face ? face.box.y + face.box.height * 0.7 : raster.height / 2
  const within = (value: number, room: number) => Math.min(Math.max(0, value), room)
  return {
    x: within(middle - width / 2, raster.width - width),
    y: within(centre - height / 2, raster.height - height),
    width,
    height,
  }
}

export function winkAt({ raster, seen }: Photo, time: number): Raster {
  const [face] = seen.faces
  const calm = breatheAt({ raster, seen }, time)
  if (!face) return calm
  const pulse = (start: number, end: number) =>
    Math.max(0, Math.sin(((time - start) / (end - start)) * Math.PI))
  // Needed besides `pulse`, whose sine turns positive again a whole turn later: without it the eye
  // would begin to close once more after 0.9.
  const isIn = (start: number, end: number) => time > start && time < end
  // Cutting off at 1 holds the eye shut from about 0.47 to 0.61, while the smile is at its
  // fullest.
  const wink = isIn(0.42, 0.66) ? Math.min(1, pulse(0.42, 0.66) * 1.7) : 0
  const smile = isIn(0.3, 0.95) ? Math.min(1, pulse(0.3, 0.95) * 1.5) : 0
  return moveFace(calm, face, { wink, smile })
}

/** Light things sway in a soft wind, faces hold still, dust drifts through the light. */
export function breatheAt({ raster, seen }: Photo, time: number): Raster {
  const { data, width, height } = raster
  const [wide, small] = [noiseOf(34), noiseOf(12)]
  const result = new Uint8Array(data.length)
  // A quarter turn apart, so one is at its strongest while the other is 0 and things circle
  // instead of stopping; even time 0 is not the still photo.
  const [rise, fall] = [sway(time), sway(time, 1, 0.25)]
  for (let y = 0, pixel = 0; y < height; y++) {
    for (let x = 0; x < width; x++, pixel++) {
      // From about 0.42 in `fine` upwards a pixel stays put; at 0.2 it keeps 0.52 of its freedom.
      const freedom = Math.max(0, 1 - seen.fine[pixel] * 2.4)
      const reach = freedom * 3.4 * (1 - seen.figure[pixel] * 0.5)
      const dx = (wide(x, y) * rise + small(x + 90, y) * fall * 0.5) * reach
      const dy = (wide(x + 170, y + 60) * fall + small(x, y + 90) * rise * 0.4) * reach * 0.7
      // Stops one short of the last column, as the blend below also reads the next pixel and the
      // next row.
      const column = Math.min(width - 2, Math.max(0, x + dx))
      const row = Math.min(height - 2, Math.max(0, y + dy))
      const [x0, y0] = [Math.floor(column), Math.floor(row)]
      const [u, v] = [column - x0, row - y0]
      const from = (y0 * width + x0) * 3
      for (let channel = 0; channel < 3; channel++) {
        const at = from + channel
        const upper = data[at] * (1 - u) + data[at + 3] * u
        const lower = data[at + width * 3] * (1 - u) + data[at + width * 3 + 3] * u
        result[pixel * 3 + channel] = upper * (1 - v) + lower * v
      }
    }
  }
  const film = { data: result, width, height }
  drawDust(film, time)
  return film
}

const GRAINS = 26

function drawDust({ data, width, height }: Raster, time: number) {
  // The same seed for each frame, or the grains would jump about instead of drifting.
  const random = createRandom(11)
  for (let grain = 0; grain < GRAINS; grain++) {
    const [startX, startY, size, phase] = [random(), random(), 1.5 + random() * 3, random()]
    const x = (((startX + time * (0.06 + size * 0.02)) % 1) * 1.1 - 0.05) * width
    const y = startY * height + sway(time, 1, phase) * 9
    const glow = 70 * (0.55 + 0.45 * sway(time, 1, phase))
    for (let row = Math.floor(y - size * 2); row <= y + size * 2; row++) {
      for (let column = Math.floor(x - size * 2); column <= x + size * 2; column++) {
        if (row < 0 || column < 0 || row >= height || column >= width) continue
        // At the border of the square, two sizes away, only e^-4 is left, about 1 of 70, so no
        // edge shows.
        const light = glow * Math.exp(-((row - y) ** 2 + (column - x) ** 2) / (size * size))
        const at = (row * width + column) * 3
        // Without the limit a bright pixel would wrap round to a dark one in the byte array.
        for (let channel = 0; channel < 3; channel++)
          data[at + channel] = Math.min(255, data[at + channel] + light * [1, 0.94, 0.78][channel])
      }
    }
  }
}
