import { drawInside } from '../formats'
import type { Head } from '../guests/Guest'
import { measureFace } from '../guests/measureFace'
import { coverWith, drawOnFace } from '../guests/placeGuest'
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { writeText } from '../letters/writeText'
import { describePerson } from '../people/describePerson'
import { FACE_LENGTH } from '../people/faces'
import { drawHat } from '../people/hats'
import { drawPlace } from '../places/drawPlace'
import { drawLibrary } from '../places/rooms'
import { type GuestScene, showGuest } from './showGuest'

/** Umber at the edges, light behind the head, as portrait painters lay it out. */
export function sitForOil(scene: GuestScene) {
  showGuest(scene, ({ pen, width, height, words }) => {
    const ground = /soft green/.test(words)
      ? ['#8f9468', '#5f5a3c', '#3a2a1c']
      : ['#a08a68', '#6a4a34', '#33221a']
    pen.cover(pen.radial(ground, 0.36, 0.34, 0.82))
    pen.glow(width * 0.2, height * 0.24, height * 0.5, '#f3dca6', 0.4)
  })
}

/** In the place that the words name, with its light on everybody. */
export function travel(scene: GuestScene) {
  showGuest(scene, drawPlace, { face: 0.15, air: 0.12 })
}

export function enjoyGoldenHour(scene: GuestScene) {
  const { pen, width, height } = scene
  showGuest(
    scene,
    inner => {
      drawPlace(inner)
      pen.glow(width * 0.7, height * 0.3, height * 0.62, '#ffd98f', 0.95)
      pen.glow(width * 0.7, height * 0.3, height * 0.2, '#fffbe6', 1)
    },
    { face: 0.165 },
  )
  pen.glow(width * 0.86, height * 0.12, height * 0.55, '#ffb45e', 0.34)
}

/** Whoever it is wears the hat that the words describe. */
export function wearHat(scene: GuestScene) {
  const { pen, wish } = scene
  const { hat = 'beret', cloth } = describePerson('', wish)
  const isWide = hat === 'sun' || hat === 'wide'
  const [guest] = scene.guests
  const drawStudio = ({ pen }: Scene) => {
    const [light, dark] = pen.pick<[Colour, Colour]>([
      ['#f3c9a8', '#d98f6c'],
      ['#cfe0d8', '#8fb3a6'],
      ['#e9dcf2', '#b79fcb'],
      ['#f4e0a8', '#dcb45c'],
    ])
    pen.cover(pen.radial([light, light, dark], 0.4, 0.36, 0.85))
  }
  const place = showGuest(scene, drawStudio, {
    face: guest.heads.length > 1 ? 0.13 : isWide ? 0.16 : 0.18,
    eyes: 0.5,
    hasHat: true,
  })
  if (!place) return
  const colour = hat === 'beret' ? '#b5303a' : cloth
  for (const head of guest.heads)
    drawOnFace(scene, place, head, () =>
      pen.place({ y: findSink(head) }, () => drawHat(pen, { ...describePerson('', ''), hat, cloth: colour })),
    )
  if (guest.heads.length || !guest.figure) return
  // Without a face the hat sits on top of whatever it is.
  const { box } = guest.figure
  const size = (Math.min(box.width, box.height) * place.scale) / 330
  const top = { x: place.x + (box.x + box.width / 2) * place.scale, y: place.y + box.y * place.scale }
  pen.place({ x: top.x, y: top.y + 20 * size, scale: size }, () =>
    pen.place({ x: -150, y: -112 }, () => drawHat(pen, { ...describePerson('', ''), hat, cloth: colour })),
  )
}

const BRIM = 0.85

/** How much lower a hat sits where the photo cuts off the forehead, in the units of drawn faces. */
function findSink({ face }: Head): number {
  const { eyes, chin } = measureFace(face)
  return Math.max(0, BRIM - eyes[1] / Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])) * FACE_LENGTH
}

/** A page of a school's yearbook. */
export function joinYearbook(scene: GuestScene) {
  const { pen, width, height, wish } = scene
  const [decade = '1980'] = /19\d\d/.exec(wish) ?? []
  const year = Number(decade) + (pen.between(3, 9) | 0)
  pen.startFigure()
  pen.cover('#f4ecd9')
  const [left, top, wide, tall] = [width * 0.1, height * 0.085, width * 0.8, height * 0.715]
  pen.rect(left - 5, top - 5, wide + 10, tall + 10, '#fffdf6')
  drawInside(scene, left, top, wide, tall, inner => {
    const own = { ...scene, ...inner }
    const [guest] = scene.guests
    const place = showGuest(
      own,
      ground => {
        if (/bookcase/.test(wish)) drawLibrary(ground)
        else drawBackcloth(ground, /velvet/.test(wish))
      },
      { face: 0.2, air: 0.1 },
    )
    if (!place) return
    for (const head of guest.heads)
      drawOnFace(own, place, head, () => {
        if (/feathered/.test(wish)) drawFeatheredHair(pen, head.face.hair)
        if (/big glasses/.test(wish)) drawBigGlasses(pen)
        if (/braces/.test(wish))
          pen.line('M138 211h24M141 208.5v5M146 208.5v5M151 208.5v5M156 208.5v5', '#dfe6ee', 1.6)
      })
    if (/school pin/.test(wish)) drawPin(own, inner.width * 0.74, inner.height * 0.86)
  })
  writeText(pen, `Class of ${year}`, '#3a2a3a', {
    x: width / 2,
    y: height * 0.905,
    size: height * 0.085,
    most: width * 0.8,
    typeface: 'lobster',
  })
  const motto = /1920|1930/.test(wish)
    ? 'Most likely to be famous'
    : /1950/.test(wish)
      ? 'Most likely to succeed'
      : 'Most likely to be late'
  writeText(pen, motto, '#6a5a5a', { x: width / 2, y: height * 0.95, size: 12, most: width * 0.7 })
}

function drawBackcloth({ pen, width, height }: Scene, isVelvet: boolean) {
  const colours = isVelvet ? ['#8a5c42', '#5c3828', '#38201a'] : ['#c9dbe8', '#8fb0cc', '#5f83a8']
  pen.cover(pen.radial(colours, 0.42, 0.36, 0.85))
  pen.times(isVelvet ? 9 : 16, () => {
    const [x, y] = [pen.between(0, width), pen.between(0, height)]
    if (isVelvet)
      pen.line(`M${x} 0q${pen.between(-12, 12)} ${height / 2} 0 ${height}`, '#2a1612', 16, { opacity: 0.2 })
    else pen.glow(x, y, pen.between(40, 90), '#f4f8fb', 0.42)
  })
}

function drawBigGlasses(pen: Pen) {
  for (const x of [127, 173]) {
    pen.rect(x - 23, 153, 46, 38, '#ffffff', { rx: 15, opacity: 0.16 })
    pen.rect(x - 23, 153, 46, 38, 'none', { rx: 15, stroke: '#4a2f26', 'stroke-width': 4.4 })
    pen.line(`M${x - 13} 164l9 -6`, '#ffffff', 3, { opacity: 0.6 })
  }
  pen.line('M146 166q4 -5 8 0M104 166L92 162M196 166L208 162', '#4a2f26', 4)
}

/** Combed back in two wings. */
function drawFeatheredHair(pen: Pen, colour: Colour) {
  for (const side of [-1, 1]) {
    const at = (x: number, y: number) => `${150 + side * x} ${y}`
    pen.path(
      `M${at(2, 100)}C${at(30, 84)} ${at(62, 96)} ${at(66, 132)}C${at(74, 152)} ${at(88, 160)} ${at(100, 158)}C${at(90, 176)} ${at(66, 178)} ${at(55, 166)}C${at(52, 140)} ${at(34, 122)} ${at(2, 116)}Z`,
      colour,
    )
    pen.line(
      `M${at(14, 104)}C${at(40, 104)} ${at(56, 126)} ${at(62, 148)}Q${at(74, 162)} ${at(90, 162)}M${at(20, 98)}C${at(48, 96)} ${at(62, 120)} ${at(68, 142)}`,
      lighten(colour, 0.3),
      2,
      { opacity: 0.6 },
    )
  }
}

function drawPin({ pen }: Scene, x: number, y: number) {
  pen.circle(x, y + 2, 15, '#1a0f33', { opacity: 0.3 })
  pen.circle(x, y, 15, '#e0b04a')
  pen.circle(x, y, 11.5, darken('#b5303a', 0.1))
  writeText(pen, 'S', lighten('#e0b04a', 0.3), { x, y: y + 6, size: 17, typeface: 'yeseva-one' })
}

/** A model in the atelier, wax lines on the cloth behind. */
export function poseInBatik(scene: GuestScene) {
  showGuest(
    scene,
    ({ pen, width, height }) => {
      pen.cover(pen.radial(['#f2e3c6', '#d9bf95', '#b08f63'], 0.36, 0.34, 0.9))
      for (const side of [0, 1])
        for (let fold = 0; fold < 4; fold++)
          pen.rect(
            width * (side ? 0.86 + fold * 0.045 : -0.03 + fold * 0.045),
            0,
            width * 0.04,
            height,
            ['#27356e', '#33427f', '#1f2a5a', '#2c3a75'][fold],
          )
    },
    { face: 0.13 },
  )
}

/** In new clothes against a plain wall. */
export function tryOn(scene: GuestScene) {
  const [guest, garment] = scene.guests
  if (!garment || garment.heads.length || !guest.heads.length) {
    scene.pen.startFigure()
    return void coverWith(scene, guest)
  }
  showGuest(scene, ({ pen }) => pen.cover(pen.radial(['#efe7df', '#dccfc4', '#b9a698'], 0.4, 0.34, 0.95)), {
    face: 0.09,
  })
}
