import type { Size } from '../../sight/plane/resizePlane'
import type { Face, Photo } from '../../sight/Seen'
import type { FoundThing } from '../../sight/things/findThings'
import type { Eyes } from '../guests/Eyes'
import { layWallBehind } from '../seasons/layWall'
import { buildOwnCorner } from './buildOwnCorner'
import { cropRows } from './cropRows'
import { drawPieces } from './drawPieces'
import { findLamp } from './findLamp'
import { findSpot, type Spot } from './findSpot'
import { findWall } from './findWall'
import { layOut, type Room } from './layOut'
import { lightEvening } from './lightEvening'
import { findFloor, isCloseUp, isOutside, readCamera, readLight, showsNoRoom } from './readRoom'
import type { Camera, Light } from './traceSolids'

/** What finds room where, in metres, how far its middle is from its front edge, and how much of the photo it may hide. */
const ROOMS: { room: Room; wide: number; tall: number; deep: number; most: number }[] = [
  { room: 'whole', wide: 1.9, tall: 0.95, deep: 0.45, most: 0.4 },
  { room: 'seat', wide: 1, tall: 0.95, deep: 0.45, most: 0.7 },
  { room: 'lamp', wide: 0.6, tall: 1.1, deep: 0.1, most: 0.55 },
]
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
  // A full room stays as it is, and goes on beside the photo.
  if (!spot) return buildOwnCorner(given, wish, shown, { goesOn: true })
  const { x } = spot
  // Nothing sinks below the lower edge of a photo.
  const standing = {
    ...camera,
    horizon: Math.min(camera.horizon, raster.height + spot.metre * (SUNK - camera.height)),
  }
  const far = camera.focal / spot.metre + spot.deep
  const metre = camera.focal / far
  const heightAt = (part: number) => camera.height + (standing.horizon - raster.height * part) / metre
  const bulb = Math.min(BULB.most, Math.max(BULB.least, heightAt(BULB.high)))
  const left = (x - standing.middle) / metre
  const corner = {
    room: spot.room,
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
  const part = { x: x - metre * 2, y: 0, width: metre * 4, height: raster.height }
  const ground = isOutside(raster, things) ? layWallBehind(photo, 'summer', TERRACE) : raster
  const lit = { raster: lightEvening(ground, light, standing), seen }
  const furnished = drawPieces(lit, pieces, standing, light, part)
  // The picture shows the new corner.
  return { ...furnished, seen: { ...furnished.seen, faces: [] } }
}

function findRoom({ raster }: Photo, camera: Camera, things: FoundThing[]) {
  const floor = findFloor(raster, things)
  const spots = ROOMS.map((given): Spot & (typeof ROOMS)[number] => ({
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
const SEEN = 0.3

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
