import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { cutAlongHair } from '../guests/clearRims'
import { comeCloser } from '../guests/comeCloser'
import { leavePlace } from '../guests/cutCleanly'
import type { Eyes } from '../guests/Eyes'
import { extendPhoto } from '../guests/extendPhoto'
import { lightFromBehind } from '../guests/lightFromBehind'
import { coverWith, layFigure, type Place } from '../guests/placeGuest'
import type { Standing } from '../guests/standTogether'
import { completeCrown } from '../heads/completeCrown'
import { drawPlace } from '../places/drawPlace'
import { findRoom, METRE, type Spot } from '../spirits/findRoom'
import { type Outline, outlineSpirit } from '../spirits/outlineSpirit'
import { renderSpirit, SPIRIT } from '../spirits/renderSpirit'
import { drawLantern } from '../things/lanterns'
import { leanPhoto } from './leanPhoto'
import { type GuestScene, showGuest } from './showGuest'

/** How large somebody is, and smaller as long as a spirit beside them would be less than so wide. */
const WALKER = { face: 0.118, bust: 3.7, x: 0.37 }
const [CLOSER, LEAST_METRE] = [[1, 0.9, 0.8], 0.37]
/** In front of a place that has nobody in it. */
const ALONE = { x: 0.68, y: 0.955, metre: 0.49 }
const FINEST = 900

/** Lanterns shine on hair and shoulders, and whom the wish names comes along. */
export async function walkAtDusk(given: Photo, wish: string, _eyes: Eyes, shown: Size): Promise<Photo> {
  const spirit = await renderSpirit(
    readShape(wish),
    Math.min(FINEST, Math.round((shown.width * METRE.most) / SPIRIT.metre)),
  )
  const photo = given.seen.faces.length === 1 ? await completeCrown(cutAlongHair(leavePlace(given))) : given
  if (photo.seen.faces.length) {
    const lit = lightFromBehind(extendPhoto(photo), {
      tint: [0.96, 0.92, 0.96],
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
  // A row of people is too wide for a street, and an animal as large as the photo, too.
  if (guest.heads.length > 1 || guest.photo.seen.focus) return meetPhoto(scene)
  if (!guest.figure && !guest.isBlank) return haunt(scene)
  if (!guest.isBlank && !guest.heads.length && !guest.petHead) return meetPhoto(scene)
  drawPlace(scene)
  pen.glow(width / 2, height * 0.6, height * 0.4, '#ffd9a0', 0.7)
  const outline = outlineSpirit(readShape(scene.wish))
  const somebody = isWalker ? findWalker(scene, outline) : undefined
  if (!somebody) {
    const standBehind = (place: Place) => drawSpirit(scene, findRoom(scene, { guest, place }, outline))
    const wishes = { ground: 0.85, hasShadow: true, face: 0.1, air: 0.4, tall: 0.46, castShadow: standBehind }
    const place = showGuest(scene, () => undefined, wishes)
    if (!place) drawSpirit(scene, { x: width * 0.72, y: height * 0.8, metre: width * 0.39, side: 1 })
    return layWeather(scene)
  }
  // What falls before somebody's skin would look like damage.
  layWeather(scene)
  pen.startFigure()
  drawSpirit(scene, somebody.spot)
  layFigure(pen, somebody.figure, somebody.place)
}

/** Somebody, and the spot of their spirit; the two need room side by side. */
function findWalker(scene: GuestScene, outline: Outline): (Standing & { spot: Spot }) | undefined {
  let found: (Standing & { spot: Spot }) | undefined
  for (const closer of CLOSER) {
    const somebody = comeCloser(scene, scene.guests[0], { ...WALKER, face: WALKER.face * closer })
    if (!somebody) return found
    const spot = findRoom(scene, somebody, outline)
    if (!found || spot.metre > found.spot.metre) found = { ...somebody, spot }
    if (spot.metre >= scene.width * LEAST_METRE) break
  }
  return found
}

/** A cup can't walk, and many walk side by side: the spirit has come to see their picture. */
function meetPhoto(scene: GuestScene) {
  const { width, height } = scene
  leanPhoto(scene)
  drawSpirit(scene, { x: width * 0.78, y: height * 0.965, metre: width * 0.31, side: 1 })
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
  const [x, y, metre] = [width * ALONE.x, height * ALONE.y, width * ALONE.metre]
  pen.glow(x, y, metre, '#ffb45e', 0.55)
  pen.shadow(x, y, metre * 0.43, 0.6)
  drawSpirit(scene, { x, y, metre, side: 1 })
  layWeather(scene)
}

/** Snow, or petals in the wind. */
function layWeather({ pen, width, height, wish }: GuestScene) {
  const isSnow = /first snow/.test(wish)
  if (!isSnow && !/warm wind/.test(wish)) return
  pen.times(isSnow ? 64 : 46, () => {
    const [x, y] = [pen.between(0, width), pen.between(0, height)]
    // Brushes lose what is smaller.
    const size = width * pen.between(0.009, 0.017)
    // Snow is soft: hard dots would become scratches.
    if (isSnow) return pen.glow(x, y, size * 2.1, '#f4f6ff', 0.95)
    const petal = pen.pick(['#ffc4d0', '#ffb0c4', '#f79ab0'])
    pen.ellipse(x, y, size * 1.5, size * 0.8, petal, {
      transform: `rotate(${pen.between(-50, 30)} ${x} ${y})`,
    })
  })
}

/** It stands on a garden wall, with its feet on the given place. */
function drawSpirit({ pen, width, height, wish, guests }: GuestScene, { x, y, metre, side: turned }: Spot) {
  const [sheet] = guests[0].photo.stickers ?? []
  if (!sheet) return
  const { lantern } = outlineSpirit(readShape(wish))
  // Its colours and its light show before a dark gate.
  pen.glow(x, y - metre * 0.5, metre * 1.1, '#2c1838', 0.85)
  pen.glow(x + lantern[0] * turned * metre, y - lantern[1] * metre, metre * 0.42, '#ff8a3c', 0.4)
  const size = metre / SPIRIT.metre
  const lay = (from: number, to: number, lower = 0) => {
    const top = y - size * SPIRIT.feet + lower
    pen.place({ clip: `M0 ${top + from * size}H${width}V${top + to * size + 0.5}H0Z` }, () =>
      pen.place({ x, y: top, scale: turned, scaleY: 1 }, () =>
        pen.picture(sheet, { x: -size / 2, y: 0, width: size, height: size }),
      ),
    )
  }
  lay(0, SPIRIT.to)
  const rows = (SPIRIT.to - SPIRIT.from) * size
  for (let lower = rows; y - size * SPIRIT.feet + SPIRIT.from * size + lower < height; lower += rows)
    lay(SPIRIT.from, SPIRIT.to, lower)
}
