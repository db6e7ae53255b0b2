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

const WALKER = { face: 0.118, bust: 3.7, x: 0.37 }
/**
 * Where a spirit may stand on its wall behind somebody, in parts of the height, how much room it takes of the width, and
 * how much of it they may hide.
 */
const FEET = [0.62, 0.66, 0.7, 0.58, 0.74, 0.54, 0.5, 0.46, 0.42, 0.38, 0.34]
const ROOM = { widest: 0.64, least: 0.4, step: 0.04, hidden: 0.05 }
/** What one must see of it, in parts of its room: from its middle to either side, and from its feet up. */
const SEEN = { aside: 0.31, low: 0.12, high: 0.62 }
/** So far its middle is from the side of the picture, in the same parts. */
const INWARDS = 0.4
/** So many metres of wall and spirit are in that room. */
const METRES = 1.34
/** In front of a place that has nobody in it. */
const ALONE = { x: 0.68, y: 0.955, wide: 0.66 }
const FINEST = 900

/** Where a spirit's feet are, how much room it has, and at which side of the picture its wall begins. */
type Spot = Place & { side?: 1 | -1 }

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
  // What falls before somebody's skin would look like damage.
  layWeather(scene)
  pen.startFigure()
  drawSpirit(scene, findRoom(scene, somebody))
  layFigure(pen, somebody.figure, somebody.place)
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

/** Snow, or petals in the wind. */
function layWeather({ pen, width, height, wish }: GuestScene) {
  const isSnow = /first snow/.test(wish)
  if (!isSnow && !/warm wind/.test(wish)) return
  pen.times(isSnow ? 110 : 46, () => {
    const [x, y] = [pen.between(0, width), pen.between(0, height)]
    // Brushes lose what is smaller.
    const size = width * pen.between(0.009, 0.017)
    if (isSnow) return pen.circle(x, y, size, '#f4f6ff')
    const petal = pen.pick(['#ffc4d0', '#ffb0c4', '#f79ab0'])
    pen.ellipse(x, y, size * 1.5, size * 0.8, petal, {
      transform: `rotate(${pen.between(-50, 30)} ${x} ${y})`,
    })
  })
}

/** Where a spirit is largest of which somebody hides next to nothing: it stands behind them, on either side. */
function findRoom({ width, height }: GuestScene, { guest, place }: Pick<Standing, 'guest' | 'place'>): Spot {
  const { figure, width: across, height: down } = guest.photo.seen
  const isHidden = (x: number, y: number) => {
    const [column, row] = [(x - place.x) / place.scale, (y - place.y) / place.scale].map(Math.round)
    return column >= 0 && column < across && row >= 0 && row < down && figure[row * across + column] > 0.5
  }
  const measureHidden = ({ x, y, scale }: Place) => {
    let hidden = 0
    for (let right = -1; right <= 1; right += 0.2)
      for (let up = 0; up <= 1; up += 0.1)
        if (isHidden(x + right * SEEN.aside * scale, y - (SEEN.low + (SEEN.high - SEEN.low) * up) * scale))
          hidden++
    return hidden / 121
  }
  let best: Spot & { hidden: number } = { x: 0, y: 0, scale: 0, side: 1, hidden: 2 }
  for (let room = ROOM.widest; room >= ROOM.least; room -= ROOM.step)
    for (const feet of FEET)
      for (const side of [1, -1] as const) {
        const scale = width * room
        const inwards = scale * INWARDS
        const spot = { x: side > 0 ? width - inwards : inwards, y: height * feet, scale, side }
        const hidden = measureHidden(spot)
        if (hidden < ROOM.hidden) return spot
        if (hidden < best.hidden) best = { ...spot, hidden }
      }
  return best
}

/** It stands on a garden wall, with its feet on the given place and so much room around it. */
function drawSpirit({ pen, width, height, guests }: GuestScene, { x, y, scale, side: turned = 1 }: Spot) {
  pen.glow(x, y - scale * 0.42, scale * 0.78, '#ffcf7d', 0.75)
  const [sheet] = guests[0].photo.stickers ?? []
  if (!sheet) return
  const side = scale / METRES / SPIRIT.metre
  const lay = (from: number, to: number, lower = 0) => {
    const top = y - side * SPIRIT.feet + lower
    pen.place({ clip: `M0 ${top + from * side}H${width}V${top + to * side + 0.5}H0Z` }, () =>
      pen.place({ x, y: top, scale: turned, scaleY: 1 }, () =>
        pen.picture(sheet, { x: -side / 2, y: 0, width: side, height: side }),
      ),
    )
  }
  lay(0, SPIRIT.to)
  const rows = (SPIRIT.to - SPIRIT.from) * side
  for (let lower = rows; y - side * SPIRIT.feet + SPIRIT.from * side + lower < height; lower += rows)
    lay(SPIRIT.from, SPIRIT.to, lower)
}
