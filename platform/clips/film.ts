import { trustOutline } from '../pictures/guests/trustOutline'
import { measureFace } from '../pictures/heads/measureFace'
import { readNotes } from '../pictures/notes'
import { openPhoto } from '../sight/openPhoto'
import type { Photo } from '../sight/Seen'
import { movePicture } from './movePicture'
import { isActed, playScene } from './playScene'
import { filmHarbour } from './portraits/harbour'
import { FILM_SECONDS, type Stage, shoot } from './shoot'

/** What happens: a scene of ours, with whoever is in the photo as whom the words say, or the picture itself moves as the words say. */
type Plot = { scene: string; words?: string } | { words: string }

/** A film with the packed tune, if there is one. */
export async function film(photo: Uint8Array | undefined, plot: Plot, seconds: number, tune?: Uint8Array) {
  return shoot(await build(photo, plot, seconds), seconds, tune)
}

/** The picture that stands for such a film. */
export async function coverFilm(photo: Uint8Array, plot: Plot): Promise<Uint8Array> {
  const { draw } = await build(photo, plot, FILM_SECONDS)
  return (await draw(0)).jpeg({ quality: 88 }).toBuffer()
}

/** What a photo does by itself that takes the place of a recorded film. */
const LIVING: Record<string, string> = {
  wink: 'winks',
  cat: 'all that is light moves in a soft wind, the camera does not move',
}

async function build(file: Uint8Array | undefined, plot: Plot, seconds: number): Promise<Stage> {
  const photo = file && (await openDrawn(file))
  if ('scene' in plot && (!photo || isActed(plot.scene))) return playScene(plot.scene, photo, plot.words)
  if (!photo) throw new Error('There is nothing to film')
  const words = 'scene' in plot ? (LIVING[plot.scene] ?? '') : plot.words
  return (isPortrait(photo) && filmHarbour(photo, words)) || movePicture(photo, words, seconds)
}

/** From the eyes to the chin, in parts of a photo's height: from there on somebody hides the place where they are. Groups stay in theirs. */
const NEAR = 0.1

const isPortrait = ({ raster, seen }: Photo) =>
  seen.faces.length === 1 && measureFace(seen.faces[0]).length > raster.height * NEAR

/** Drawn pictures say where their figure stands. */
async function openDrawn(file: Uint8Array): Promise<Photo> {
  const [photo, notes] = await Promise.all([openPhoto(file), readNotes(Buffer.from(file))])
  if (!notes?.outline) return photo
  const { raster, seen } = await trustOutline(photo, notes.outline)
  return { raster, seen: { ...seen, isCut: true } }
}
