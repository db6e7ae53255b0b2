import { findBounds } from '../pictures/guests/cutSheet'
import { cropPhoto } from './cropPhoto'
import { openNet } from './openNet'
import { fillHoles, keepMain } from './pieces'
import { resizePlane, type Size } from './plane/resizePlane'
import type { Ears, Face, Photo, Seen } from './Seen'
import { settleDoubts } from './settleDoubts'
import { type ChosenThing, chooseThing, hasHerd, isPetFace } from './things/chooseThing'
import { cutAroundHead } from './things/cutAroundHead'
import { findFocus, hasCutHead } from './things/findFocus'
import { findPanel } from './things/findPanel'
import { findThing, isOnPaper } from './things/findThing'
import { findThings } from './things/findThings'
import { regainCloth } from './things/regainCloth'
import { seePortrait } from './things/seePortrait'

/** A photo with the outline of what it is about, and what that is if the net for things knows it. */
export type Main = Photo & { thing?: ChosenThing; isOpen?: boolean }

const LEAST_SHARE = 0.04
const LONG_SIDE = 256

/**
 * The one animal or thing that a photo is about, where it shows no face. The net for people sees whoever turns away, but
 * may lose a part or take a stranger along.
 */
export async function findMain({ raster, seen }: Photo): Promise<Main> {
  if (seen.faces.length) return settlePeople({ raster, seen })
  const thing = chooseThing(await findThings(raster, openNet('things').weights), raster)
  const share = seen.figure.reduce((sum, value) => sum + (value > 0.5 ? 1 : 0), 0) / seen.figure.length
  if (share < LEAST_SHARE || (thing ? !thing.isPerson : await isOnPaper(raster))) {
    const found = await findThing(raster, thing, seen.figure)
    if (found) return { ...outline({ raster, seen }, found.figure), thing, isOpen: found.isOpen }
    if (share < LEAST_SHARE) return { raster, seen }
  }
  return { raster, seen: keepWhole(seen) }
}

/** The same for what can stand in another picture: rooms and streets stay as they are, and so does whoever turns away. */
export async function findSubject(photo: Photo): Promise<Photo> {
  const { raster, seen } = photo
  const [face, ...others] = seen.faces
  const things = await findThings(raster, openNet('things').weights)
  const panel = await findPanel(raster, seen.faces, things)
  if (panel)
    return findSubject(await cropPhoto(photo, panel, Math.round(panel.width), Math.round(panel.height)))
  if (others.length) return settlePeople(photo)
  if (face)
    return isPetFace(face, things)
      ? settlePet(photo, face, chooseThing(things, raster)?.kind)
      : settlePeople(photo)
  const thing = chooseThing(things, raster)
  const isSubject = thing ? !thing.isPerson && fillsPhoto(thing, raster) : await isOnPaper(raster)
  const found = isSubject ? await findThing(raster, thing, seen.figure) : undefined
  if (found && !found.isOpen) {
    const subject = outline(photo, found.figure)
    const isHidden = thing?.isAnimal && !found.isSure && hasHerd(thing, things)
    if (isHidden) return { raster, seen: { ...subject.seen, focus: findBounds(found.figure, raster.width) } }
    return thing?.isAnimal ? focusOnEyes(subject, thing.kind) : subject
  }
  // In rocks and clouds the net for people sees somebody whom the other one doesn't.
  const hasPeople = things.some(({ kind, score }) => kind === PERSON && score > LEAST_PERSON)
  const share = seen.figure.reduce((sum, value) => sum + value, 0) / seen.figure.length
  return hasPeople || share > GHOST ? photo : outline(photo, new Float32Array(seen.figure.length))
}

/** Whose head the photo cuts off is looked at where the eyes are. */
export async function focusOnEyes(photo: Photo, kind: number): Promise<Photo> {
  if (!hasCutHead(photo.seen)) return photo
  return { ...photo, seen: { ...photo.seen, focus: { ...(await findFocus(photo)), ears: earsOf(kind) } } }
}

const earsOf = (kind?: number): Ears =>
  kind === BIRD ? 'none' : UPRIGHT.includes(kind ?? BIRD) ? 'upright' : 'soft'

const BIRD = 14
/** Cats, horses and zebras. */
const UPRIGHT = [15, 17, 22]

/** In the face of a dog one may see somebody's: then it tells where its head is. */
async function settlePet({ raster, seen }: Photo, { box }: Face, kind?: number): Promise<Photo> {
  const side = box.width * HEAD
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2]
  const head = { x: x - side / 2, y: y - side / 2, width: side, height: side }
  const figure = (await seePortrait(raster, seen, head)) ?? seen.figure
  const pet = { raster, seen: { ...seen, figure, faces: [], head } }
  if (!hasCutHead(pet.seen)) return { raster, seen: { ...pet.seen, figure: await cutAroundHead(pet, head) } }
  const near = side * EYES
  const focus = { x: x - near / 2, y: y - near / 2, width: near, height: near, ears: earsOf(kind) }
  return { raster, seen: { ...pet.seen, head: undefined, focus } }
}

/** How wide a dog's head is for its face. */
const HEAD = 1.35
/** How much of that one looks at. */
const EYES = 0.86

async function settlePeople(photo: Photo): Promise<Photo> {
  const { raster, seen } = photo
  return { raster, seen: regainCloth(raster, seen.figure, await settleDoubts(photo)) }
}

const PERSON = 0
const LEAST_PERSON = 0.3
const GHOST = 0.08

/** Benches, and whatever stands in rooms, from chairs to fridges, without what lies on tables. */
const isFurniture = (kind: number) => kind === 13 || (kind >= 56 && kind <= 62) || (kind >= 68 && kind <= 72)
const LEAST_FILLED = { thing: 0.2, furniture: 0.35 }

function fillsPhoto({ kind, isAnimal, parts, width, height }: ChosenThing, photo: Size): boolean {
  const share = (width * height) / (photo.width * photo.height)
  if (!isFurniture(kind)) return isAnimal || share > LEAST_FILLED.thing
  // Several chairs are a room.
  return parts.length === 1 && share > LEAST_FILLED.furniture
}

const outline = ({ raster, seen }: Photo, figure: Float32Array): Photo => ({
  raster,
  seen: { ...seen, figure, fine: figure.map(value => value * 0.25) },
})

/** The largest piece of what the net for people saw, without holes. */
function keepWhole(seen: Seen): Seen {
  const scale = LONG_SIDE / Math.max(seen.width, seen.height)
  const size = { width: Math.round(seen.width * scale), height: Math.round(seen.height * scale) }
  const small = resizePlane(seen.figure, seen, size)
  const main = keepMain(small, size.width)
  if (!main) return seen
  const [kept, whole] = [main, fillHoles(main, size.width)].map(plane => resizePlane(plane, size, seen))
  // Along the edge the fine mask stays; holes are filled, and what hangs on nothing goes.
  const figure = seen.figure.map((value, pixel) => {
    if (whole[pixel] > 0.98 && kept[pixel] < 0.5) return 1
    return whole[pixel] < 0.02 ? 0 : value
  })
  return { ...seen, figure }
}
