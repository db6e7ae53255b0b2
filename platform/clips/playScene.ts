import { describeBust, describeGuest } from '../pictures/guests/describeGuest'
import { inviteGuest } from '../pictures/guests/inviteGuest'
import { sitAlone } from '../pictures/guests/sitAlone'
import { toSharp } from '../pictures/kit/Raster'
import { cropPhoto } from '../sight/cropPhoto'
import { keepMain } from '../sight/pieces'
import type { Photo } from '../sight/Seen'
import { meetPet } from './castStar'
import { drawMoment, HEIGHT, WIDTH } from './drawMoment'
import type { Star } from './motion'
import { movePicture } from './movePicture'
import { FILM_SECONDS, type Stage } from './shoot'
import { STAR_CLOTHES, STAR_SCENES } from './starScenes'

/** Scenes with a main part; in all others the photo itself moves. */
const ACTED = ['puppet', 'polka', 'film', 'forecast', 'moon', 'dancer', ...Object.keys(STAR_SCENES)]

/** In these whoever or whatever it is comes in as a whole. */
const SHOWS_FIGURE = ['puppet', 'polka', 'film']
/** What others do in the photo itself, where no face was found. */
const DEEDS: Record<string, string> = { dancer: 'dances', disco: 'dances', moon: 'jumps', kites: 'jumps' }

export const isActed = (scene: string) => ACTED.includes(scene)

/** A scene, with whoever is in the photo. */
export async function playScene(scene: string, photo?: Photo): Promise<Stage> {
  const star = photo && (await cast(photo, scene))
  // Better their own photo moves than that somebody else is invented.
  const isUnknown = star && !star.person && !star.pet && !star.guest.isBlank
  if (photo && isUnknown && !SHOWS_FIGURE.includes(scene))
    return movePicture(photo, DEEDS[scene] ?? '', FILM_SECONDS)
  const size = { width: WIDTH, height: HEIGHT }
  return { ...size, draw: async time => toSharp({ data: await drawMoment(scene, time, star), ...size }) }
}

async function cast(photo: Photo, scene: string): Promise<Star> {
  const wear = STAR_CLOTHES[scene]
  if (wear && photo.seen.faces.length) {
    const guest = await inviteGuest(await sitAlone(photo, wear, true))
    return { guest, figure: guest.figure, person: describeBust(guest) }
  }
  const { width, height } = photo.raster
  // Nobody is large in these scenes.
  const small = dropCrumbs(await cropPhoto(photo, { x: 0, y: 0, width, height }, width >> 1, height >> 1))
  const guest = await inviteGuest(small)
  const [head] = guest.heads
  if (head) return { guest, figure: guest.figure, person: describeGuest(guest.photo, head) }
  return { guest, figure: guest.figure, pet: await meetPet(small) }
}

/** What lies beside an animal would be cut from paper, too. */
function dropCrumbs(photo: Photo): Photo {
  const { seen } = photo
  const figure = seen.faces.length ? undefined : keepMain(seen.figure, seen.width)
  return figure ? { ...photo, seen: { ...seen, figure } } : photo
}
