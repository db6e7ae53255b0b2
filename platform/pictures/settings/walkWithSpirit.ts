import type { Photo } from '../../sight/Seen'
import { drawSitting, findAnimal } from '../animals/drawAnimal'
import { extendPhoto } from '../guests/extendPhoto'
import type { Guest } from '../guests/Guest'
import { lightFromBehind } from '../guests/lightFromBehind'
import { layFigure, type Place } from '../guests/placeGuest'
import { type Standing, standTogether } from '../guests/standTogether'
import type { Pen } from '../kit/Pen'
import { drawPlace, drawWeather } from '../places/drawPlace'
import { findThings } from '../things/findThings'
import { drawLantern } from '../things/lanterns'
import { type GuestScene, showGuest } from './showGuest'

/** What spirits are made of: the light of lanterns. */
const LIGHT = ['#d98a4a', '#ffc070', '#ffdc98', '#ffebc0'] as const
const INK = '#3a1a2e'

/** How large somebody is: from the eyes to the chin, in parts of the height, and what shows below the eyes. */
const WALKER = { face: 0.112, bust: 3.4, x: 0.33, closest: 1.28 }
/** Where a spirit may stand on the road, in parts of the height, from near to far, and how wide and tall it is. */
const ROAD = [0.93, 0.88, 0.83, 0.78]
const SPIRIT = { width: 212, height: 170, left: 102 }

/** Lanterns shine on hair and shoulders. */
export const walkAtDusk = (photo: Photo): Photo =>
  lightFromBehind(extendPhoto(photo), { tint: [0.98, 0.87, 0.9], rim: '#ffbe7d', strength: 0.15 })

/** Home at dusk, close enough to know somebody, with a small spirit beside them on the road. */
export function walkWithSpirit(scene: GuestScene) {
  const { pen, width, height, wish, guests } = scene
  const [guest] = guests
  const isWholePet = !guest.heads.length && !guest.figure?.ends.bottom && !guest.photo.seen.head
  drawPlace(scene)
  pen.glow(width / 2, height * 0.6, height * 0.4, '#ffd9a0', 0.7)
  // Nobody wants a flake on an eye.
  drawWeather(scene)
  const isWalker = guest.heads.length < 2 && !isWholePet
  const somebody = isWalker ? comeCloser(scene, guest) : undefined
  if (!somebody) {
    showGuest(scene, () => undefined, { ground: 0.85, hasShadow: true, face: 0.1, air: 0.36 })
    return drawSpirit(pen, wish, { x: width * 0.8, y: height * 0.98, scale: width / 620 })
  }
  pen.startFigure()
  // It walks a little further away: what covers it is an elbow, and never it somebody.
  drawSpirit(pen, wish, findRoom(scene, somebody))
  layFigure(pen, somebody.figure, somebody.place)
}

/** Whoever's photo ends soon below the chin is as tall as others if they come closer. */
function comeCloser({ width, height }: GuestScene, guest: Guest): Standing | undefined {
  const { face, bust, x, closest } = WALKER
  const row = { x: width * x, width: width * 1.4, foot: height, height: height * 0.8, bust }
  const [far] = standTogether([guest], { ...row, face: height * face })
  if (!far) return undefined
  const shown = (height - far.chin[1]) / far.face + 1
  const [near] = standTogether([guest], {
    ...row,
    face: height * face * Math.min(closest, Math.max(1, bust / shown)),
  })
  return near
}

/** Where on the road beside somebody there is most room. */
function findRoom({ width, height }: GuestScene, { guest, place }: Pick<Standing, 'guest' | 'place'>): Place {
  const { width: across, figure } = guest.photo.seen
  const rooms = ROAD.map(share => {
    const y = height * share
    const rows = [y - (SPIRIT.height * width) / 450, y].map(end => Math.round((end - place.y) / place.scale))
    const covered = figure.subarray(Math.max(0, rows[0]) * across, Math.max(0, rows[1]) * across)
    const edge = covered.reduce(
      (most, cover, pixel) => (cover > 0.5 ? Math.max(most, pixel % across) : most),
      0,
    )
    const free = place.x + edge * place.scale
    const scale = Math.min(width / 450, Math.max(width / 900, (width - free) / SPIRIT.width))
    return { x: width - (SPIRIT.width - SPIRIT.left) * scale, y, scale }
  })
  return rooms.reduce((best, room) => (room.scale > best.scale * 1.1 ? room : best))
}

function drawSpirit(pen: Pen, wish: string, { x, y, scale }: Place) {
  const [, shape = ''] = wish.split('shaped like')
  const [thing] = findThings(shape)
  const animal = findAnimal(shape)
  pen.glow(x, y - 80 * scale, 170 * scale, '#ffcf7d', 0.6)
  pen.place({ x, y, scale }, () => {
    pen.shadow(0, 2, 66, 0.5)
    if (/fox/.test(shape) || !(thing || animal)) drawFoxSpirit(pen, /umbrella/.test(shape))
    else if (animal) pen.recast(LIGHT, undefined, () => drawSitting(pen, animal))
    else {
      for (const side of [-1, 1]) {
        pen.line(`M${side * 20} -24V-4`, LIGHT[1], 9)
        pen.line(`M${side * 20} -2h${side * 9}`, LIGHT[1], 10)
      }
      pen.place({ y: -14 }, () => pen.recast(LIGHT, undefined, () => thing.draw(pen)))
      drawLook(pen, /sleep/.test(shape))
    }
    pen.markFace(0, -66, 54, 30)
    pen.line('M48 -52L74 -92', '#5a3424', 4)
    drawLantern(pen, 74, -64, 14, '#ff7a3d', 28)
  })
}

/** Eyes that are awake or asleep, cheeks and a smile. */
function drawLook(pen: Pen, isAsleep: boolean) {
  for (const side of [-1, 1]) {
    pen.ellipse(side * 38, -58, 8, 5.5, '#ff8a6e', { opacity: 0.8 })
    if (isAsleep) pen.line(`M${side * 24 - 8} -70q8 7 16 0`, INK, 4)
    else {
      pen.ellipse(side * 24, -72, 7.5, 9.5, INK)
      pen.circle(side * 24 - 2.4, -76, 2.8, '#ffffff')
    }
  }
  pen.line('M-9 -60q9 9 18 0', INK, 4)
}

function drawFoxSpirit(pen: Pen, hasUmbrella: boolean) {
  const coat = '#fff3d8'
  if (hasUmbrella) {
    pen.line('M-44 -40V-196', '#5a3424', 4.4)
    pen.path(
      'M-128 -176C-112 -232 24 -232 40 -176C20 -188 0 -188 -16 -176C-34 -188 -54 -188 -72 -176C-90 -188 -110 -188 -128 -176Z',
      '#d9403a',
    )
  }
  pen.line('M40 -22C92 -22 90 -84 68 -100', coat, 26)
  pen.line('M76 -92L68 -102', '#f0764d', 20)
  pen.path('M0 -96C38 -90 46 -30 38 -4C18 4 -18 4 -38 -4C-46 -30 -38 -90 0 -96Z', coat)
  pen.path(
    'M-44 -114L-40 -170L-10 -144H10L40 -170L44 -114C44 -88 20 -74 0 -74C-20 -74 -44 -88 -44 -114Z',
    coat,
  )
  for (const side of [-1, 1]) {
    pen.path(`M${side * 35} -156L${side * 16} -140L${side * 36} -126Z`, '#f0764d')
    pen.line(`M${side * 28} -114q${side * -8} 8 ${side * -16} 0`, INK, 4)
    pen.circle(side * 29, -99, 6.5, '#ff9a7a', { opacity: 0.8 })
  }
  pen.ellipse(0, -96, 5.5, 4.2, INK)
  pen.path('M-16 -80H16L10 -60L0 -68L-10 -60Z', '#d9303a')
}
