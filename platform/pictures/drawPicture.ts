/*
 * Turns a request into a JPEG in stages that hand a raster on. Controls are heeded first, then
 * drawGuests or drawFromWords gives a clean picture together with its medium, and treat puts the
 * marks of that medium on it. The clean raster is kept beside the painted one, so that faces and a
 * high strength can bring parts of it back. Labels, lettering and the finish follow in this order.
 * What the picture shows is written into its EXIF data, from where a later call that gets it as a
 * photo can read it.
 */
import sharp from 'sharp'
import { measureFaces } from '../sight/plane/measureFaces'
import { rise } from '../sight/plane/rise'
import type { Seen } from '../sight/Seen'
import { addLettering, type Lettering } from './addLettering'
import { type Drawn, drawGuests } from './drawGuests'
import { drawScene, type Fine } from './drawScene'
import type { Eyes } from './guests/Eyes'
import { type Heeded, heedControls } from './heedControls'
import { createRandom, hashText } from './kit/chance'
import { blurRaster, mixRasters, type Raster, readRaster, toSharp } from './kit/Raster'
import { drawStuff } from './letters/drawStuff'
import { drawWriting, type Writing } from './letters/drawWriting'
import { chooseMedium } from './media/chooseMedium'
import { findMedium, type Medium } from './media/findMedium'
import { finishPicture } from './media/finishPicture'
import { keepFaces } from './media/keepFaces'
import type { Treat } from './media/Treat'
import { writeNotes } from './notes'
import { describePhotos, layOutPhotos } from './reworkPhotos'
import type { PictureRequest } from './Sketch'
import { swapFaces } from './swapFaces'

const JPEG = { quality: 88 }

/** Draws a JPEG of the asked size. Seed, words, style and given photos decide everything in it. */
export async function drawPicture(given: PictureRequest, eyes?: Eyes): Promise<Buffer> {
  const request = await heedControls(given)
  const { strength, grading } = request
  const { seed, width, height, inputs = [], lettering, writing } = request
  const palette = (request.palette ?? []).map(colour => `#${colour}`)
  // Eyes matter only if there are photos to look at. drawGuests brings its own medium, so one is
  // chosen here only for the other way.
  const { clean, outline, words, seen, fine, labels, medium } = await (eyes && inputs.length
    ? drawGuests(request, eyes)
    : drawFromWords(request, findMedium(chooseMedium(request))))
  // Seed and prompt together start the brushwork, so equal requests repeat it exactly.
  const random = createRandom(seed ^ hashText(request.prompt))
  // The colours of a style belong to its own medium.
  const painted = await treat(
    strength && strength < USUAL ? await loosen(clean, strength) : clean,
    medium,
    { random, palette: seen && request.medium === 'paint' ? [] : palette },
    { seen, drawn: fine, hasClearFaces: request.hasClearFaces },
  )
  // At strength 9 the mix is (9 - 5) * 0.13 = 0.52. A strength of 5, 0 or none leaves the painted
  // picture as it is.
  const close =
    strength && strength > USUAL ? mixRasters(painted, clean, (strength - USUAL) * CLOSER) : painted
  // Labels come on after the painting, so no brush blurs them. The PNG in between is lossless and
  // uncompressed.
  const treated = labels
    ? await readRaster(
        sharp(
          await toSharp(close)
            .composite([{ input: labels }])
            .png({ compressionLevel: 0 })
            .toBuffer(),
        ),
      )
    : close
  const word = lettering ?? (writing && (await letter(writing, width, height)))
  // "letters are made of ivy, at night" gives "ivy". Without a match the empty array leaves stuff
  // undefined, and the word gets no surface.
  const [, stuff] = /letters are made of ([^,]+)/.exec(request.prompt) ?? []
  const surface = word && stuff ? await drawStuff(stuff, width, height) : undefined
  const lettered = word ? await addLettering(treated, word, surface) : treated
  // Later entries win: a grading from the request replaces that of the medium.
  const finished = finishPicture(lettered, { ...medium, ...(grading ? { grading } : {}), palette, seed })
  const picture = sharp(finished.data, { raw: { width, height, channels: 3 } }).jpeg(JPEG)
  // Photos that were merely laid out or had faces swapped have no words, so they get no notes.
  if (words === undefined) return picture.toBuffer()
  return picture
    .withExif({ IFD0: { ImageDescription: writeNotes({ words, outline, faces: request.faces }) } })
    .toBuffer()
}

/** The strength at which a given picture and the brush count alike. */
const USUAL = 5
const CLOSER = 0.13

/** Somebody who paints from memory leaves the small things out. */
function loosen(clean: Raster, strength: number): Promise<Raster> {
  // The blur grows with the longer side: strength 1 at 240 by 320 gives 4 * 320 / 1100, about 1.2.
  return blurRaster(clean, ((USUAL - strength) * Math.max(clean.width, clean.height)) / 1100)
}

async function letter(writing: Writing, width: number, height: number): Promise<Lettering<Buffer>> {
  return { word: await drawWriting(writing, width, height), isHidden: writing.isHidden }
}

/** Without eyes: drawn photos tell what they show, all others are worked over as they are. */
async function drawFromWords(request: Heeded, medium: Medium): Promise<Drawn> {
  const { width, height, inputs = [], swaps = [] } = request
  const prompt = await describePhotos(request.prompt, inputs)
  if (prompt !== undefined) {
    // Whoever stands first is whom the picture shows; the rest is what an app made of them.
    const [words = prompt] = prompt.split('; ')
    // The whole prompt is drawn, but only its first part goes into the notes. The medium and words
    // come after the spread, so they hold.
    return { ...(await drawScene({ ...request, prompt }, medium)), medium, words }
  }
  const [group] = inputs
  // For swaps the first photo is the group picture that receives the faces.
  if (group && swaps.length) return { medium, clean: await swapFaces(group, swaps, width, height) }
  return { medium, clean: await layOutPhotos(request.prompt, inputs, width, height) }
}

const FACE_CARE = 0.6
const CLEAR_FACES = 0.95

async function treat(
  clean: Raster,
  medium: Medium,
  hand: Parameters<Treat>[1],
  { seen, drawn, hasClearFaces }: { seen?: Seen; drawn?: Fine; hasClearFaces?: boolean },
): Promise<Raster> {
  // A medium that paints by itself needs to know where people stand, so without seen it falls
  // through to treat.
  if (seen && medium.paint) {
    const painted = await medium.paint(clean, seen, hand.palette)
    // These brushes look after faces themselves, unless there are many small ones.
    const care = hasClearFaces ? FACE_CARE * rise(0.85, 0.6, measureFaces(seen.fine, clean.width)) : 0
    return care ? keepFaces(painted, clean, seen, care) : painted
  }
  const treated = medium.treat ? await medium.treat(clean, drawn ? { ...hand, isBold: true } : hand) : clean
  // Toned media return before any face is mixed back in from the clean raster.
  if (medium.isToned) return treated
  if (drawn && medium.faceCare)
    return keepFaces(treated, clean, drawn, hasClearFaces ? CLEAR_FACES : medium.faceCare)
  // Without a treat step the result is still the clean raster, so there are no faces to restore.
  return seen && medium.treat
    ? keepFaces(treated, clean, seen, hasClearFaces ? CLEAR_FACES : FACE_CARE)
    : treated
}
