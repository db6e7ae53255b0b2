/*
 * Puts the people of a photo into a scene, moment by moment. The guest is prepared once, with
 * light and perhaps a hat, and then handed to every drawing of a moment. Each moment is painted
 * from back to front, so the order of the calls decides what covers what: ground, things behind,
 * guest, shine, things before.
 */
import { extendPhoto } from '../pictures/guests/extendPhoto'
import type { Guest } from '../pictures/guests/Guest'
import { inviteGuest } from '../pictures/guests/inviteGuest'
import { lightFromBehind } from '../pictures/guests/lightFromBehind'
import { placeGuest } from '../pictures/guests/placeGuest'
import { layHats, wearHats } from '../pictures/hats/wearHats'
import type { Sheet } from '../pictures/kit/Pen'
import type { Scene } from '../pictures/kit/Scene'
import type { Photo } from '../sight/Seen'
import type { LiveScene } from './liveScenes'

/** Whoever is in the photo, in the light of the scene. */
export async function comeLive(photo: Photo, { light, hat }: LiveScene): Promise<Guest> {
  const isAlone = photo.seen.faces.length === 1
  const lit = lightFromBehind(isAlone ? extendPhoto(photo) : photo, light)
  // The hat goes on after the light, so lightFromBehind works on the photo without it.
  return inviteGuest(hat ? await wearHats(lit, hat) : lit)
}

/** One moment: the place, and somebody in it who breathes, walks or dances. */
export function playLive(scene: Scene, live: LiveScene, time: number, guest: Guest, ground: Sheet) {
  const { pen, width, height } = scene
  const { x = 0, y = 0, turn = 0 } = live.move(time)
  const { x: aside = 0, y: down = 0, turn: roll = 0, scale = 1 } = live.drift?.(time) ?? {}
  // The origin lies in the middle of the picture, so that roll and scale work around it and not
  // around a corner.
  pen.place({ x: width / 2 + aside, y: height / 2 + down, turn: roll, scale }, () =>
    pen.picture(ground, { x: -width / 2, y: -height / 2, width, height }),
  )
  live.behind?.(scene, time)
  // Whoever leans aside must still reach the lower edge.
  const moving = (draw: () => void) =>
    pen.place({ x: width / 2 + x, y: height + y, turn, scale: 1.06 }, () =>
      pen.place({ x: -width / 2, y: -height }, draw),
    )
  const isClose = guest.heads.length === 1 && guest.figure?.ends.bottom
  const show = () =>
    placeGuest(scene, guest, {
      ...(isClose
        ? { face: 0.2, eyes: live.hat ? 0.54 : 0.47, hasHat: Boolean(live.hat) }
        : { face: 0.13, air: 0.26, ground: 0.95, hasShadow: true }),
      castShadow: place => layHats(pen, guest.photo, place, 'behind'),
    })
  moving(() => {
    // The back of the hat is laid from within placeGuest, by castShadow; its front has to wait
    // until the guest is drawn, and needs the place that comes back.
    const place = show()
    if (place) layHats(pen, guest.photo, place, 'front')
  })
  // The guest serves once more as the shape that bounds the shine, moved just as before, so that
  // the two stay together.
  if (live.shine)
    pen.inside(
      () => moving(show),
      () => live.shine?.(scene, time),
    )
  live.before?.(scene, time)
}
