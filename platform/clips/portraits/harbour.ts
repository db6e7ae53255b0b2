import sharp from 'sharp'
import { addChest } from '../../pictures/guests/addChest'
import { canDress } from '../../pictures/guests/canDress'
import { lightFromBehind } from '../../pictures/guests/lightFromBehind'
import { completeCrown } from '../../pictures/heads/completeCrown'
import { measureFace } from '../../pictures/heads/measureFace'
import { trimTuft } from '../../pictures/heads/trimTuft'
import { Pen } from '../../pictures/kit/Pen'
import { type Raster, readRaster, toSharp } from '../../pictures/kit/Raster'
import { dressAnew } from '../../pictures/settings/wardrobe'
import type { Garment } from '../../pictures/wardrobe/Garment'
import type { Photo } from '../../sight/Seen'
import { mirror, raiseWaves, type Surface } from '../mirror'
import { sway } from '../motion'
import type { Stage } from '../shoot'
import { filmPortrait, type Portrait, SIZE } from './filmPortrait'

const UNITS = { width: 375, height: 400 }
/** Where the far side of the water is: in a view, and behind somebody who stands before it. */
const [SHORE, LOW_SHORE] = [0.47, 0.6]
/** The sheet is wider than the film: the camera looks along the quay. */
const WIDE = (SIZE.width * UNITS.width) / 300
const WATER: Surface = {
  horizon: SHORE,
  colour: [22, 34, 58],
  shine: 0.42,
  waves: raiseWaves(9, 0.2, 0.03, 3),
}

/** The last light behind a town by the sea, whose lamps are on already. */
async function drawTown(horizon: number, blur: number, across = WIDE): Promise<Raster> {
  const { width, height } = UNITS
  const pen = new Pen(12, width, height)
  const shore = height * horizon
  pen.rect(0, 0, width, shore, pen.linear(['#1d2c52', '#3f4a78', '#94677f', '#e08a63', '#ffc07a']))
  pen.glow(width * 0.62, shore, 150, '#ffd79a', 0.75)
  for (const [up, shade] of [
    [30, '#6f5470'],
    [17, '#43395a'],
  ] as const) {
    const hill = Array.from({ length: 26 }, (_, step) => {
      const x = (step / 25) * width
      return `${x} ${shore - up * (0.62 + 0.3 * Math.sin(x / 47 + up) + 0.16 * Math.sin(x / 19 + up * 2))}`
    })
    pen.path(`M0 ${shore}L${hill.join('L')}L${width} ${shore}Z`, shade)
  }
  for (let x = -4; x < width; ) {
    const [wide, tall] = [pen.between(7, 17), pen.between(6, 17)]
    const roof = pen.between(0, 5)
    pen.path(`M${x} ${shore + 1}v${-tall}l${wide / 2} ${-roof}l${wide / 2} ${roof}V${shore + 1}Z`, '#241f38')
    x += wide
  }
  pen.times(64, () => {
    const [x, y, size] = [pen.between(0, width), shore - pen.between(1.5, 13), pen.between(0.5, 1.25)]
    const colour = pen.pick(['#ffd58a', '#ffb866', '#ffe9bd', '#ffc987'])
    pen.glow(x, y, size * 6, colour, 0.7)
    pen.circle(x, y, size, '#fff3d6')
  })
  for (const [x, size] of [
    [0.2, 1],
    [0.33, 0.7],
    [0.83, 1.25],
  ]) {
    const [at, mast] = [width * x, 52 * size]
    pen.path(
      `M${at - 17 * size} ${shore - 6 * size}H${at + 19 * size}L${at + 13 * size} ${shore}H${at - 13 * size}Z`,
      '#17142a',
    )
    pen.line(
      `M${at} ${shore - 5}V${shore - mast}M${at} ${shore - mast}L${at + 18 * size} ${shore - 6 * size}`,
      '#17142a',
      0.9,
    )
    pen.line(`M${at} ${shore - 11 * size}H${at + 14 * size}`, '#17142a', 2.2 * size)
  }
  return readRaster(
    sharp(pen.svg('all', across, (across / width) * height))
      .flatten()
      .blur(blur),
  )
}

/** Both shots of a film by the sea, for photos that show no water. */
export function filmHarbour(photo: Photo, words: string): Promise<Stage> | undefined {
  if (/view over the water/i.test(words)) return filmWater()
  return /people arrive/i.test(words) ? filmPortrait(photo, QUAY) : undefined
}

/** A slow view over the water, and one gull. */
async function filmWater(): Promise<Stage> {
  const town = await drawTown(SHORE, 0.8)
  const draw: Stage['draw'] = async time => {
    const picture = { ...town, data: Uint8Array.from(town.data) }
    mirror(picture, WATER, time)
    const left = Math.round((WIDE - SIZE.width) * time)
    const seen = toSharp(picture).extract({ left, top: 0, ...SIZE })
    return seen.composite([{ input: drawGull(time) }])
  }
  return { ...SIZE, draw }
}

function drawGull(time: number): Buffer {
  const pen = new Pen(3, 300, 400)
  const [x, y] = [340 - time * 400, 92 + sway(time, 1) * 12]
  const wing = time > 0.3 && time < 0.55 ? 3 : 3 + sway(time, 11) * 6
  pen.blur(0.5, () =>
    pen.path(
      `M${x - 21} ${y - wing}Q${x - 9} ${y - 7 - wing * 0.4} ${x} ${y}Q${x + 9} ${y - 7 - wing * 0.4} ${x + 21} ${y - wing}Q${x + 9} ${y - 3 - wing * 0.2} ${x + 1} ${y + 3}Q${x - 9} ${y - 3 - wing * 0.2} ${x - 21} ${y - wing}Z`,
      '#2a2440',
    ),
  )
  return pen.svg('all', SIZE.width, SIZE.height)
}

/** Out of focus one sees no more than so many pixels. */
const FAR = 300

/** Photos that end sooner below a chin, in lengths from there to the eyes, show too little for a place to fit around it. */
const SHORT = 1.4
const JUMPER: Garment = { outfit: 'knit', cloth: '#2c3f5c' }

/** Whoever is too close for the water to show gets a chest, and steps back. */
async function stepBack(photo: Photo): Promise<Photo | undefined> {
  const { faces, height } = photo.seen
  if (faces.length !== 1) return undefined
  const { chin, length } = measureFace(faces[0])
  if ((height - chin[1]) / length > SHORT || !canDress(photo, 1)) return undefined
  return dressAnew(addChest(await completeCrown(trimTuft(photo))), JUMPER, () => photo)
}

/** Whoever arrives stands on the quay, before the same water. */
export const QUAY: Portrait = {
  frame: { face: 0.15, eyes: 0.42 },
  dress: stepBack,
  light: photo => lightFromBehind(photo, { tint: [0.92, 0.77, 0.74], rim: '#ffb070', strength: 0.75 }).raster,
  shade: [28, 26, 50],
  behind: () => {
    const town = drawTown(LOW_SHORE, 1.6, (FAR * UNITS.width) / 300)
    return async time => {
      const still = await town
      const picture = { ...still, data: Uint8Array.from(still.data) }
      mirror(picture, { ...WATER, horizon: LOW_SHORE }, time)
      return toSharp(picture)
        .extract({ left: 24, top: 0, width: FAR, height: still.height })
        .blur(2.2)
        .png({ compressionLevel: 1 })
        .toBuffer()
    }
  },
  move: time => ({ lean: sway(time) * 0.006, stretch: 0 }),
}
