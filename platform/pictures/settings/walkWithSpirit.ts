import type { Photo } from '../../sight/Seen'
import { drawSitting, findAnimal } from '../animals/drawAnimal'
import { extendPhoto } from '../guests/extendPhoto'
import { lightFromBehind } from '../guests/lightFromBehind'
import { layFigure, type Place } from '../guests/placeGuest'
import { standTogether } from '../guests/standTogether'
import type { Pen } from '../kit/Pen'
import { drawPlace, drawWeather } from '../places/drawPlace'
import { findThings } from '../things/findThings'
import { drawLantern } from '../things/lanterns'
import { type GuestScene, showGuest } from './showGuest'

/** What spirits are made of: the light of lanterns. */
const LIGHT = ['#d98a4a', '#ffc070', '#ffdc98', '#ffebc0'] as const
const INK = '#3a1a2e'

/** Here a head ends, in lengths from the eyes to the chin. */
const BESIDE = 1.1

/** Lanterns shine on hair and shoulders. */
export const walkAtDusk = (photo: Photo): Photo =>
  lightFromBehind(extendPhoto(photo), { tint: [0.98, 0.87, 0.9], rim: '#ffbe7d', strength: 0.15 })

/** Home at dusk, close enough to know somebody, with a small spirit on their shoulder. */
export function walkWithSpirit(scene: GuestScene) {
  const { pen, width, height, wish, guests } = scene
  const [guest] = guests
  const isWholePet = !guest.heads.length && !guest.figure?.ends.bottom && !guest.photo.seen.head
  drawPlace(scene)
  pen.glow(width / 2, height * 0.6, height * 0.4, '#ffd9a0', 0.7)
  // Nobody wants a flake on an eye.
  drawWeather(scene)
  const row = { x: width * 0.36, width: width * 1.4, foot: height, height: height * 0.8, face: height * 0.15 }
  const [somebody] = guest.heads.length > 1 || isWholePet ? [] : standTogether([guest], row)
  if (!somebody) {
    showGuest(scene, () => undefined, { ground: 0.85, hasShadow: true, face: 0.1, air: 0.36 })
    return drawSpirit(pen, wish, { x: width * 0.8, y: height * 0.97, scale: width / 480 })
  }
  pen.startFigure()
  layFigure(pen, somebody.figure, somebody.place)
  const { chin, face } = somebody
  const free = chin[0] + face * BESIDE
  const scale = Math.min(width / 450, (width - free) / 175)
  drawSpirit(pen, wish, { x: (free + width) / 2 - 14 * scale, y: chin[1] + face * 0.3, scale })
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
