import type { Guest } from '../pictures/guests/Guest'
import { inviteGuest } from '../pictures/guests/inviteGuest'
import { toSharp } from '../pictures/kit/Raster'
import { cropPhoto } from '../sight/cropPhoto'
import { matteEdges } from '../sight/matteEdges'
import { keepMain } from '../sight/pieces'
import type { Photo } from '../sight/Seen'
import { drawMoment, HEIGHT, WIDTH } from './drawMoment'
import { LIVE_SCENES } from './liveScenes'
import { movePicture } from './movePicture'
import { comeLive } from './playLive'
import { FILM_SECONDS, type Stage } from './shoot'

/** Scenes with a main part; in all others the photo itself moves. */
const ACTED = ['puppet', 'film', ...Object.keys(LIVE_SCENES)]

/** In these whoever or whatever it is comes in as a whole. */
const SHOWS_FIGURE = ['puppet', 'film']
/** What others do in the photo itself, where no face was found. */
const DEEDS: Record<string, string> = {
  dancer: 'dances',
  disco: 'dances',
  polka: 'dances',
  moon: 'jumps',
  kites: 'jumps',
}

export const isActed = (scene: string) => ACTED.includes(scene)

/** A scene, with whoever is in the photo. */
export async function playScene(scene: string, photo?: Photo): Promise<Stage> {
  const star = photo && (await cast(photo, scene))
  // Better their own photo moves than that somebody else is invented.
  const isUnknown = star && !star.heads.length && !star.petHead && !star.isBlank
  if (photo && isUnknown && !SHOWS_FIGURE.includes(scene))
    return movePicture(photo, DEEDS[scene] ?? '', FILM_SECONDS)
  const size = { width: WIDTH, height: HEIGHT }
  return { ...size, draw: async time => toSharp({ data: await drawMoment(scene, time, star), ...size }) }
}

async function cast(photo: Photo, scene: string): Promise<Guest> {
  const { width, height } = photo.raster
  // Hair and fingers are told from the wall while they are large.
  const cut = matteEdges(photo)
  // Nobody is large in these films.
  const half = await cropPhoto(cut, { x: 0, y: 0, width, height }, width >> 1, height >> 1)
  const small = dropCrumbs({ ...half, seen: { ...half.seen, isCut: cut.seen.isCut } })
  const live = LIVE_SCENES[scene]
  return live ? comeLive(small, live) : inviteGuest(small)
}

/** What lies beside an animal would be cut from paper, too. */
function dropCrumbs(photo: Photo): Photo {
  const { seen } = photo
  const figure = seen.faces.length ? undefined : keepMain(seen.figure, seen.width)
  return figure ? { ...photo, seen: { ...seen, figure } } : photo
}
