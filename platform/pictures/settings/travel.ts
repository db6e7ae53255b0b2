import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { FOOT } from '../corner/renderSolids'
import { bringDusk } from '../guests/bringDusk'
import { cutAlongHair } from '../guests/clearRims'
import { comeCloser } from '../guests/comeCloser'
import { dropGlare } from '../guests/dropGlare'
import type { Eyes } from '../guests/Eyes'
import { extendPhoto } from '../guests/extendPhoto'
import type { CutOut } from '../guests/Guest'
import { leaveFoot } from '../guests/leaveFoot'
import { lightFromLeft, matchLight } from '../guests/matchLight'
import { layFigure, type Place } from '../guests/placeGuest'
import type { Standing } from '../guests/standTogether'
import { completeCrown } from '../heads/completeCrown'
import { measureFace, middleOfHead } from '../heads/measureFace'
import type { Sheet } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { drawLedge } from '../places/drawLedge'
import { drawPlace } from '../places/drawPlace'
import { renderSeat, renderTable, SEAT } from '../places/renderSeat'
import { lightScene, setStage } from '../words/stage/setStage'
import { leanPhoto } from './leanPhoto'
import { type GuestScene, showGuest } from './showGuest'

/** In the place that the words name, with its light on everybody. Things lie on something near. */
export function travel(scene: GuestScene) {
  const { reading, guests } = scene
  const [{ figure, heads, photo }] = guests
  if (photo.stickers) return takeSeat(scene, photo.stickers)
  // Whoever can't be cut out well travels as a photo.
  if (/the same person/.test(scene.wish) && !heads.length && !guests[0].isBlank && !isWhole(figure))
    return leanPhoto(scene)
  const isThing = figure && !heads.length && !photo.seen.head && !reading
  const drawGround = () => {
    const inner: Scene = scene
    if (reading) setStage(lightScene(inner, reading), reading, [])
    else drawPlace(inner)
    if (photo.hasDusk) fallDark(inner)
    if (!isThing) return
    inner.pen.startProps()
    drawLedge(inner)
  }
  const wishes = {
    face: 0.15,
    air: 0.12,
    ...(isThing ? { ground: 0.9, tall: isUpright(figure) ? 0.62 : 0.46 } : { hasShadow: true }),
  }
  const castShadow = (place: Place) => {
    if (isThing) shadeBelow(scene, figure, place)
  }
  const isLow = heads.length > 1 && figure?.ends.bottom
  showGuest(isLow ? { ...scene, height: scene.height * RAISED } : scene, drawGround, {
    ...wishes,
    castShadow,
  })
  if (isLow) drawLedge(scene, RAISED - 0.02)
}

/** The same place at the end of the evening, with a last light high up on one side. Lanterns are lit by then. */
function fallDark({ pen, wish }: Scene) {
  const share = /lantern|night/.test(wish) ? 0.6 : 1
  const dusk: [string, number][] = [
    ['#18242a', 0.36 * share],
    ['#18242a', 0.7 * share],
    ['#10181c', 0.8 * share],
  ]
  pen.cover(pen.radial(dusk, 0.76, 0.04, 0.9))
}

/** An animal so close that the photo cuts it off on three sides has no outline of its own. */
const isWhole = (figure?: CutOut) =>
  figure !== undefined && !(figure.ends.left && figure.ends.right && figure.ends.top)

/** Cars, boats and the like: their wheels and masts are lost where they are cut out. */
const VEHICLES = { first: 1, last: 8, sure: 0.4 }

/** It is on in trains, whatever the time. */
const LAMP = [1.15, 1.03, 0.87] as const

/** People take the light of the place, and a seat where there is one. */
export async function comeToPlace(given: Photo, wish: string, eyes: Eyes, shown: Size): Promise<Photo> {
  const photo = given.seen.faces.length === 1 ? leaveFoot(given) : given
  if (!photo.seen.faces.length) {
    const things = await eyes.findThings(photo.raster)
    const { first, last, sure } = VEHICLES
    if (things.some(({ kind, score }) => kind >= first && kind <= last && score > sure))
      return { ...photo, seen: { ...photo.seen, figure: photo.seen.figure.map(() => 0) } }
  }
  const lit = /train/.test(wish) ? lightFromLeft(photo, LAMP, 0.36) : matchLight(photo, wish)
  const seat = photo.seen.faces.length === 1 && (await renderSeat(wish, Math.round(shown.height * 0.7)))
  if (seat)
    return {
      ...extendPhoto(await completeCrown(cutAlongHair(dropGlare(lit)))),
      stickers: [seat, await renderTable(shown.width)],
    }
  if (photo.seen.faces.length !== 1) return lit
  return (
    (/the same person/.test(wish) && bringDusk(extendPhoto(lit))) ||
    extendPhoto(await completeCrown(cutAlongHair(lit)))
  )
}

/** From the eyes to the chin, in metres. */
const FACE = 0.118
const SITTER = { face: 0.182, bust: 2.85, x: 0.48, closest: 1.18 }
/** How much of the table is below the picture, in parts of its width. */
const SUNK = 0.02

const DUSK: [string, number][] = [
  ['#1a0f1e', 0],
  ['#1a0f1e', 0],
  ['#1a0f1e', 0.45],
]

/** Somebody leans back, with a table before them. */
function takeSeat(scene: GuestScene, [seat, table]: Sheet[]) {
  const { pen, width, height, guests } = scene
  drawPlace(scene)
  const sitter = comeCloser(scene, guests[0], SITTER)
  if (!sitter) return
  const { place, face } = sitter
  const { eyes } = measureFace(guests[0].heads[0].face)
  const metre = face / FACE
  const side = metre * SEAT.shown
  pen.startProps()
  pen.picture(seat, {
    x: place.x + middleOfHead(guests[0].heads[0].face) * place.scale - side / 2,
    y: place.y + eyes[1] * place.scale + SEAT.eyes * metre - side * FOOT,
    width: side,
    height: side,
  })
  pen.startFigure()
  shadeSeat(scene, sitter)
  layFigure(pen, sitter.figure, place)
  pen.picture(table, { x: 0, y: height - width * (1 - SUNK), width, height: width })
  // One lamp for all of them: the corners away from it are dark.
  pen.cover(pen.radial(DUSK, 0.4, 0.4, 0.85))
}

/** What the lamp throws on the seat behind somebody: so far aside and below, and so soft, in lengths of their face. */
const THROWN = { aside: 0.28, below: 0.12, soft: 0.14 }

function shadeSeat({ pen }: Scene, { figure: { rim, box }, place, face }: Standing) {
  const [x, y] = [place.x + box.x * place.scale, place.y + box.y * place.scale]
  const shadow = {
    x: x + face * THROWN.aside,
    y: y + face * THROWN.below,
    width: box.width * place.scale,
    height: box.height * place.scale,
  }
  pen.place({ opacity: 0.42 }, () =>
    pen.blur(face * THROWN.soft, () => pen.silhouette(rim, shadow, '#0d0a18')),
  )
}

/** Where the ledge begins that several people lean on, in parts of the height: their photo is wide, the picture tall. */
const RAISED = 0.82

/** Bottles, and people whose face doesn't show. */
const isUpright = ({ box }: CutOut) => box.height > box.width * 1.8

const LAYERS = 8
/** How flat shadows lie. */
const FLAT = 0.3

/** The shadow on the ground has the shape of what throws it; it grows softer away from it. */
function shadeBelow({ pen }: Scene, { rim, box }: CutOut, { x, y, scale }: Place) {
  const [across, down] = [box.width * scale, box.height * scale]
  const [left, floor] = [x + box.x * scale, y + box.y * scale + down]
  for (let layer = 0; layer < LAYERS; layer++) {
    const wider = (layer - 2) * across * 0.012
    const height = down * FLAT + layer * 2.2
    const place = {
      x: left - wider + layer * 0.8,
      y: floor - height + 1 + layer * 0.9,
      width: across + wider * 2,
      height,
    }
    pen.place({ opacity: 0.1 }, () => pen.silhouette(rim, place, '#160d12'))
  }
}
