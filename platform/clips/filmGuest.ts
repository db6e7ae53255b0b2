/*
 * Turns a photo into a short WebM film, or into a JPEG of its first moment. Both begin with
 * prepareFilm, which does the work shared by all moments once and hands back a function that draws
 * any one of them. That function plays a scene around the guest, or sways the photo's own layers,
 * moves the faces and adds dust.
 */
import { describeGuest } from '../pictures/guests/describeGuest'
import { inviteGuest } from '../pictures/guests/inviteGuest'
import { createRandom } from '../pictures/kit/chance'
import { type Raster, toSharp } from '../pictures/kit/Raster'
import { cropPhoto } from '../sight/cropPhoto'
import { findMain } from '../sight/findMain'
import { openPhoto } from '../sight/openPhoto'
import type { Size } from '../sight/plane/resizePlane'
import { drawMoment, HEIGHT, WIDTH } from './drawMoment'
import { liftPerson, moveLayers } from './liftPerson'
import { sway } from './motion'
import { moveFace } from './moveFace'
import { readOpus } from './readOpus'
import { STAR_SCENES } from './starScenes'
import { unwrapWebp, writeWebm } from './writeWebm'

const FRAMES_PER_SECOND = 12
export const FILM_SECONDS = 4
const COUNT = FRAMES_PER_SECOND * FILM_SECONDS
const QUALITY = 68
/** Films in which somebody acts; in all others the photo itself moves. */
const ACTED = new Set(['puppet', 'polka', 'film', 'forecast', 'moon', 'dancer', ...Object.keys(STAR_SCENES)])

type DrawFrame = (time: number) => Promise<Raster>

/** A short film with whoever is in the photo, and with the packed tune if there is one. */
export async function filmGuest(name: string, photo: Uint8Array, tune?: Uint8Array): Promise<Uint8Array> {
  const draw = await prepareFilm(name, photo)
  const frames: Promise<Uint8Array>[] = []
  let size: Size = { width: WIDTH, height: HEIGHT }
  for (let index = 0; index < COUNT; index++) {
    const frame = await draw(index / COUNT)
    size = frame
    // While one is coded, the next is drawn.
    await frames.at(-AHEAD)
    // Coding starts here without being awaited. The promises stand in film order, so Promise.all
    // returns the frames in order, whichever is done first.
    frames.push(toSharp(frame).webp({ quality: QUALITY, effort: 0 }).toBuffer().then(unwrapWebp))
  }
  return writeWebm({
    frames: await Promise.all(frames),
    width: size.width,
    height: size.height,
    framesPerSecond: FRAMES_PER_SECOND,
    sound: tune && readOpus(Buffer.from(tune)),
  })
}

/**
 * At index 2 the loop waits for frame 0, so no more than two frames are being coded at once. For
 * the first two, at() finds nothing and the loop goes straight on.
 */
const AHEAD = 2

/** The picture that stands for such a film. */
export async function coverGuest(name: string, photo: Uint8Array): Promise<Uint8Array> {
  const draw = await prepareFilm(name, photo)
  return toSharp(await draw(0))
    .jpeg({ quality: 88 })
    .toBuffer()
}

async function prepareFilm(name: string, file: Uint8Array): Promise<DrawFrame> {
  const photo = await openPhoto(file)
  const { width, height } = photo.raster
  if (ACTED.has(name)) {
    // Nobody is large in these scenes.
    const small = await cropPhoto(photo, { x: 0, y: 0, width, height }, width >> 1, height >> 1)
    const guest = await inviteGuest(small)
    const [head] = guest.heads
    const star = { figure: guest.figure, person: head && describeGuest(guest.photo, head) }
    return async time => ({ data: await drawMoment(name, time, star), width: WIDTH, height: HEIGHT })
  }
  const size = chooseSize(photo.raster)
  const main = photo.seen.figure.some(value => value > 0.5) ? await findMain(photo) : photo
  const still = await cropPhoto(main, { x: 0, y: 0, width, height }, size.width, size.height)
  const layers = liftPerson(still)
  const faces = still.seen.faces.slice(0, MOST_FACES)
  return async time => {
    const expression = name === 'wink' ? winkAt(time) : { blink: blinkAt(time) }
    // Between blinks the faces need no work. Otherwise each face is moved in the raster that the
    // one before it returned, so the changes add up.
    const isCalm = Object.values(expression).every(value => !value)
    const front = isCalm
      ? layers.front
      : faces.reduce((raster, face) => moveFace(raster, face, expression), layers.front)
    const frame = moveLayers({ ...layers, front }, time)
    drawDust(frame, time)
    return frame
  }
}

const MOST_FACES = 4
const SHORT_SIDE = 720
const LONG_SIDE = 960

/** The whole photo in its own shape; films have even sides. */
function chooseSize({ width, height }: Size): Size {
  // The tighter limit wins: 3000 by 2000 gives min(0.36, 0.32) and becomes 960 by 640, while a
  // square becomes 720 by 720. Small photos are enlarged.
  const scale = Math.min(SHORT_SIDE / Math.min(width, height), LONG_SIDE / Math.max(width, height))
  const even = (side: number) => Math.max(2, Math.round((side * scale) / 2) * 2)
  return { width: even(width), height: even(height) }
}

const BLINKS = [0.3, 0.74]
const BLINK_TIME = 0.045

/** Lids come down fast, and one hardly sees it. */
function blinkAt(time: number): number {
  // Within 0.02 of a blink the factor 1.8 reaches the cap and the lids are fully shut; from there
  // to 0.045 they open evenly.
  const distance = Math.min(...BLINKS.map(blink => Math.abs(blink - time)))
  return distance < BLINK_TIME ? Math.min(1, (1 - distance / BLINK_TIME) * 1.8) : 0
}

/**
 * The factors lift both curves over 1, where they are cut off, so the wink holds from about 0.47
 * to 0.61. The smile starts earlier and outlasts it.
 */
function winkAt(time: number) {
  const pulse = (start: number, end: number) =>
    time > start && time < end ? Math.sin(((time - start) / (end - start)) * Math.PI) : 0
  return { wink: Math.min(1, pulse(0.42, 0.66) * 1.7), smile: Math.min(1, pulse(0.3, 0.95) * 1.5) }
}

const GRAINS = 16

function drawDust({ data, width, height }: Raster, time: number) {
  // The same seed in every frame gives each grain the same four numbers, and only time moves it.
  // One more call to random in the loop would displace the grains.
  const random = createRandom(11)
  for (let grain = 0; grain < GRAINS; grain++) {
    const [startX, startY, size, phase] = [random(), random(), 1.5 + random() * 3, random()]
    // A grain wraps from 5 percent beyond the right side to 5 percent beyond the left, so its jump
    // is not seen.
    const x = (((startX + time * (0.06 + size * 0.02)) % 1) * 1.1 - 0.05) * width
    const y = startY * height + sway(time, 1, phase) * 9
    const glow = 70 * (0.55 + 0.45 * sway(time, 1, phase))
    for (let row = Math.floor(y - size * 2); row <= y + size * 2; row++) {
      for (let column = Math.floor(x - size * 2); column <= x + size * 2; column++) {
        // Without this, a column of -1 would light the last pixel of the row above.
        if (row < 0 || column < 0 || row >= height || column >= width) continue
        const light = glow * Math.exp(-((row - y) ** 2 + (column - x) ** 2) / (size * size))
        const at = (row * width + column) * 3
        for (let channel = 0; channel < 3; channel++)
          data[at + channel] = Math.min(255, data[at + channel] + light * [1, 0.94, 0.78][channel])
      }
    }
  }
}
