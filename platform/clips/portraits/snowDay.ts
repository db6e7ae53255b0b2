import sharp from 'sharp'
import { Pen } from '../../pictures/kit/Pen'
import { clamp, type Raster, readRaster, toSharp } from '../../pictures/kit/Raster'
import { snowOnHair } from '../../pictures/seasons/snowOnHair'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { flow, sway } from '../motion'
import { type Portrait, SIZE } from './filmPortrait'

/** Firs and flakes are drawn on a sheet of this size. */
const UNITS = { width: 300, height: 400 }
/** How much of the place in the photo stays behind the falling snow. */
const OWN_PLACE = 0.2

/** The first snow: it falls behind and before somebody, and stays on their hair and shoulders. */
export const SNOW_DAY: Portrait = {
  light: coolDown,
  place: drawWood,
  cover: snowOnHair,
  behind: time => drawSnow(time, true),
  before: time => drawSnow(time, false),
}

/** Daylight from a white sky: what neon has coloured is paler in it. */
function coolDown({ raster, seen }: Photo): Raster {
  const neon = measureNeon({ raster, seen })
  const data = new Uint8Array(raster.data.length)
  for (let at = 0; at < data.length; at += 3) {
    const [red, green, blue] = raster.data.subarray(at, at + 3)
    const light = red * 0.3 + green * 0.59 + blue * 0.11
    const lamp = neonOf(red, green, blue) * neon
    const own = 0.88 - lamp * 0.72
    for (const [channel, value] of [red, green, blue].entries())
      data[at + channel] = clamp(
        light + (value - light) * own + [1, 3, 7][channel] + lamp * [6, 1, -4][channel],
      )
  }
  return { ...raster, data }
}

/** No skin is blue or pink by day. */
const neonOf = (red: number, green: number, blue: number) => rise(-6, 46, blue - Math.min(red, green))

/** How much of the light on faces comes from neon, 0 to 1. */
function measureNeon({ raster: { data }, seen: { fine } }: Photo): number {
  let [sum, count] = [0, 0]
  for (let pixel = 0; pixel < fine.length; pixel += 5) {
    if (fine[pixel] < 0.55) continue
    sum += neonOf(data[pixel * 3], data[pixel * 3 + 1], data[pixel * 3 + 2])
    count++
  }
  return rise(0.06, 0.25, sum / Math.max(1, count))
}

/** Firs far behind them, out of focus, where the photo had its own place. */
async function drawWood(back: Raster): Promise<Raster> {
  const { width, height } = UNITS
  const pen = new Pen(12, width, height)
  pen.cover(pen.linear(['#dfe7f0', '#eef2f6', '#f6f8fa']))
  for (const [tall, colour, count] of [
    [0.5, '#b9c7d6', 9],
    [0.74, '#8fa3b8', 6],
  ] as const)
    pen.blur(tall * 9, () =>
      pen.times(count, index => {
        const x = ((index + pen.between(0.1, 0.9)) / count) * width
        const top = height * (0.92 - tall * pen.between(0.72, 1.05))
        const half = (height * 0.92 - top) * 0.2
        pen.path(`M${x} ${top}L${x + half} ${height * 0.92}H${x - half}Z`, colour)
      }),
    )
  pen.blur(8, () => pen.rect(-40, height * 0.84, width + 80, height, '#f8fafc'))
  const own = await toSharp(back).blur(26).modulate({ saturation: 0.4 }).png().toBuffer()
  const faint = await sharp(own).ensureAlpha(OWN_PLACE).png().toBuffer()
  const wood = sharp(pen.svg('all', back.width, back.height)).composite([{ input: faint }])
  return readRaster(sharp(await wood.png().toBuffer()))
}

/** Flakes far behind somebody are many and small; the few before them are large, and out of focus. */
function drawSnow(time: number, isFar: boolean): Buffer {
  const { width, height } = UNITS
  const pen = new Pen(isFar ? 21 : 8, width, height)
  pen.times(isFar ? 150 : 24, index => {
    const [x, start, size] = [pen.between(0, width), pen.between(0, height + 40), pen.random()]
    const y = flow(start, time * (isFar ? 1 : 2), height + 40) - 20
    const at = x + sway(time, 1, index / 7) * (isFar ? 5 : 10)
    if (isFar) pen.circle(at, y, 0.7 + size * 1.7, '#ffffff', { opacity: 0.55 + size * 0.4 })
    else pen.glow(at, y, 3 + size ** 3 * 13, '#ffffff', 0.95 - size * 0.35)
  })
  // What has been blown up from the ground hides where a photo ends.
  if (!isFar) {
    const fog = pen.linear([
      ['#f3f6fa', 0],
      ['#f3f6fa', 0.3],
      ['#f3f6fa', 0.78],
    ])
    pen.rect(0, height * 0.8, width, height * 0.2, fog)
  }
  return pen.svg('all', SIZE.width, SIZE.height)
}
