import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import type { Person } from '../people/describePerson'
import { drawPlace } from '../places/drawPlace'
import type { Actor } from '../words/cast/Actor'
import { castGuests } from '../words/cast/castGuests'
import { invitePerson, perform } from '../words/cast/invitePerson'
import type { Act } from '../words/people/Act'
import { HAND_ACTS } from '../words/people/handActs'

const WHITE = '#f7f2e8'
const TROUSERS = '#3b2c4a'
/** Away from the others, who would hide it, and below a face that somebody gave. */
const TRUMPET: Act = {
  stance: {
    lean: -2,
    hands: [
      { at: [-44, 104], elbow: [-160, 170] },
      { at: [34, 150], elbow: [150, 190] },
    ],
    face: { mouth: 'smile' },
  },
  inFront: drawTrumpet,
}

/** In the order of the seats; whoever comes after them listens. */
const ACTS = [TRUMPET, HAND_ACTS.violin, HAND_ACTS.guitar, HAND_ACTS.violin]

/** Musicians in white, side by side: those who are given in their seats, the others are invented. */
export function playBand(scene: Scene, given: (Person | undefined)[]) {
  const { pen, width, height, words } = scene
  drawPlace(scene, words)
  pen.startFigure()
  const apart = (width * 0.84) / given.length
  const isBehind = (index: number) => index % 2 === 1
  const order = Array.from(given.keys()).toSorted((a, b) => Number(isBehind(b)) - Number(isBehind(a)))
  for (const index of order) {
    const [x, floor] = [width * 0.08 + apart * (index + 0.5), height * (isBehind(index) ? 0.93 : 0.97)]
    const actor = dress(index, given[index])
    pen.shadow(x, floor, apart * 0.4, 0.4)
    pen.place({ x, y: floor, scale: (height * 0.78) / actor.height }, () => actor.draw(pen, ACTS[index]))
  }
}

function dress(index: number, person?: Person): Actor {
  const part = invitePerson({ kind: 'person', name: 'groom', word: 'groom', chance: index })
  const [{ noun, look } = part] = person ? castGuests([part], [person]) : [part]
  return look ? perform(noun, { ...look, cloth: WHITE, trousers: TROUSERS }) : part
}

/** Before the chest, its bell up and to the left. */
function drawTrumpet(pen: Pen) {
  pen.place({ x: 66, y: 168, turn: 210 }, () => {
    pen.line('M0 0H150', '#b9821f', 15)
    pen.line('M0 -2H150', '#f0c04a', 9)
    pen.rect(42, -20, 62, 40, 'none', { rx: 19, stroke: '#d9a233', 'stroke-width': 9 })
    for (const x of [58, 74, 90]) pen.rect(x - 5, -34, 10, 34, '#f6d98a', { rx: 4 })
    pen.path('M140 -8C176 -10 190 -24 204 -44V44C190 24 176 10 140 8Z', '#f2c85a')
    pen.ellipse(204, 0, 11, 44, '#b9821f')
  })
}
