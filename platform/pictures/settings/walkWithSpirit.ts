import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { comeCloser } from '../guests/comeCloser'
import type { Eyes } from '../guests/Eyes'
import { extendPhoto } from '../guests/extendPhoto'
import { lightFromBehind } from '../guests/lightFromBehind'
import { coverWith, layFigure, type Place } from '../guests/placeGuest'
import type { Standing } from '../guests/standTogether'
import { drawPlace } from '../places/drawPlace'
import { renderSpirit, SPIRIT } from '../spirits/renderSpirit'
import { drawLantern } from '../things/lanterns'
import { leanPhoto } from './leanPhoto'
import { type GuestScene, showGuest } from './showGuest'

const WALKER = { face: 0.146, bust: 3.7, x: 0.42 }
/** A small one on a wall at somebody's side: where its feet are, how much room it takes, and how tall it is in that. */
const BESIDE = { feet: 0.945, most: 0.6, least: 0.38, tall: 0.88 }
/** Where a spirit stands, in parts of the height, how much room it takes, and how much of that is air beside it. */
const FEET = [0.8, 0.74, 0.68, 0.62, 0.56, 0.5, 0.44, 0.38]
const ROOM = { widest: 0.62, least: 0.5, air: 0.1 }
/** So many metres of wall and spirit are in that room. */
const METRES = 1.34
/** In front of a place that has nobody in it. */
const ALONE = { x: 0.68, y: 0.955, wide: 0.66 }
const FINEST = 900

/** Lanterns shine on hair and shoulders, and whom the wish names comes along. */
export async function walkAtDusk(photo: Photo, wish: string, _eyes: Eyes, shown: Size): Promise<Photo> {
  const spirit = await renderSpirit(
    readShape(wish),
    Math.min(FINEST, Math.round((shown.width * ROOM.widest) / METRES / SPIRIT.metre)),
  )
  if (photo.seen.faces.length) {
    const lit = lightFromBehind(extendPhoto(photo), {
      tint: [0.98, 0.87, 0.9],
      rim: '#ffbe7d',
      strength: 0.15,
    })
    return { ...lit, stickers: [spirit] }
  }
  return { ...photo, stickers: [spirit] }
}

const readShape = (wish: string) => wish.split('shaped like')[1] ?? ''

/** Home at dusk, close enough to know somebody, with a small spirit beside them. */
export function walkWithSpirit(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  const [guest] = guests
  const isWalker = guest.figure && (guest.heads.length || guest.petHead)
  // A row of people is too wide for a street.
  if (guest.heads.length > 1) return meetPhoto(scene)
  if (!guest.figure && !guest.isBlank) return haunt(scene)
  if (!guest.isBlank && !guest.heads.length && !guest.petHead) return meetPhoto(scene)
  drawPlace(scene)
  pen.glow(width / 2, height * 0.6, height * 0.4, '#ffd9a0', 0.7)
  const somebody = isWalker ? comeCloser(scene, guest, WALKER) : undefined
  if (!somebody) {
    const standBehind = (place: Place) => drawSpirit(scene, findRoom(scene, { guest, place }))
    const wishes = { ground: 0.85, hasShadow: true, face: 0.1, air: 0.4, tall: 0.46, castShadow: standBehind }
    const place = showGuest(scene, () => undefined, wishes)
    if (!place) drawSpirit(scene, { x: width * 0.72, y: height * 0.8, scale: width * 0.52 })
    return layWeather(scene)
  }
  pen.startFigure()
  const beside = standBeside(scene, somebody)
  if (!beside) drawSpirit(scene, findRoom(scene, somebody))
  layFigure(pen, somebody.figure, somebody.place)
  if (beside) drawSpirit(scene, beside, 0.08)
  layWeather(scene, somebody)
}

/** A cup can't walk, and many walk side by side: the spirit has come to see their picture. */
function meetPhoto(scene: GuestScene) {
  const { width, height } = scene
  leanPhoto(scene)
  drawSpirit(scene, { x: width * 0.78, y: height * 0.965, scale: width * 0.42 })
  layWeather(scene)
}

/** A place of one's own, at dusk, with a spirit in front of it. */
function haunt(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  coverWith(scene, guests[0])
  const dusk = pen.linear([
    ['#1d1648', 0.62],
    ['#6a3060', 0.3],
    ['#2a1838', 0.42],
  ])
  pen.cover(dusk)
  for (const [row, size] of [0.045, 0.034].entries()) {
    const lineAt = (x: number) => height * (0.07 + row * 0.1 + 0.05 * Math.sin((x / width) * Math.PI))
    const cord = Array.from({ length: 21 }, (_, step) => (width * step) / 20)
    pen.line(`M${cord.map(x => `${x} ${lineAt(x)}`).join('L')}`, '#1c1228', 1.4)
    for (let lantern = 0; lantern < 4 + row; lantern++) {
      const x = (width * (lantern + 0.5)) / (4 + row)
      const colour = ['#ff8a4a', '#ffc25e', '#ff6a5a'][(lantern + row) % 3]
      drawLantern(pen, x, lineAt(x) + width * size * 1.9, width * size, colour, width * size * 1.9)
    }
  }
  pen.startFigure()
  const [x, y, wide] = [width * ALONE.x, height * ALONE.y, width * ALONE.wide]
  pen.glow(x, y, wide * 0.75, '#ffb45e', 0.55)
  pen.shadow(x, y, wide * 0.32, 0.6)
  drawSpirit(scene, { x, y, scale: wide })
  layWeather(scene)
}

/** Snow and petals fall in front of everybody, but not before their eyes. */
function layWeather({ pen, width, height, wish }: GuestScene, somebody?: Standing) {
  const isSnow = /first snow/.test(wish)
  if (!isSnow && !/warm wind/.test(wish)) return
  pen.times(isSnow ? 130 : 34, index => {
    const [x, y] = [pen.between(0, width), pen.between(0, height)]
    const size = width * (index % 9 ? pen.between(0.004, 0.009) : pen.between(0.012, 0.02))
    if (somebody) {
      const { chin, face } = somebody
      if (Math.hypot(x - chin[0], y - chin[1] + face * 0.8) < face * 1.7) return
    }
    if (isSnow) return pen.glow(x, y, size * 1.7, '#ffffff', 1)
    const petal = pen.pick(['#ffc4d0', '#ffdfe4', '#f79ab0'])
    pen.ellipse(x, y, size * 2, size, petal, { transform: `rotate(${pen.between(-50, 30)} ${x} ${y})` })
  })
}

/** In front of somebody's arm, where their face is high enough for that. */
function standBeside({ width, height }: GuestScene, { chin }: Standing): Place | undefined {
  const y = height * BESIDE.feet
  const scale = Math.min(width * BESIDE.most, (y - chin[1]) / BESIDE.tall)
  return scale < width * BESIDE.least ? undefined : { x: width - scale * 0.45, y, scale }
}

/** Where beside somebody a spirit has most room, on the road or in the air: they are not bound to either. */
function findRoom({ width, height }: GuestScene, { guest, place }: Pick<Standing, 'guest' | 'place'>): Place {
  const { width: across, figure } = guest.photo.seen
  const rooms = FEET.map(share => {
    const y = height * share
    const rows = [y - width * ROOM.least, y - width * 0.04].map(end =>
      Math.round((end - place.y) / place.scale),
    )
    const covered = figure.subarray(Math.max(0, rows[0]) * across, Math.max(0, rows[1]) * across)
    const edge = covered.reduce(
      (most, cover, pixel) => (cover > 0.5 ? Math.max(most, pixel % across) : most),
      0,
    )
    const free = (width - place.x - edge * place.scale) * (1 + ROOM.air)
    const scale = width * Math.min(ROOM.widest, Math.max(ROOM.least, free / width))
    return { x: width - scale * 0.49, y, scale, free }
  })
  return rooms.find(({ free }) => free > width * ROOM.least) ?? rooms[rooms.length - 1]
}

/** It stands on a garden wall, with its feet on the given place and so much room around it. */
function drawSpirit({ pen, width, height, guests }: GuestScene, { x, y, scale }: Place, glow = 0.75) {
  pen.glow(x, y - scale * 0.42, scale * 0.78, '#ffcf7d', glow)
  const [sheet] = guests[0].photo.stickers ?? []
  if (!sheet) return
  const side = scale / METRES / SPIRIT.metre
  const lay = (from: number, to: number, lower = 0) => {
    const top = y - side * SPIRIT.feet + lower
    pen.place({ clip: `M0 ${top + from * side}H${width}V${top + to * side + 0.5}H0Z` }, () =>
      pen.picture(sheet, { x: x - side / 2, y: top, width: side, height: side }),
    )
  }
  lay(0, SPIRIT.to)
  const rows = (SPIRIT.to - SPIRIT.from) * side
  for (let lower = rows; y - side * SPIRIT.feet + SPIRIT.from * side + lower < height; lower += rows)
    lay(SPIRIT.from, SPIRIT.to, lower)
}
