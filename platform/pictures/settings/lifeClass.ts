import type { Photo, Point } from '../../sight/Seen'
import { addChest } from '../guests/addChest'
import { extendPhoto } from '../guests/extendPhoto'
import type { Head } from '../guests/Guest'
import { hasRaisedArms } from '../guests/hasRaisedArms'
import { measureFace, middleOfHead } from '../guests/measureFace'
import type { Place } from '../guests/placeGuest'
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { BAG } from '../things/bag'
import { findThings } from '../things/findThings'
import { type GuestScene, showGuest } from './showGuest'
import { dressAnew } from './wardrobe'

const [COAT, VELVET, WOOL]: Colour[] = ['#5c5652', '#6f5c60', '#857d76']

/** Whoever sits for a drawing in a cold room keeps a coat on. */
export async function wrapUp(photo: Photo): Promise<Photo> {
  if (photo.seen.faces.length !== 1) return photo
  return extendPhoto(await dressAnew(addChest(photo), { outfit: 'duffel', cloth: COAT }, () => photo))
}

/** On a blank sheet; the medium draws the wall behind. */
export function sitForCharcoal(scene: GuestScene) {
  const { pen, guests, wish } = scene
  const [head, ...others] = guests[0].heads
  const hasScarf = /scarf/.test(wish) && head && !others.length
  const place = showGuest(scene, () => pen.cover('#f3ede0'), {
    face: 0.17,
    isNear: true,
    castShadow: at => {
      if (hasScarf) atChin(pen, at, head, () => knit(pen, 'M-84 36C-96 -44 96 -44 84 36', 52))
    },
  })
  if (!place || !head || others.length) return
  if (/curtain/.test(wish)) atChin(pen, place, head, () => hangCurtain(pen))
  if (hasScarf) atChin(pen, place, head, () => windScarf(pen))
  const [, held = ''] = /holding ([^,]+)/.exec(wish) ?? []
  const [found] = HELD.filter(([words]) => words.test(held))
  // Nobody has four arms: before whoever has raised theirs it stands by itself.
  const isRaised = hasRaisedArms(guests[0].photo, head.face)
  if (found) hold(scene, isRaised ? { ...found[1], hands: [] } : found[1])
}

/** Draws with the neck below (0, 0), and 100 units from there to the eyes. */
function atChin(pen: Pen, { x, y, scale }: Place, { face }: Head, draw: () => void) {
  const { chin, length } = measureFace(face)
  // The neck of somebody who looks aside is further back.
  const middle = (chin[0] + middleOfHead(face)) / 2
  pen.place({ x: x + middle * scale, y: y + chin[1] * scale, scale: (length * scale) / 100 }, draw)
}

/** Around both shoulders, with the rings still on it. */
function hangCurtain(pen: Pen) {
  for (const side of [1, -1])
    pen.place({ scale: side, scaleY: 1 }, () => {
      const panel = 'M-34 92C-70 30 -120 12 -168 40C-262 84 -300 250 -320 620H60C40 420 10 230 -34 92Z'
      pen.place({ y: 8 }, () => pen.path(panel, '#151214', { opacity: 0.45 }))
      pen.drape(() => pen.path(panel, VELVET))
      for (const [from, to, wide] of [
        [-164, -292, 10],
        [-138, -216, 20],
        [-100, -128, 14],
        [-70, -44, 22],
      ]) {
        pen.line(`M${from} 40C${from - 10} 170 ${to} 320 ${to} 620`, darken(VELVET, 0.6), wide, {
          opacity: 0.55,
        })
        pen.line(
          `M${from + wide} 46C${from + wide} 170 ${to + wide * 1.5} 320 ${to + wide * 1.6} 620`,
          lighten(VELVET, 0.4),
          wide / 2,
          { opacity: 0.6 },
        )
      }
      for (const [x, y] of [
        [-164, 30],
        [-126, 16],
        [-88, 26],
        [-56, 52],
      ])
        pen.circle(x, y, 11, 'none', { stroke: '#e9e0cc', 'stroke-width': 5 })
    })
}

function knit(pen: Pen, turn: string, wide: number) {
  const cut = { 'stroke-linecap': 'butt' }
  pen.line(turn, darken(WOOL, 0.7), wide + 5)
  pen.line(turn, WOOL, wide)
  pen.line(turn, darken(WOOL, 0.35), wide - 2, { ...cut, 'stroke-dasharray': '1.6 7' })
  pen.line(turn, lighten(WOOL, 0.5), wide - 1, { ...cut, 'stroke-dasharray': '7 5 7 62' })
}

/** Twice around the neck, and one end down the front. */
function windScarf(pen: Pen) {
  for (let x = 40; x < 88; x += 7) pen.line(`M${x} 300l${(x - 64) * 0.12} 40`, lighten(WOOL, 0.2), 3)
  knit(pen, 'M50 90C68 160 68 220 64 290', 46)
  knit(pen, 'M-86 40C-70 104 70 104 86 40', 50)
  knit(pen, 'M-70 6C-56 60 56 60 70 6', 42)
}

type Held = { words: string; size: number; turn?: number; x?: number; hands: Point[] }

/** What warms hands, or keeps them busy, and where mittens hold it. */
const HELD: [RegExp, Held][] = [
  [
    /jar/,
    {
      words: 'glowing jar',
      size: 1,
      hands: [
        [-66, -58],
        [66, -58],
      ],
    },
  ],
  [
    /bread/,
    {
      words: 'bread',
      size: 1.35,
      hands: [
        [-84, -36],
        [84, -36],
      ],
    },
  ],
  [
    /lute/,
    {
      words: 'lute',
      size: 0.95,
      turn: -58,
      x: 70,
      hands: [
        [-72, -96],
        [34, -40],
      ],
    },
  ],
]

function hold({ pen, width, height }: GuestScene, { words, size, turn = 0, x = 0, hands }: Held) {
  const [thing] = findThings(words, BAG)
  pen.place({ x: width / 2, y: height * 0.93, scale: height / 620 }, () => {
    for (const [hand, [right, down]] of hands.entries()) {
      const side = hand ? 1 : -1
      const arm = `M${right + side * 14} ${down + 20}Q${right + side * 90} ${down + 50} ${side * 250} 120`
      pen.line(arm, darken(COAT, 0.6), 84)
      pen.line(arm, COAT, 76)
    }
    pen.place({ x, turn, scale: size }, () => thing.draw(pen))
    for (const [hand, [x, y]] of hands.entries())
      pen.place({ x, y, scale: hand ? 1 : -1, scaleY: 1 }, () => drawMitten(pen))
  })
}

/** The right one, seen from outside. */
function drawMitten(pen: Pen) {
  const line = { stroke: darken(WOOL, 0.65), 'stroke-width': 4 }
  pen.path('M-26 -4C-30 -34 -4 -46 22 -36C48 -26 60 -4 56 26L14 44C-6 36 -24 20 -26 -4Z', WOOL, line)
  pen.path('M-12 -28C-28 -52 -10 -66 6 -56C20 -46 24 -34 22 -24Z', lighten(WOOL, 0.15), line)
  pen.line('M18 46L62 22', lighten(WOOL, 0.5), 15)
}
