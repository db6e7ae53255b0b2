import type { Photo } from '../../sight/Seen'
import { drawInside } from '../formats'
import { cutCleanly } from '../guests/cutCleanly'
import { extendPhoto } from '../guests/extendPhoto'
import { findTurn, sitStraight } from '../guests/sitStraight'
import { standAlone } from '../guests/standAlone'
import { turnPhoto } from '../guests/turnPhoto'
import { comesOff } from '../heads/comesOff'
import { findHair } from '../heads/findHair'
import { FALLING, guessHair } from '../heads/guessHair'
import { measureTurn, TURNED } from '../heads/measureFace'
import type { Colour } from '../kit/colours'
import type { Draw, Scene } from '../kit/Scene'
import { dressAll } from '../wardrobe/dressAll'
import { findCard, printCard, printSlip } from './printCards'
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

/** On white paper a white wall needs an edge. */
const WHITE = [/./, '#f2f3f5', '#e7e9ec'] as const

const SUIT = /blazer|\bsuit\b|\btie\b/

function readPassportWishes(wish: string) {
  const [, light, dark] = GROUNDS.find(([words]) => words.test(wish)) ?? WHITE
  const cloth = SUIT.test(wish) ? '#2b3146' : /sweater/.test(wish) ? '#8b8f99' : '#e4e7ec'
  const outfit = SUIT.test(wish) ? 'suit' : /sweater/.test(wish) ? 'knit' : 'shirt'
  return { light, dark, cloth, outfit } as const
}

/** Everybody keeps their shoulders, and wears on them what is asked for. Only the photo itself tells hair from wall. */
export async function prepareForPassport(given: Photo, wish: string): Promise<Photo> {
  const { light, ...wear } = readPassportWishes(wish)
  if (!given.seen.faces.length) return given
  if (keepsClothes(wish) || !comesOff(given, given.seen.faces[0])) {
    return sitStraight(cutCleanly(given), light, {
      shape: findCard(wish) ? 'square' : 'portrait',
      isMottled: /school album/.test(wish),
    })
  }
  // In a group others hide somebody's shoulders, or lay their arms around them.
  const one = given.seen.faces.length > 1 ? await standAlone(given, given.seen.faces[0]) : given
  const whole = extendPhoto(one)
  // Hair that hangs down would stand out sideways.
  const [face] = whole.seen.faces
  const isLong = FALLING.includes(guessHair(findHair(whole, face), face))
  // From the side nobody can tell how far a head leans.
  const share = Math.abs(measureTurn(face)) > TURNED ? 0 : isLong ? 0.35 : 1
  const dressed = await dressAll(turnPhoto(whole, findTurn(whole) * share), {
    ...wear,
    hasTie: /\btie\b/.test(wish),
    isHairTied: /tied back/.test(wish),
  })
  return sitStraight(dressed, light, { lean: 0 })
}

const keepsClothes = (wish: string) =>
  !/wearing|dressed|suit|\btie\b|blazer|sweater|shirt/.test(wish) || /own clothes/.test(wish)

/** Straight, even light, plain ground; on a card or a sheet of prints where one is asked for. */
export function sitForPassport(scene: GuestScene) {
  const { wish, pen } = scene
  const sit = (inner: Parameters<Draw>[0]) => sitDown({ ...scene, ...inner })
  if (/sheet of four prints/.test(wish)) return printSheet(scene, sit)
  if (/admission slip/.test(wish)) return printSlip(scene, sit)
  const card = findCard(wish)
  if (card) return printCard(scene, card, sit)
  pen.startFigure()
  sitDown(scene)
}

function sitDown(scene: GuestScene) {
  const [guest] = scene.guests
  const { light, dark, ...clothes } = readPassportWishes(scene.wish)
  if (guest.heads.length) {
    // There is as much air above the hair as there should be.
    const { whole } = guest
    const scale = Math.max(scene.width / whole.width, scene.height / whole.height)
    const size = { width: whole.width * scale, height: whole.height * scale }
    return void scene.pen.picture(whole, { x: (scene.width - size.width) / 2, y: 0, ...size })
  }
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
    for (let column = 0; column < 2; column++) {
      const [x, y] = [gapX + column * (across + gapX), gapY + row * (down + gapY)]
      drawInside(scene, x, y, across, down, sit)
      pen.label(() => pen.rect(x, y, across, down, 'none', { stroke: '#98a2b3', 'stroke-width': 0.7 }))
    }
  const dashes = { 'stroke-dasharray': '5 5' }
  pen.line(`M0 ${height / 2}H${width}M${width / 2} 0V${height}`, '#98a2b3', 1.2, dashes)
}
