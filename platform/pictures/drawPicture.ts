import sharp from 'sharp'
import { createRandom, hashText } from './chance'
import { chooseMedium } from './chooseMedium'
import { type DrawnScene, drawScene } from './drawScene'
import { finishPicture } from './finishPicture'
import { isAboutPhotos, layOutPhotos } from './reworkPhotos'
import type { Sketch } from './Sketch'
import { findMedium } from './treatments'

export type PictureRequest = Omit<Sketch, 'inputs'> & {
  /** The pictures that were given as input, as files. */
  inputs?: Buffer[]
}

const JPEG = { quality: 88 }

/** Draws a JPEG of the asked size. The seed, the words and the style decide all of it. */
export async function drawPicture(request: PictureRequest): Promise<Buffer> {
  const { seed, prompt, width, height, inputs = [] } = request
  const palette = (request.palette ?? []).map(colour => `#${colour}`)
  const medium = findMedium(chooseMedium(request))
  const random = createRandom(seed ^ hashText(prompt))
  const { clean, outline }: DrawnScene = isAboutPhotos(prompt, inputs)
    ? { clean: await layOutPhotos(prompt, inputs, width, height) }
    : await drawScene(request, medium)
  const treated = medium.treat ? await medium.treat(clean, { random, palette }) : clean
  const finished = finishPicture(treated, { ...medium, palette, seed })
  const picture = sharp(finished.data, { raw: { width, height, channels: 3 } }).jpeg(JPEG)
  return (outline ? picture.withExif({ IFD0: { ImageDescription: outline } }) : picture).toBuffer()
}
