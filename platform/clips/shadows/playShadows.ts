import type { Scene } from '../../pictures/kit/Scene'
import type { Point } from '../../sight/Seen'
import { sway } from '../motion'
import { drawPuppet } from './drawPuppet'
import { drawCloth, drawFrame, drawTree } from './drawScreen'
import type { Puppet } from './makePuppets'
import { findRole, type Role } from './roles'

/** How large a puppet is if it has the stage for itself, and where the neck of each is. */
const ALONE = { size: 1.08, neck: 0.485, places: [0.5] }
const TOGETHER = { size: 0.8, neck: 0.56, places: [0.29, 0.71] }

/** A story that is told with two hands: they rise, point, and come to rest. */
export const playShadows = (scene: Scene, time: number, puppets: Puppet[], words: string) =>
  scene.pen.withoutLight(() => play(scene, time, puppets, findRole(words)))

/** They talk in turns, in short words. */
const speaks = (time: number, index: number) =>
  Math.floor(time * 4) % 2 === index % 2 && sway(time, 14, index / 3) > -0.1

function play(scene: Scene, time: number, puppets: Puppet[], role: Role) {
  const { pen, width, height } = scene
  drawCloth(scene, time)
  drawTree(scene, width * 0.13, height * 0.92, -9 + sway(time) * 0.6)
  drawTree(scene, width * 0.87, height * 0.92, 9 - sway(time) * 0.6)
  const { size, neck, places } = puppets.length > 1 ? TOGETHER : ALONE
  for (const [index, puppet] of puppets.entries()) {
    const shift = index / 2
    const hands: [Point, Point] = [
      [-84 - sway(time, 1, shift) * 12, 56 - sway(time, 1, shift) * 44],
      [88 + sway(time, 2, shift) * 8, 30 - sway(time, 1, shift + 0.6) * 46],
    ]
    const [x, y] = [
      width * places[index] + sway(time, 1, shift) * 7,
      height * neck + sway(time, 2, shift) * 2,
    ]
    pen.place({ x, y, scale: size, turn: sway(time, 1, shift) * 2.4 }, () =>
      drawPuppet(
        pen,
        speaks(time, index) ? { ...puppet, head: puppet.speaking ?? puppet.head } : puppet,
        role,
        { nod: sway(time, 2, shift + 0.2) * 2.6, hands },
      ),
    )
  }
  drawFrame(scene)
}
