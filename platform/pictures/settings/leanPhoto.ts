/*
 * Sets a bordered print of the first guest's photo, slightly turned, before a drawn place and its
 * ledge; later layers cover earlier ones.
 */
import { drawInside } from '../formats'
import { coverWith } from '../guests/placeGuest'
import { drawLedge } from '../places/drawLedge'
import { drawPlace } from '../places/drawPlace'
import { fitFrame } from '../prints/layOnTable'
import type { GuestScene } from './showGuest'

/** A print of the photo, put up in the place where it would like to be. */
export function leanPhoto(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  drawPlace(scene)
  pen.startProps()
  drawLedge(scene)
  pen.startFigure()
  const [across, down] = fitFrame(guests[0].whole, { width: width * 0.72, height: height * 0.62 })
  const rim = width * 0.03
  pen.place({ x: width / 2, y: height * 0.86, turn: -3 }, () => {
    // Around the photo the paper leaves one rim at the top and sides and three below, reaching one
    // rim beneath the point it is placed at.
    const [left, top, wide, tall] = [-across / 2 - rim, -down - rim * 3, across + rim * 2, down + rim * 4]
    // Overlapping, the three make the shadow about 0.41 dark inside and fainter outwards.
    for (const grow of [7, 4, 2])
      pen.rect(left - grow / 2 + 4, top + 6, wide + grow, tall + grow / 2, '#140d12', {
        opacity: 0.16,
        rx: 4,
      })
    pen.rect(left, top, wide, tall, '#fffdf6', { rx: 1.5 })
    drawInside(scene, -across / 2, -down - rim * 2, across, down, inner => coverWith(inner, guests[0]))
  })
}
