/*
 * Readies a photo for a candlelit tavern, then draws the tavern around whoever is in it. The photo
 * is first dressed or framed, lit and given a hat by `comeToTavern`, and `sitInTavern` reads the
 * result through the scene's guests. Drawing runs from back to front: room, rear of the hat,
 * figure, front of the hat, table with its things, and darkness over it all. The words of the wish
 * steer both halves, choosing cloth, hat and what lies on the table.
 */
import type { Photo } from '../../sight/Seen'
import { drawSitting, findAnimal } from '../animals/drawAnimal'
import { extendPhoto } from '../guests/extendPhoto'
import { boundFigure } from '../guests/inviteGuest'
import { lightFromBehind } from '../guests/lightFromBehind'
import { keepCut, layFigure, type Place, placeGuest } from '../guests/placeGuest'
import { standTogether } from '../guests/standTogether'
import { layHats, wearHats } from '../hats/wearHats'
import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { describePerson } from '../people/describePerson'
import { framePet } from '../pets/framePet'
import { noteHead } from '../pets/keepHead'
import { drawTavern } from '../places/rooms'
import { BAG } from '../things/bag'
import { findThings } from '../things/findThings'
import { dressGuests, type GuestScene } from './showGuest'
import { dressAnew } from './wardrobe'

const TABLE = 0.86
const CANDLES = { tint: [1.04, 0.86, 0.68], rim: '#ffb45a', strength: 0.35 } as const

const CLOAK = '#4a3a5a'
/** What keeps the rain off on the way here: heavy wool, whatever somebody wore in the photo. */
const COATS: [RegExp, Colour][] = [
  [/wizard/, '#2f3f6b'],
  [/baker/, '#a3432f'],
  [/frog|knight/, '#3f5a3a'],
  [/\bmap\b/, '#2f6560'],
]

/** People come as the barkeep knows them, into the light of candles. */
export async function comeToTavern(photo: Photo, wish: string): Promise<Photo> {
  // The first match wins, so a wizard with a map gets the wizard's blue and not the map's green.
  // Without a match it is the plain cloak.
  const cloth = COATS.find(([calling]) => calling.test(wish))?.[1] ?? CLOAK
  const dressed = photo.seen.faces.length
    ? extendPhoto(await dressAnew(photo, { outfit: 'duffel', cloth }, () => photo))
    : await noteHead(await framePet(photo))
  const guest = lightFromBehind(dressed, CANDLES)
  // A hat that the wish implies comes before the beret for cut hair. Hats are added after
  // `lightFromBehind`, which therefore works on the bare head.
  if (describePerson('', wish).hat) return wearHats(guest, wish)
  // Where the photo ends at their hair, a hat sits on it.
  const isCut = guest.seen.faces.length === 1 && boundFigure(guest.seen)?.ends.top
  return isCut ? wearHats(guest, 'a dark green beret') : guest
}

/** A hero at the table, with the tools of their calling and everything from the bag on it. */
export function sitInTavern(scene: GuestScene) {
  const { pen, width, height, wish, guests } = scene
  const [guest] = guests
  const hasHat = Boolean(guest.photo.hats?.length)
  // The foot lies at 0.87 of the height, just below the table's edge at 0.86, so the table hides
  // where the figure ends. Under a hat the face is smaller, which leaves room above it.
  const row = {
    x: width / 2,
    width: width * 1.5,
    foot: height * (TABLE + 0.01),
    height,
    face: height * (hasHat ? 0.18 : 0.195),
  }
  // Several heads skip `standTogether`, leave `alone` undefined and are placed as one figure by
  // `placeGuest` below.
  const [alone] = guest.heads.length > 1 ? [] : standTogether([guest], row)
  // This changes the place itself, which both hat layers and the figure read afterwards, so it has
  // to come before them.
  if (alone) alone.place.x = keepCut(alone.place.x, alone.figure, alone.place.scale, width)
  if (alone || guest.heads.length) {
    drawTavern(scene)
    pen.startFigure()
    const seat = (place: Place) => layHats(pen, guest.photo, place, 'behind')
    if (alone) {
      seat(alone.place)
      layFigure(pen, alone.figure, alone.place)
    }
    // `seat` is handed over as the shadow callback, so that the rear of the hat gets the place
    // that `placeGuest` works out. Without a place there is no front of the hat either.
    const place = alone?.place ?? placeGuest(scene, guest, { face: 0.14, eyes: 0.45, castShadow: seat })
    if (place) layHats(pen, guest.photo, place, 'front')
  } else
    dressGuests(
      scene,
      drawTavern,
      { outfit: 'cape', cloth: CLOAK, hat: describePerson('', wish).hat },
      { ground: 0.88 },
    )
  // The table has to follow the figures to cover their lower edge, and the dark corners follow the
  // table so that they fall on it too.
  layTable(scene)
  pen.withoutLight(() =>
    pen.rect(
      0,
      0,
      width,
      height,
      pen.radial(
        [
          ['#1a0a12', 0],
          ['#1a0a12', 0],
          ['#1a0a12', 0.28],
          ['#1a0a12', 0.78],
        ],
        0.5,
        0.5,
        0.78,
      ),
    ),
  )
}

function layTable({ pen, width, height, wish }: Scene) {
  const top = height * TABLE
  pen.withoutLight(() => {
    pen.rect(0, top, width, height, pen.linear(['#a8683c', '#6b3a24', '#3a1d18']))
    pen.rect(0, top, width, 2.5, '#e3a05c')
    for (const [y, bend] of [
      [0.89, 3],
      [0.94, -2],
    ])
      pen.line(`M0 ${height * y}q${width / 2} ${bend} ${width} 0`, '#2f1712', 1, { opacity: 0.7 })
  })
  if (/\bmap\b/.test(wish))
    pen.place({ x: width * 0.52, y: height * 0.915, scale: height / 420 }, () => drawMap(pen))
  const frog = /frog/.test(wish) ? findAnimal(wish) : undefined
  if (frog)
    pen.place({ x: width * 0.82, y: height * 0.955, scale: height / 820 }, () => drawSitting(pen, frog))
  // From "a knight carrying a rope, a lamp, people behind" this keeps "a rope, a lamp". Without "
  // carrying " the bag is empty and no things are laid out.
  const [, carried = ''] = wish.split(' carrying ')
  const [bag = ''] = carried.split(', people')
  // The position lists below hold three entries, so a fourth thing would have no place.
  for (const [index, thing] of findThings(bag, BAG).slice(0, 3).entries()) {
    const place = { x: width * [0.17, 0.82, 0.5][index], y: height * [0.955, 0.95, 0.975][index] }
    pen.shadow(place.x, place.y, 46, 0.6)
    pen.place({ ...place, scale: height / 700 }, () => thing.draw(pen))
  }
}

/** Coasts that nobody else has seen. */
function drawMap(pen: Pen) {
  // Drawn around the origin, about 206 units wide. In a picture 840 high the scale is 2, which
  // makes it some 412 wide.
  pen.path(
    'M-88 -17Q-40 -24 0 -18T86 -20L104 20Q40 26 0 20T-102 22Z',
    pen.linear(['#f3dfae', '#d9b878', '#c49a5a']),
  )
  pen.line('M-60 -8Q-40 8 -14 -2T30 4T70 -8', '#7a4a2a', 1.6)
  pen.line('M-50 12h8m6 -3h8m6 -2h8m6 1h8m6 3h8', '#b5382a', 1.8)
  pen.line('M18 7l8 8m0 -8l-8 8', '#b5382a', 2.4)
  pen.path('M54 12l4 -11l4 11l-4 -3Z', '#4a2a1c')
}
