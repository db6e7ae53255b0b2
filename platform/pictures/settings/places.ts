/*
 * Lays the first guest's photo over the picture, or separate prints of its parts if arrangeGroup
 * returns some; keepPlace then adds at most one thing named in the wish.
 */
import { arrangeGroup } from '../guests/arrangeGroup'
import { coverWith } from '../guests/placeGuest'
import { STAYS } from '../seasons/changeSeason'
import { findThings, findVehicle } from '../things/findThings'
import type { GuestScene } from './showGuest'

/** The photo itself, nothing added. Of a group that is too wide for the picture nobody is left out. */
export function keepPhoto(scene: GuestScene) {
  const { pen, guests } = scene
  const [guest] = guests
  pen.startFigure()
  const prints = arrangeGroup(scene, guest)
  if (!prints) return void coverWith(scene, guest)
  pen.cover('#fffaf0')
  // The whole photo is shifted so that the part lands in its clip: with x 30, part.x 200 and scale
  // 0.5 it starts at -70.
  for (const { part, x, y, scale } of prints)
    pen.place({ clip: `M${x} ${y}h${part.width * scale}v${part.height * scale}H${x}Z` }, () =>
      pen.picture(guest.whole, {
        x: x - part.x * scale,
        y: y - part.y * scale,
        width: guest.whole.width * scale,
        height: guest.whole.height * scale,
      }),
    )
}

export function keepPlace(scene: GuestScene) {
  const { pen, width, height, wish } = scene
  keepPhoto(scene)
  // Whatever stays there through all seasons.
  const [, thing = ''] = /([^,]+) in the same place/.exec(wish) ?? []
  // A vehicle goes before other things; a wish that matches STAYS adds neither.
  const found = STAYS.test(wish) ? undefined : (findVehicle(thing) ?? findThings(thing)[0])
  if (found) {
    const [x, y] = [width * 0.27, height * 0.9]
    pen.shadow(x, y, height * 0.16)
    pen.place({ x, y, scale: height / 620 }, () => found.draw(pen))
  }
}
