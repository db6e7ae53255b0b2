import type { Photo } from '../../sight/Seen'
import { drawInside } from '../formats'
import { addChest } from '../guests/addChest'
import { addShoulders } from '../guests/addShoulders'
import { extendPhoto } from '../guests/extendPhoto'
import { findHair } from '../guests/findHair'
import { FALLING, guessHair } from '../guests/guessHair'
import { measureTurn, TURNED } from '../guests/measureFace'
import { keepOne } from '../guests/partPeople'
import { coverWith } from '../guests/placeGuest'
import { findTurn, sitStraight } from '../guests/sitStraight'
import { standAlone } from '../guests/standAlone'
import { turnPhoto } from '../guests/turnPhoto'
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Draw, Scene } from '../kit/Scene'
import { showsClothes } from '../wardrobe/wearClothes'
import { wearGarment } from '../wardrobe/wearGarment'
import { findPeople, type GuestScene, seatPortraits, showGuest } from './showGuest'

const GROUNDS: [RegExp, Colour, Colour][] = [
  [/light blue background/, '#cfe2f3', '#b3d0ea'],
  [/light gr[ea]y background/, '#e3e5e8', '#cdd1d6'],
  [/blue background/, '#4f9fe0', '#3787cb'],
  [/gr[ea]y background/, '#b4bac6', '#9ca3b1'],
  [/red background/, '#d64a42', '#b93630'],
  [/green background/, '#cfe0cd', '#b4ccb2'],
  [/sand background/, '#ecd9bd', '#dcc29d'],
  [/pink background/, '#f6d3d3', '#e9b6b8'],
]

const SUIT = /blazer|\bsuit\b|\btie\b/

function readPassportWishes(wish: string) {
  const [, light, dark] = GROUNDS.find(([words]) => words.test(wish)) ?? [/./, '#ffffff', '#ffffff']
  const cloth = SUIT.test(wish) ? '#2b3146' : /sweater/.test(wish) ? '#8b8f99' : '#e4e7ec'
  const outfit = SUIT.test(wish) ? 'suit' : /sweater/.test(wish) ? 'knit' : 'shirt'
  return { light, dark, cloth, outfit } as const
}

/** Everybody keeps their shoulders, and wears on them what is asked for. Only the photo itself tells hair from wall. */
export async function prepareForPassport(given: Photo, wish: string): Promise<Photo> {
  const { light, ...wear } = readPassportWishes(wish)
  if (!given.seen.faces.length) return given
  if (keepsClothes(wish)) return sitStraight(extendPhoto(keepOne(given)), light)
  const whole = extendPhoto(await findBust(given))
  // Hair that hangs down would stand out sideways.
  const [face] = whole.seen.faces
  const isLong = FALLING.includes(guessHair(findHair(whole, face), face))
  // From the side nobody can tell how far a head leans.
  const share = Math.abs(measureTurn(face)) > TURNED ? 0 : isLong ? 0.35 : 1
  const dressed = await wearGarment(turnPhoto(whole, findTurn(whole) * share), {
    ...wear,
    hasTie: /\btie\b/.test(wish),
  })
  return sitStraight(dressed, light, 0)
}

/** In a group others hide somebody's shoulders, or lay their arms around them. */
function findBust(photo: Photo): Photo | Promise<Photo> {
  if (photo.seen.faces.length > 1) return standAlone(photo, photo.seen.faces[0])
  return showsClothes(photo) ? addChest(photo) : addShoulders(photo)
}

const keepsClothes = (wish: string) =>
  !/wearing|dressed|suit|\btie\b|blazer|sweater|shirt/.test(wish) || /own clothes/.test(wish)

/** Straight, even light, plain ground; on a card or a sheet of prints where one is asked for. */
export function sitForPassport(scene: GuestScene) {
  const { wish, pen } = scene
  const sit = (inner: Parameters<Draw>[0]) => sitDown({ ...scene, ...inner })
  if (/sheet of four prints/.test(wish)) return printSheet(scene, sit)
  const card = CARDS.find(({ words }) => words.test(wish))
  if (card) return printCard(scene, card, sit)
  pen.startFigure()
  sitDown(scene)
}

function sitDown(scene: GuestScene) {
  const [guest] = scene.guests
  const { light, dark, ...clothes } = readPassportWishes(scene.wish)
  if (guest.heads.length) return void coverWith(scene, guest)
  const [sitter] = findPeople(scene, clothes)
  const drawGround = ({ pen }: Scene) => pen.cover(pen.linear([light, dark]))
  if (!sitter) return void showGuest(scene, drawGround)
  drawGround(scene)
  scene.pen.startFigure()
  seatPortraits(scene, [{ ...sitter, lean: -(sitter.head?.lean ?? 0) }], 0.94)
}

/** Four prints with marks for the scissors. */
function printSheet(scene: GuestScene, sit: Draw) {
  const { pen, width, height } = scene
  pen.cover('#ffffff')
  pen.startFigure()
  const [across, down] = [width * 0.41, height * 0.43]
  const [gapX, gapY] = [(width - across * 2) / 3, (height - down * 2) / 3]
  for (let row = 0; row < 2; row++)
    for (let column = 0; column < 2; column++)
      drawInside(scene, gapX + column * (across + gapX), gapY + row * (down + gapY), across, down, sit)
  const dashes = { 'stroke-dasharray': '5 5' }
  pen.line(`M0 ${height / 2}H${width}M${width / 2} 0V${height}`, '#98a2b3', 1.2, dashes)
}

type Card = { words: RegExp; table: [Colour, Colour]; colour: Colour; hasRibbon?: boolean }

const CARDS: Card[] = [
  { words: /door badge/, table: ['#f3b08a', '#d9805c'], colour: '#33418f', hasRibbon: true },
  { words: /student card/, table: ['#ffe09a', '#f2bd57'], colour: '#2f8f7d' },
  { words: /lift pass/, table: ['#cfe6f7', '#8fbfe3'], colour: '#d9483b', hasRibbon: true },
]

/** The photo on a card, with lines where the name will stand. */
function printCard(scene: GuestScene, { table, colour, hasRibbon }: Card, sit: Draw) {
  const { pen, width, height } = scene
  pen.cover(pen.linear(table, 1, 1))
  const [across, down] = [width * 0.74, height * 0.8]
  const [left, top] = [-across / 2, -down / 2]
  pen.startFigure()
  pen.place({ x: width / 2, y: height * 0.53, turn: hasRibbon ? -3 : 4 }, () => {
    pen.rect(left + 4, top + 9, across, down, '#1a0f33', { rx: 18, opacity: 0.22 })
    pen.rect(left, top, across, down, '#fffdf8', { rx: 18 })
    pen.path(`M${left} ${top + 44}V${top + 18}q0 -18 18 -18H${-left - 18}q18 0 18 18V${top + 44}Z`, colour)
    pen.rect(-20, top + 14, 40, 9, hasRibbon ? darken(table[1], 0.7) : '#fffdf8', { rx: 4.5 })
    if (hasRibbon) threadRibbon(pen, top + 19, darken(colour, 0.3))
    const [wide, tall] = [across * 0.74, down * 0.6]
    drawInside(scene, -wide / 2, top + 58, wide, tall, sit)
    // White photos end somewhere, too.
    pen.rect(-wide / 2, top + 58, wide, tall, 'none', { stroke: '#b7b1c4', 'stroke-width': 1 })
    const foot = top + 58 + tall
    pen.rect(-wide / 2, foot + 14, wide * 0.72, 11, darken(colour, 0.1), { rx: 5.5 })
    pen.rect(-wide / 2, foot + 33, wide * 0.46, 7, '#b9b4c4', { rx: 3.5 })
    for (let bar = 0; bar < 9; bar++)
      pen.rect(wide / 2 - 40 + bar * 4.6, foot + 14, bar % 3 ? 1.6 : 3, 27, '#2a2833')
  })
}

/** A ribbon that comes down over the edge of a card and goes through its slot. */
function threadRibbon(pen: Pen, slot: number, colour: Colour) {
  const far = slot - 140
  const ribbon = `M-30 ${far}L-14 ${slot}H14L30 ${far}Z`
  pen.withoutLight(() => {
    pen.blur(1.6, () => pen.place({ x: 1.5, y: 1 }, () => pen.path(ribbon, '#1a0f33', { opacity: 0.4 })))
    pen.path(ribbon, pen.linear([darken(colour, 0.2), lighten(colour, 0.14), darken(colour, 0.1)], 1, 0))
    for (const side of [-1, 1])
      pen.line(`M${side * 26.5} ${far}L${side * 11.6} ${slot}`, lighten(colour, 0.45), 0.9, {
        'stroke-dasharray': '3 2',
      })
    // Where it turns away it lies in the shade.
    pen.rect(
      -14,
      slot - 4,
      28,
      4,
      pen.linear([['#140a24', 0] as [Colour, number], ['#140a24', 0.6] as [Colour, number]]),
    )
  })
}
