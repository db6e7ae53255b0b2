/*
 * Makes a WebM film from one photo and a few words. The words choose the camera, the movement of
 * faces, rippling water and the things that pass by. The photo is cropped once, larger than the
 * film where the camera comes near, and each frame is then moved, cut out, scaled, drawn over and
 * coded before the next begins.
 */
import sharp from 'sharp'
import { Pen } from '../pictures/kit/Pen'
import { cropPhoto } from '../sight/cropPhoto'
import { openPhoto } from '../sight/openPhoto'
import { findCamera } from './camera'
import { breatheAt, frameFaces, winkAt } from './movePhoto'
import { findPassing } from './passing'
import { playFor } from './playFor'
import { ripple } from './ripple'
import { unwrapWebp, writeWebm } from './writeWebm'

const FRAMES_PER_SECOND = 12
const LONG_SIDE = 640
const SHORT_UNITS = 300
const QUALITY = 74

type Wishes = { words: string; seconds: number }

/** A picture in its own shape that moves: faces breathe, light things sway, and what the words name passes by. */
export async function filmPicture(
  file: Uint8Array,
  { words, seconds }: Wishes,
  tune?: Uint8Array,
): Promise<Uint8Array> {
  const photo = await openPhoto(file)
  const { raster } = photo
  const scale = LONG_SIDE / Math.max(raster.width, raster.height)
  // Both sides come out even: 3000 by 2000 becomes 640 by 426.
  const [width, height] = [raster.width, raster.height].map(side => Math.round((side * scale) / 2) * 2)
  const wish = words.toLowerCase()
  const camera = findCamera(wish)
  // When the camera is at its nearest, the part cut out is as large as the frame and loses no
  // sharpness by scaling.
  const [wide, tall] = [width, height].map(side => Math.round(side * camera.nearest))
  const still = await cropPhoto(photo, frameFaces(photo, wide, tall), wide, tall)
  const passing = findPassing(wish)
  const move = /wink|blink|smil/.test(wish) ? winkAt : breatheAt
  const isWater = /water|\bsea\b|river|canal|lake|harbour|waves|reflection/.test(wish)
  // The short side is 300 units long whatever the shape, so passing things keep their size
  // relative to the picture.
  const unit = Math.min(width, height) / SHORT_UNITS
  const count = Math.round(seconds * FRAMES_PER_SECOND)
  const frames = []
  for (let index = 0; index < count; index++) {
    const time = index / count
    const moved = move(still, time)
    if (isWater) ripple(moved, still.seen, time * Math.round(seconds / 2))
    const { near, x, y } = camera.look(time)
    // With wide 800 and near 1.25 the part is 640 across, and x 0.5 puts it 80 from the left. Near
    // must not fall below 1, nor x and y leave 0 to 1, or sharp refuses the cut.
    const [across, down] = [Math.round(wide / near), Math.round(tall / near)]
    const part = {
      left: Math.round((wide - across) * x),
      top: Math.round((tall - down) * y),
      width: across,
      height: down,
    }
    const raw = { width: wide, height: tall, channels: 3 } as const
    const picture = sharp(moved.data, { raw }).extract(part).resize(width, height, { fit: 'fill' })
    if (passing.length) {
      // Chance begins anew with every frame, so that each thing keeps its place and size.
      const pen = new Pen(7, width / unit, height / unit, 'round')
      for (const draw of passing) draw(pen, time, seconds)
      picture.composite([{ input: pen.svg('all', width, height) }])
    }
    frames.push(unwrapWebp(await picture.webp({ quality: QUALITY, effort: 1 }).toBuffer()))
  }
  const sound = tune && playFor(tune, seconds)
  return writeWebm({ frames, width, height, framesPerSecond: FRAMES_PER_SECOND, sound })
}
