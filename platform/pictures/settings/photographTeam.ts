import type { Photo } from '../../sight/Seen'
import { FALLING, sitAlone } from '../guests/sitAlone'
import { type Colour, colourIn } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { writeText } from '../letters/writeText'
import type { Person } from '../people/describePerson'
import { drawPortrait } from '../people/faces'
import { drawFigure } from '../people/figures'
import { inventPeople } from '../people/groups'
import { drawStar } from '../people/hats'
import { drawPlace } from '../places/drawPlace'

type Shirts = { cloth: Colour; pattern?: 'stripes' }

const RED = '#c8423a'
// Between two players, and how much higher those behind stand, in units of a portrait.
const APART = 158
const RAISED = 104
/** Nobody's elbow lies on those beside them; in units of a portrait. */
const ROOM =
  'M-150 -400H450V250L310 285C338 300 346 330 348 380V520H-48V380C-46 330 -38 300 -10 285L-150 250Z'
const HEM = 'M-60 450H360V560H-60Z'
/** The border of a print below the picture, in parts of its height. */
const FOOT = 0.075

export function readShirts(wish: string): Shirts {
  const [, shirts = ''] = /shirts in (.+)$/.exec(wish) ?? []
  return {
    cloth: colourIn(shirts.replace(/ with .*/, '')) ?? RED,
    ...(/stripe/.test(shirts) ? { pattern: 'stripes' } : {}),
  }
}

/** Their own shoulders, in the heavy shirt of the team. */
export const dressPlayer = (photo: Photo, wish: string): Promise<Photo> =>
  sitAlone(photo, { outfit: 'knit', ...readShirts(wish) })

/** Whoever was given stands in front, in two rows; the others are still on the pitch, out of focus. */
export function photographTeam(scene: Scene, seats: (Person | undefined)[]) {
  const { pen, width, height } = scene
  const team = seats.filter(person => person !== undefined)
  drawPlace(scene, 'grass')
  drawGoal(scene)
  drawOthers(scene, seats.length - team.length)
  pen.startFigure()
  const scale = Math.min(width / (APART * team.length + 240), height / 560)
  const isBehind = (index: number) => index % 2 === 1
  const order = Array.from(team.keys()).toSorted((a, b) => Number(isBehind(b)) - Number(isBehind(a)))
  for (const index of order) {
    const x = width / 2 + (index - (team.length - 1) / 2) * APART * scale
    const y = height * (1 - FOOT) - (isBehind(index) ? RAISED * scale : 0)
    pen.place({ x: x - 150 * scale, y: y - 404 * scale, scale }, () => {
      const draw = () => pen.place({ clip: ROOM }, () => drawPortrait(pen, team[index]))
      // Photos end at the chest: whoever stands higher needs more of the shirt.
      if (isBehind(index)) pen.place({ clip: HEM }, () => pen.place({ y: 48 }, draw))
      draw()
      if (!FALLING.includes(team[index].hairStyle)) drawCrest(pen)
    })
  }
}

/** Sewn onto the left breast. */
function drawCrest(pen: Pen) {
  const shield = 'M192 330C200 333 209 333 217 330V346C217 356 210 361 204.5 364C199 361 192 356 192 346Z'
  pen.path(shield, '#f6ead0', { stroke: '#3b2f33', 'stroke-width': 1.6, opacity: 0.92 })
  drawStar(pen, 204.5, 345, 7.5, '#3b2f33')
}

function drawOthers({ pen, width, height, wish }: Scene, count: number) {
  const others = inventPeople(count * 7, count, readShirts(wish).cloth, 'tee')
  for (const [index, person] of others.entries()) {
    const x = width * (index % 2 ? 0.14 : 0.86) + (index > 1 ? width * 0.1 : 0)
    pen.place({ x, y: height * 0.8, scale: height / 560 }, () =>
      drawFigure(pen, person, index ? 'walk' : 'jump'),
    )
  }
}

function drawGoal({ pen, width, height }: Scene) {
  const [left, right, top, foot] = [width * 0.12, width * 0.88, height * 0.13, height * 0.78]
  const mesh: string[] = []
  for (let x = left; x < right; x += 11) mesh.push(`M${x} ${top}V${foot}`)
  for (let y = top; y < foot; y += 11) mesh.push(`M${left} ${y}H${right}`)
  pen.line(mesh.join(''), '#fffaf0', 0.7, { opacity: 0.5 })
  pen.line(`M${left} ${foot}V${top}H${right}V${foot}`, '#fffaf0', 5)
}

/** An old print: colours that went warm, a white border, and the month on it, where no one stands. */
export function fadePrint(pen: Pen, wish: string) {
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
