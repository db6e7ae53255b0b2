import { extendPhoto } from '../pictures/guests/extendPhoto'
import type { Guest } from '../pictures/guests/Guest'
import { inviteGuest } from '../pictures/guests/inviteGuest'
import { lightFromBehind } from '../pictures/guests/lightFromBehind'
import { layFigure, type Place, placeGuest } from '../pictures/guests/placeGuest'
import { standTogether } from '../pictures/guests/standTogether'
import { layHats, wearHats } from '../pictures/hats/wearHats'
import type { Pen } from '../pictures/kit/Pen'
import type { Scene } from '../pictures/kit/Scene'
import type { Photo } from '../sight/Seen'
import type { LiveScene } from './liveScenes'

/** How far a lens leaves the place behind somebody out of focus, in parts of the width. */
const BLUR = 0.006
/** Whoever leans aside must still reach the lower edge. */
const BELOW = 26

/** Whoever is in the photo, in the light of the scene. */
export async function comeLive(photo: Photo, { light, hat }: LiveScene): Promise<Guest> {
  const isAlone = photo.seen.faces.length === 1
  const lit = lightFromBehind(isAlone ? extendPhoto(photo) : photo, light)
  return inviteGuest(hat ? await wearHats(lit, hat) : lit)
}

/** One moment: the place, and somebody in it who breathes, dances or floats. */
export function playLive(scene: Scene, live: LiveScene, time: number, guest: Guest) {
  const { pen, width, height } = scene
  const { x = 0, y = 0, turn = 0 } = live.move(time)
  pen.blur(width * BLUR, () => live.behind(scene, time))
  const moving = (draw: () => void) =>
    pen.place({ x: width / 2 + x, y: height + y, turn }, () => pen.place({ x: -width / 2, y: -height }, draw))
  const row = {
    x: width / 2,
    width: width * 1.5,
    foot: height + BELOW,
    height: height * 0.97,
    face: height * 0.26,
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
    if (alone && live.hasHelmet) drawHelmet(pen, alone.chin, alone.face)
  })
  if (live.shine)
    pen.inside(
      () => moving(show),
      () => live.shine?.(scene, time),
    )
  live.before?.(scene, time)
}

/** Glass all around the head, on a ring that lies on the shoulders. */
function drawHelmet(pen: Pen, [x, chin]: [number, number], face: number) {
  const [y, size] = [chin - face * 0.8, face * 1.62]
  pen.withoutLight(() => {
    const glass = pen.radial([
      ['#bfe0ff', 0],
      ['#bfe0ff', 0],
      ['#bfe0ff', 0.06],
      ['#a9d0ff', 0.5],
    ])
    pen.circle(x, y, size, glass)
    pen.circle(x, y, size, 'none', { stroke: '#e9f5ff', 'stroke-width': 2, opacity: 0.8 })
    const at = (angle: number, far: number) =>
      `${x + Math.cos(angle) * size * far} ${y + Math.sin(angle) * size * far}`
    pen.line(
      `M${at(3.5, 0.84)}A${size * 0.84} ${size * 0.84} 0 0 1 ${at(4.3, 0.84)}`,
      '#ffffff',
      size * 0.09,
      {
        opacity: 0.7,
      },
    )
    const ring = y + size * 0.68
    pen.path(
      `M${x - size * 0.74} ${ring}Q${x} ${ring + size * 0.42} ${x + size * 0.74} ${ring}L${x + size * 0.78} ${ring + size * 0.2}Q${x} ${ring + size * 0.66} ${x - size * 0.78} ${ring + size * 0.2}Z`,
      pen.linear(['#7d8494', '#f4f6fa', '#aab2c0', '#f4f6fa', '#6d7484'], 1, 0),
    )
  })
}
