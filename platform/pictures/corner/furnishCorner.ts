import { blurPlane } from '../../sight/plane/blurPlane'
import type { Size } from '../../sight/plane/resizePlane'
import type { Face, Photo } from '../../sight/Seen'
import type { FoundThing } from '../../sight/things/findThings'
import type { Eyes } from '../guests/Eyes'
import { createRandom } from '../kit/chance'
import type { Raster } from '../kit/Raster'
import { layWallBehind } from '../seasons/layWall'
import { buildOwnCorner } from './buildOwnCorner'
import { buildShelf } from './buildShelf'
import { cropRows } from './cropRows'
import { drawPieces } from './drawPieces'
import { findLamp } from './findLamp'
import { findAir, findSpot, type Spot } from './findSpot'
import { findWall, type Wall } from './findWall'
import { findLook, layOut, type Room } from './layOut'
import { lightEvening } from './lightEvening'
import { findFloor, isCloseUp, isOutside, readCamera, readLight, showsNoRoom } from './readRoom'
import type { Camera, Light } from './traceSolids'

/** What finds room where, in metres, how far its middle is from its front edge, and how much of the photo it may hide. */
const ROOMS: { room: Room; wide: number; tall: number; deep: number; most: number }[] = [
  { room: 'whole', wide: 1.9, tall: 0.95, deep: 0.45, most: 0.4 },
  { room: 'seat', wide: 1, tall: 0.95, deep: 0.45, most: 0.6 },
  { room: 'lamp', wide: 0.6, tall: 1.1, deep: 0.1, most: 0.55 },
]
/** How far away lamps hang, in metres, and how high in the photo. */
const HANGING = { far: 2.7, high: 0.15 }
const BULB = { least: 0.95, most: 1.36, high: 0.1 }
/** How much of a piece may lie below the photo, in metres. */
const SUNK = 0.1
/** Under the sky it stands on a terrace that begins there, in parts of the height. */
const TERRACE = 0.76
/** Too far away to be seen. */
const NO_LAMP: Light['lamp'] = [999, 1, -1]

/** A room as it is, with a seat, a lamp and whatever else is wished for where it is emptiest, in evening light. */
export async function furnishCorner(given: Photo, wish: string, eyes: Eyes, shown: Size): Promise<Photo> {
  const seenThings = (await eyes.findThings(given.raster)).filter(thing => !isEverywhere(thing, given.raster))
  const isBare = !seenThings.some(({ score }) => score > SEEN) && !isOutside(given.raster, seenThings)
  // Without a plain wall it is no empty room either.
  if (showsNoRoom(given, seenThings) || (isBare && !findWall(given.raster, [])))
    return buildOwnCorner(given, wish, shown)
  const found = [...seenThings, ...given.seen.faces.map(standBelow)]
  const { photo, top } = await cropRows(given, shown)
  const { raster, seen } = photo
  const things = found.flatMap(thing => moveUp(thing, top, raster.height))
  const whole = readCamera(given.raster, found)
  const camera = { ...whole, horizon: whole.horizon - top }
  const own = findLamp(raster)
  const hasFloor = !isCloseUp(raster, things) && findFloor(raster, things) <= 1
  const spot = hasFloor ? findRoom(photo, camera, things) : undefined
  const wall = spot ? undefined : findWall(raster, things)
  if (wall) return hangShelf(photo, wish, camera, wall)
  const share = Math.min(1, (raster.height * shown.width) / shown.height / raster.width)
  const x = spot?.x ?? findAir(raster, things, share)
  // In a full room only the light changes.
  if (x === undefined) {
    const light = { ...readLight(raster, raster.width / 2), lamp: NO_LAMP }
    return { raster: lightEvening(raster, light, camera), seen }
  }
  // Lamps hang straight, also at the side of a photo; and nothing sinks below its lower edge.
  const standing = spot
    ? { ...camera, horizon: Math.min(camera.horizon, raster.height + spot.metre * (SUNK - camera.height)) }
    : { ...camera, middle: x }
  const far = spot ? camera.focal / spot.metre + spot.deep : HANGING.far
  const metre = camera.focal / far
  const heightAt = (part: number) => camera.height + (standing.horizon - raster.height * part) / metre
  const bulb = spot ? Math.min(BULB.most, Math.max(BULB.least, heightAt(BULB.high))) : heightAt(HANGING.high)
  const left = (x - standing.middle) / metre
  const corner = {
    room: spot?.room ?? 'pendant',
    side: x < raster.width / 2 ? -1 : 1,
    bulb,
    isLit: Boolean(own),
  } as const
  const pieces = layOut(wish, corner).map(piece => ({ ...piece, x: piece.x + left, z: piece.z - far }))
  const lamp = pieces.find(piece => piece.bulb) ?? pieces[0]
  // Whoever has a lamp only turns it on.
  const shine: Light['lamp'] = own
    ? [(own.x - standing.middle) / metre, heightAt(own.y / raster.height + 0.06), -far]
    : lamp.bulb
      ? [lamp.x, bulb, lamp.z]
      : NO_LAMP
  const light: Light = { ...readLight(raster, x), lamp: shine }
  const part = { x: x - metre * 2, y: 0, width: metre * 4, height: raster.height * (spot ? 1 : 0.5) }
  const ground = isOutside(raster, things) ? layWallBehind(photo, 'summer', TERRACE) : raster
  const lit = { raster: lightEvening(ground, light, standing), seen }
  const furnished = drawPieces(lit, pieces, standing, light, part)
  // The picture shows the new corner, or whoever leaves no room for it.
  return { ...furnished, seen: spot ? { ...furnished.seen, faces: [] } : seen }
}

/** Where no floor is free, the wall gets something to read, and a lamp for it. */
function hangShelf(photo: Photo, wish: string, given: Camera, { x, y, wide }: Wall): Photo {
  const { raster } = photo
  const metre = wide / SHELF
  const camera = { ...given, middle: x }
  const far = camera.focal / metre
  const up = camera.height + (camera.horizon - y) / metre
  const solids = buildShelf(createRandom(5), findLook(wish), up, /record player/.test(wish))
  const light = { ...readLight(raster, x), lamp: [0.3, up + 0.23, -far] as Light['lamp'] }
  const part = { x: x - wide * 0.7, y: y - metre * 0.6, width: wide * 1.4, height: metre * 0.85 }
  const lit = { ...photo, raster: lightEvening(raster, light, camera) }
  const hung = drawPieces(lit, [{ solids, x: 0, z: -far, turn: 0 }], camera, light, part)
  return { raster: shadeWall(hung, metre, light.side), seen: photo.seen }
}

/** How wide a shelf is with the air beside it, in metres. */
const SHELF = 1.05
/** Its shadow on the wall, in metres and which part of red, green and blue it takes away. */
const SHADOW = { aside: 0.05, below: 0.07, soft: 0.035, deep: [0.26, 0.34, 0.4] }

function shadeWall({ raster, seen }: Photo, metre: number, side: number): Raster {
  const { data, width } = raster
  const soft = blurPlane(seen.figure, width, Math.max(1, Math.round(SHADOW.soft * metre)))
  const step = Math.round(SHADOW.below * metre) * width - Math.round(side * SHADOW.aside * metre)
  const shaded = data.map((value, at) => {
    const pixel = Math.floor(at / 3)
    return value * (1 - SHADOW.deep[at % 3] * (soft[pixel - step] ?? 0) * (1 - seen.figure[pixel]))
  })
  return { ...raster, data: shaded }
}

function findRoom({ raster }: Photo, camera: Camera, things: FoundThing[]) {
  const floor = findFloor(raster, things)
  // A second armchair would only stand in the way.
  const isSeated = things.some(thing => isEasySeat(thing, raster))
  const rooms = isSeated ? ROOMS.filter(({ room }) => room === 'lamp') : ROOMS
  const spots = rooms.map((given): Spot & (typeof ROOMS)[number] => ({
    ...given,
    ...findSpot(raster, things, { camera, floor, ...given }),
  }))
  return spots.find(({ crowd, most }) => crowd < most)
}

/** Furniture that seems to fill a photo is the room itself. */
function isEverywhere({ kind, width, height }: FoundThing, photo: Size): boolean {
  return (kind === BENCH || kind >= CHAIR) && width * height > photo.width * photo.height * 0.5
}

const [BENCH, CHAIR] = [13, 56]
/** Chairs, sofas and beds, and how surely one is enough. */
const SEATS = [CHAIR, 57, 59]
const SEEN = 0.3
/** Chairs at a table are narrow, and a strip of a seat at the edge is none. */
const [EASY, LEAST] = [0.72, 0.25]

const isEasySeat = ({ kind, score, y, width, height }: FoundThing, photo: Size) =>
  SEATS.includes(kind) && score > SEEN && width > height * EASY && height > photo.height * LEAST && y > 2

/** Whoever has a face has shoulders below it, whether the net for things sees them or not. */
function standBelow({ box: { x, y, width, height } }: Face): FoundThing {
  return {
    kind: PERSON,
    score: 1,
    x: x - width * 0.7,
    y: y - height * 0.5,
    width: width * 2.4,
    height: height * 5,
  }
}

const PERSON = 0

/** Where a thing lies once the rows above `top` are cut off. */
function moveUp(thing: FoundThing, top: number, height: number): FoundThing[] {
  const [first, last] = [thing.y - top, thing.y + thing.height - top]
  const y = Math.max(0, first)
  return last <= 0 || first >= height ? [] : [{ ...thing, y, height: Math.min(height, last) - y }]
}
