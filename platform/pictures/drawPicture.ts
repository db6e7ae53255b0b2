import sharp from 'sharp'
import { addLettering, type Lettering } from './addLettering'
import { type DrawnScene, drawScene } from './drawScene'
import { createRandom, hashText } from './kit/chance'
import { chooseMedium } from './media/chooseMedium'
import { findMedium } from './media/findMedium'
import { finishPicture } from './media/finishPicture'
import { writeNotes } from './notes'
import { describePhotos, layOutPhotos } from './reworkPhotos'
import type { Sketch } from './Sketch'
import { type FaceSwap, swapFaces } from './swapFaces'

export type PictureRequest = Omit<Sketch, 'inputs' | 'swaps' | 'lettering'> & {
  /** The pictures that were given as input, as files. */
  inputs?: Buffer[]
  swaps?: FaceSwap<Buffer>[]
  lettering?: Lettering<Buffer>
}

const JPEG = { quality: 88 }

/** Draws a JPEG of the asked size. Seed, words, style and given photos decide everything in it. */
export async function drawPicture(request: PictureRequest): Promise<Buffer> {
  const { seed, width, height, inputs = [], swaps = [], lettering } = request
  const [group] = inputs
  const prompt = await describePhotos(request.prompt, inputs)
  const sketch = { ...request, prompt: prompt ?? request.prompt }
  const palette = (request.palette ?? []).map(colour => `#${colour}`)
  const medium = findMedium(chooseMedium(sketch))
  const random = createRandom(seed ^ hashText(sketch.prompt))
  // Photos that nobody knows anything about are worked over as they are.
  const { clean, outline }: DrawnScene =
    prompt === undefined
      ? {
          clean: await (group && swaps.length
            ? swapFaces(group, swaps, width, height)
            : layOutPhotos(request.prompt, inputs, width, height)),
        }
      : await drawScene(sketch, medium)
  const treated = medium.treat ? await medium.treat(clean, { random, palette }) : clean
  const lettered = lettering ? await addLettering(treated, lettering) : treated
  const finished = finishPicture(lettered, { ...medium, palette, seed })
  const picture = sharp(finished.data, { raw: { width, height, channels: 3 } }).jpeg(JPEG)
  if (prompt === undefined) return picture.toBuffer()
  // Whoever stands first is whom the picture shows; the rest is what an app made of them.
  const [words = prompt] = prompt.split('; ')
  const description = writeNotes({ words, outline })
  return picture.withExif({ IFD0: { ImageDescription: description } }).toBuffer()
}
