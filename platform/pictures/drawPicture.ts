import sharp from 'sharp'
import { cropPhoto } from '../sight/cropPhoto'
import type { Photo, Seen } from '../sight/Seen'
import { addLettering, type Lettering } from './addLettering'
import { type DrawnScene, drawScene } from './drawScene'
import { evenLight } from './guests/evenLight'
import { inviteGuest } from './guests/inviteGuest'
import { trustOutline } from './guests/trustOutline'
import { joinPhoto } from './joinPhoto'
import { createRandom, hashText } from './kit/chance'
import { type Raster, readRaster, toSharp } from './kit/Raster'
import { drawStuff } from './letters/drawStuff'
import { drawWriting, type Writing } from './letters/drawWriting'
import { chooseMedium } from './media/chooseMedium'
import { findMedium, type Medium } from './media/findMedium'
import { finishPicture } from './media/finishPicture'
import { keepFaces } from './media/keepFaces'
import type { Treat } from './media/Treat'
import { readNotes, writeNotes } from './notes'
import { describePhotos, layOutPhotos } from './reworkPhotos'
import type { Sketch } from './Sketch'
import { joinGroup } from './settings/groups'
import { findSetting } from './settings/settings'
import { type FaceSwap, swapFaces } from './swapFaces'

export type PictureRequest = Omit<Sketch, 'inputs' | 'swaps' | 'lettering'> & {
  /** The pictures that were given as input, as files. */
  inputs?: Buffer[]
  swaps?: FaceSwap<Buffer>[]
  lettering?: Lettering<Buffer>
}

const JPEG = { quality: 88 }

/** Draws a JPEG of the asked size. Seed, words, style and given photos decide everything in it. */
export async function drawPicture(
  request: PictureRequest,
  lookAt?: (photo: Uint8Array) => Promise<Photo>,
): Promise<Buffer> {
  const { seed, width, height, inputs = [], lettering, writing } = request
  const palette = (request.palette ?? []).map(colour => `#${colour}`)
  const { clean, outline, words, seen, labels, medium } = await (lookAt && inputs.length
    ? drawGuests(request, lookAt)
    : drawFromWords(request, findMedium(chooseMedium(request))))
  const random = createRandom(seed ^ hashText(request.prompt))
  // The colours of a style belong to its own medium.
  const painted = await treat(
    clean,
    medium,
    { random, palette: seen && request.medium === 'paint' ? [] : palette },
    seen,
  )
  const treated = labels
    ? await readRaster(
        sharp(
          await toSharp(painted)
            .composite([{ input: labels }])
            .png()
            .toBuffer(),
        ),
      )
    : painted
  const word = lettering ?? (writing && (await letter(writing, width, height)))
  const [, stuff] = /letters are made of ([^,]+)/.exec(request.prompt) ?? []
  const surface = word && stuff ? await drawStuff(stuff, width, height) : undefined
  const lettered = word ? await addLettering(treated, word, surface) : treated
  const finished = finishPicture(lettered, { ...medium, palette, seed })
  const picture = sharp(finished.data, { raw: { width, height, channels: 3 } }).jpeg(JPEG)
  if (!words) return picture.toBuffer()
  return picture
    .withExif({ IFD0: { ImageDescription: writeNotes({ words, outline, faces: request.faces }) } })
    .toBuffer()
}

async function letter(writing: Writing, width: number, height: number): Promise<Lettering<Buffer>> {
  return { word: await drawWriting(writing, width, height), isHidden: writing.isHidden }
}

type Drawn = DrawnScene & { medium: Medium; words?: string }

const SMALL_SIDE = 560

/** The scene that the words ask for, with the people, animals and things of the photos in it. */
async function drawGuests(
  request: PictureRequest,
  lookAt: (photo: Uint8Array) => Promise<Photo>,
): Promise<Drawn> {
  const { inputs = [], swaps = [], width, height } = request
  const isSmall = Math.max(width, height) <= SMALL_SIDE
  const notes = await Promise.all(inputs.map(readNotes))
  // What the photos show, they show themselves.
  const shown = notes.map(note => note?.words)
  const prompt = request.prompt
    .split('; ')
    .filter(part => !shown.includes(part))
    .join('; ')
  const open = async (file: Uint8Array, outline?: string) => {
    const seen = evenLight(await lookAt(file))
    const photo = outline ? await trustOutline(seen, outline) : seen
    // Small pictures need no large photos.
    const { raster } = photo
    const whole = { x: 0, y: 0, width: raster.width, height: raster.height }
    return isSmall ? cropPhoto(photo, whole, raster.width >> 1, raster.height >> 1) : photo
  }
  const [group] = notes
  if (swaps.length && group?.faces) {
    const { width: across = width } = await sharp(inputs[0]).metadata()
    const boxes = group.faces.map(box => box.map(side => side / across))
    const taken = group.faces.map(box => swaps.findIndex(swap => `${swap.box}` === `${box}`))
    const guests = []
    for (const { photo } of swaps)
      guests.push(await inviteGuest(await open(photo, (await readNotes(photo))?.outline)))
    const medium = findMedium(chooseMedium(request))
    const draw = joinGroup({ boxes, taken, words: group.words })
    return {
      ...(await drawScene({ ...request, prompt }, medium, { guests, draw })),
      medium,
      words: group.words,
    }
  }
  const joined = swaps.length && inputs[0] ? await joinPhoto(inputs[0], swaps, request, lookAt) : undefined
  if (joined) {
    // A photo has the look of a photo already.
    const medium = { ...findMedium(chooseMedium(request)), hasLens: false }
    return { clean: joined.raster, seen: joined.seen, medium }
  }
  const setting = findSetting(prompt, isGrey((await lookAt(inputs[0])).raster))
  const medium = findMedium(setting.medium?.(prompt, request.medium) ?? chooseMedium(request))
  const files = setting.prepare ? [await setting.prepare(inputs[0]), ...inputs.slice(1)] : inputs
  const photos = []
  for (const [index, photo] of files.entries()) photos.push(await open(photo, notes[index]?.outline))
  const reworked = (await setting.rework?.(photos, prompt.toLowerCase())) ?? photos
  const guests = await Promise.all(reworked.map(photo => inviteGuest(photo)))
  const scene = await drawScene({ ...request, prompt }, medium, { guests, draw: setting.draw })
  return { ...scene, medium, words: shown[0] }
}

/** Without eyes: drawn photos tell what they show, all others are worked over as they are. */
async function drawFromWords(request: PictureRequest, medium: Medium): Promise<Drawn> {
  const { width, height, inputs = [], swaps = [] } = request
  const prompt = await describePhotos(request.prompt, inputs)
  if (prompt !== undefined) {
    // Whoever stands first is whom the picture shows; the rest is what an app made of them.
    const [words = prompt] = prompt.split('; ')
    return { ...(await drawScene({ ...request, prompt }, medium)), medium, words }
  }
  const [group] = inputs
  if (group && swaps.length) return { medium, clean: await swapFaces(group, swaps, width, height) }
  return { medium, clean: await layOutPhotos(request.prompt, inputs, width, height) }
}

const MOST_VARIETY = 0.013

/** Old photos have one tone, grey or brown: their colours differ only in how light they are. */
function isGrey({ data }: Raster): boolean {
  const tints = [0, 1].map(channel => {
    const values: number[] = []
    for (let at = 0; at < data.length; at += 3 * 41) {
      const light = data[at] + data[at + 1] + data[at + 2] + 90
      values.push((data[at + channel] - data[at + channel + 1]) / light)
    }
    const mean = values.reduce((sum, value) => sum + value, 0) / values.length
    return Math.sqrt(values.reduce((sum, value) => sum + (value - mean) ** 2, 0) / values.length)
  })
  return Math.max(...tints) < MOST_VARIETY
}

const FACE_CARE = 0.6

async function treat(
  clean: Raster,
  medium: Medium,
  hand: Parameters<Treat>[1],
  seen?: Seen,
): Promise<Raster> {
  if (seen && medium.paint) return medium.paint(clean, seen, hand.palette)
  const treated = medium.treat ? await medium.treat(clean, hand) : clean
  return seen && medium.treat ? keepFaces(treated, clean, seen, FACE_CARE) : treated
}
