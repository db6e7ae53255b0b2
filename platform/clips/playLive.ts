import { extendPhoto } from '../pictures/guests/extendPhoto'
import type { Guest } from '../pictures/guests/Guest'
import { inviteGuest } from '../pictures/guests/inviteGuest'
import { lightFromBehind } from '../pictures/guests/lightFromBehind'
import { layFigure, type Place, placeGuest } from '../pictures/guests/placeGuest'
import { standTogether } from '../pictures/guests/standTogether'
import { layHats, wearHats } from '../pictures/hats/wearHats'
import type { Sheet } from '../pictures/kit/Pen'
import type { Scene } from '../pictures/kit/Scene'
import type { Photo } from '../sight/Seen'
import type { LiveScene } from './liveScenes'

/** Whoever leans aside must still reach the lower edge. */
const BELOW = 26

/** Whoever is in the photo, in the light of the scene. */
export async function comeLive(photo: Photo, { light, hat }: LiveScene): Promise<Guest> {
  const isAlone = photo.seen.faces.length === 1
  const lit = lightFromBehind(isAlone ? extendPhoto(photo) : photo, light)
  return inviteGuest(hat ? await wearHats(lit, hat) : lit)
}

/** One moment: the place, and somebody in it who breathes, walks or dances. */
export function playLive(scene: Scene, live: LiveScene, time: number, guest: Guest, ground: Sheet) {
  const { pen, width, height } = scene
  const { x = 0, y = 0, turn = 0 } = live.move(time)
  const { x: aside = 0, y: down = 0, turn: roll = 0, scale = 1 } = live.drift?.(time) ?? {}
  pen.place({ x: width / 2 + aside, y: height / 2 + down, turn: roll, scale }, () =>
    pen.picture(ground, { x: -width / 2, y: -height / 2, width, height }),
  )
  live.behind?.(scene, time)
  const moving = (draw: () => void) =>
    pen.place({ x: width / 2 + x, y: height + y, turn }, () => pen.place({ x: -width / 2, y: -height }, draw))
  const row = {
    x: width / 2,
    width: width * 1.5,
    foot: height + BELOW,
    height: height * 0.97,
    face: height * 0.26,
    // Hats need room above.
    ...(live.hat ? { bust: 1.95 } : {}),
  }
  const [alone] = guest.heads.length > 1 || !guest.figure?.ends.bottom ? [] : standTogether([guest], row)
  const show = (): Place | undefined => {
    const castShadow = (place: Place) => layHats(pen, guest.photo, place, 'behind')
    if (!alone)
      return placeGuest(scene, guest, { face: 0.13, air: 0.26, ground: 0.95, hasShadow: true, castShadow })
    castShadow(alone.place)
    layFigure(pen, alone.figure, alone.place)
    return alone.place
  }
  moving(() => {
    const place = show()
    if (place) layHats(pen, guest.photo, place, 'front')
  })
  if (live.shine)
    pen.inside(
      () => moving(show),
      () => live.shine?.(scene, time),
    )
  live.before?.(scene, time)
}
