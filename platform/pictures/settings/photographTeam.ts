import type { Photo } from '../../sight/Seen'
import { comeAlong } from '../guests/comeAlong'
import { keepOne } from '../guests/partPeople'
import { layFigure } from '../guests/placeGuest'
import { roundCuts } from '../guests/roundCuts'
import { standTogether } from '../guests/standTogether'
import { comesOff } from '../heads/comesOff'
import type { Pen } from '../kit/Pen'
import { writeText } from '../letters/writeText'
import { drawPitch } from '../places/pitch'
import { dressAll } from '../wardrobe/dressAll'
import { drawBoards, FOOT, readClub } from './drawBoards'
import type { Group } from './Group'

/** Fewer players come closer. */
const findBoards = (players: number) => (players > 2 ? 0.68 : 0.71)
/** An afternoon in October. */
const HAZE = { tint: [1.02, 0.98, 0.92], rim: '#fff0d0', strength: 0.3 } as const

/** Before the final: everybody leans on the boards, which are painted in the colours of the club. */
export const photographTeam: Group = {
  dress: async (photo, wish) => comeAlong(await wearShirt(photo, wish), HAZE),
  draw: (scene, seats) => {
    const { pen, width, height, guests, wish } = scene
    drawPitch(scene)
    pen.startFigure()
    const top = height * findBoards(guests.length)
    const row = { x: width / 2, width, foot: top + 6, height: top * 0.92, face: height * 0.165 }
    const team = standTogether(guests, row)
    for (const { figure, place } of team) layFigure(pen, figure, place)
    drawBoards(
      scene,
      top,
      team.map(({ guest, chin: [x] }) => ({ x, seat: seats.indexOf(guests.indexOf(guest)) })),
    )
    fadePrint(pen, wish)
  },
  chooseMedium: style => style,
}

/** Everybody wears the shirt of the club, whatever they came in, but for those whose heads don't come off. */
function wearShirt(photo: Photo, wish: string): Photo | Promise<Photo> {
  const { cloth, isStriped } = readClub(wish)
  const one = keepOne(photo)
  const [face] = one.seen.faces
  if (!face) return photo
  if (!comesOff(one, face)) return roundCuts(one)
  return dressAll(roundCuts(one), {
    outfit: 'knit',
    cloth,
    ...(isStriped ? { pattern: 'stripes' } : {}),
  })
}

/** An old print: colours that went warm, a white border, and the month on it. */
function fadePrint(pen: Pen, wish: string) {
  const { width, height } = pen
  const [rim, foot] = [width * 0.028, height * FOOT]
  pen.rect(0, 0, width, height, '#f0a35a', { opacity: 0.16 })
  pen.label(() => {
    pen.withoutLight(() =>
      pen.path(`M0 0H${width}V${height}H0ZM${rim} ${rim}V${height - foot}H${width - rim}V${rim}Z`, '#fbf4e4'),
    )
    const [year = '1974'] = /19\d\d/.exec(wish) ?? []
    const place = { x: width - rim, y: height - foot * 0.32, size: foot * 0.5, align: 'end' as const }
    writeText(pen, `OCT ${year}`, '#a5683f', { ...place, typeface: 'staatliches', spacing: 0.08 })
  })
}
