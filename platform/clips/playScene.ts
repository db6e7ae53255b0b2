import type { CutOut, Guest } from '../pictures/guests/Guest'
import { inviteGuest } from '../pictures/guests/inviteGuest'
import { showByDay } from '../pictures/guests/showByDay'
import { toSharp } from '../pictures/kit/Raster'
import { colourPhoto } from '../sight/colouring/colourise'
import { cropPhoto } from '../sight/cropPhoto'
import { matteEdges } from '../sight/matteEdges'
import { keepMain } from '../sight/pieces'
import type { Photo } from '../sight/Seen'
import { CLIP_SCENES } from './clipScenes'
import { closeEyes } from './closeEyes'
import { makeDolls } from './dolls/makeDolls'
import { SHOWS } from './dolls/shows'
import { drawGround, drawMoment, HEIGHT, WIDTH } from './drawMoment'
import { findStar } from './findStar'
import { carveLion, drawGate, playLion } from './lion/playLion'
import { LIVE_SCENES, type LiveScene } from './liveScenes'
import { type DrawMoment, isBlinking } from './motion'
import { movePicture } from './movePicture'
import { comeLive, playLive } from './playLive'
import { CORONATION } from './portraits/coronation'
import { filmPortrait, type Portrait } from './portraits/filmPortrait'
import { NEON_WALK } from './portraits/neonWalk'
import { starInSilentFilm } from './portraits/silentStar'
import { SNOW_DAY } from './portraits/snowDay'
import { makePuppets, makeWholePuppet, type Puppet } from './shadows/makePuppets'
import { playShadows } from './shadows/playShadows'
import { FILM_SECONDS, type Stage } from './shoot'
import { filmByHand } from './silentFilm'

/** Scenes with a main part; in all others the photo itself moves. */
const ACTED = ['film', 'shadows', 'lion', ...Object.keys(SHOWS), ...Object.keys(LIVE_SCENES)]

/** Scenes for whoever shows a face: they come close, and keep their own clothes. */
const PORTRAITS: Partial<Record<string, Portrait>> = {
  crown: CORONATION,
  neonwalk: NEON_WALK,
  snowday: SNOW_DAY,
}

/** How far places behind photographs are out of focus, in pixels. */
const FAR = 7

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
export async function playScene(name: string, given?: Photo, words = ''): Promise<Stage> {
  const size = { width: WIDTH, height: HEIGHT }
  const stage = (play?: DrawMoment): Stage => ({
    ...size,
    draw: async time => {
      const data = await drawMoment(name, time, play && (scene => play(scene, time)))
      return toSharp({ data, ...size })
    },
  })
  if (!given) return stage()
  if (name === 'film' && given.seen.faces.length) return starInSilentFilm(given)
  const photo = await lightFor(name, given)
  const portrait = PORTRAITS[name]
  if (portrait && photo.seen.faces.length) return filmPortrait(photo, portrait)
  const show = SHOWS[name]
  const dolls = show ? await makeDolls(photo) : []
  if (show && dolls.length) {
    const ground = await drawGround(name, show.ground)
    const blinking = dolls.map(doll => ({ ...doll, head: doll.blinking ?? doll.head }))
    return stage((scene, time) => {
      const play = () => {
        scene.pen.picture(ground, { x: 0, y: 0, width: scene.width, height: scene.height })
        show.play(scene, time, isBlinking(time) ? blinking : dolls)
      }
      if (show.isOld) filmByHand(scene, time, play)
      else play()
    })
  }
  if (name === 'shadows') {
    const puppets = await castShadows(photo)
    if (!puppets.length) return movePicture(photo, '', FILM_SECONDS)
    const blinking = puppets.map(puppet => ({ ...puppet, head: puppet.blinking }))
    return stage((scene, time) => playShadows(scene, time, isBlinking(time) ? blinking : puppets, words))
  }
  if (name === 'lion' && photo.seen.faces.length) {
    const lion = await carveLion(photo, words, await drawGround(name, drawGate, FAR))
    return stage((scene, time) => playLion(scene, time, lion))
  }
  const live: LiveScene | undefined = LIVE_SCENES[name]
  const star = await cast(photo, live)
  if (star.isBlank) return stage()
  // Better their own photo moves than that somebody else is invented.
  const isKnown = live ? star.heads.length > 0 || star.petHead : SHOWS_FIGURE.includes(name)
  if (!star.figure || !isKnown) return movePicture(photo, DEEDS[name] ?? '', FILM_SECONDS)
  const blinking = await blink(star, star.figure)
  const look = (time: number) => (isBlinking(time) ? blinking : star)
  if (!live) return stage((scene, time) => CLIP_SCENES[name]?.(scene, time, look(time)))
  const ground = await drawGround(name, live.ground, FAR)
  return stage((scene, time) => playLive(scene, live, time, look(time), ground))
}

/** Nobody is black and white in a coloured place, or in the light of another. */
async function lightFor(name: string, photo: Photo): Promise<Photo> {
  const isElsewhere = (PORTRAITS[name] || SHOWS[name]) && photo.seen.faces.length > 0
  return isElsewhere ? showByDay(photo, colourPhoto) : photo
}

async function castShadows(photo: Photo): Promise<Puppet[]> {
  if (photo.seen.faces.length) return makePuppets(photo)
  const { figure } = await cast(photo)
  return figure ? [await makeWholePuppet(figure)] : []
}

async function blink(star: Guest, figure: CutOut): Promise<Guest> {
  const { x, y } = figure.box
  const sheet = await closeEyes(figure.sheet, star.photo.seen.faces, [x, y])
  return { ...star, figure: { ...figure, sheet } }
}

async function cast(photo: Photo, live?: LiveScene): Promise<Guest> {
  const { width, height } = photo.raster
  // Hair and fingers are told from the wall while they are large.
  const cut = matteEdges(await showByDay(await findStar(photo), colourPhoto))
  // Nobody is large in these films.
  const half = await cropPhoto(cut, { x: 0, y: 0, width, height }, width >> 1, height >> 1)
  const small = dropCrumbs({ ...half, seen: { ...half.seen, isCut: cut.seen.isCut } })
  return live ? comeLive(small, live) : inviteGuest(small)
}

/** What lies beside an animal would be cut from paper, too. */
function dropCrumbs(photo: Photo): Photo {
  const { seen } = photo
  const figure = seen.faces.length ? undefined : keepMain(seen.figure, seen.width)
  return figure ? { ...photo, seen: { ...seen, figure } } : photo
}
