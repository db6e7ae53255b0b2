import type { Photo } from '../../sight/Seen'
import { HOODS } from '../emoji/hoods'
import { findMoods } from '../emoji/moods'
import { wearHoods } from '../emoji/wearHood'
import { darken, lighten } from '../kit/colours'
import { keepHead } from '../pets/keepHead'
import type { GuestScene } from './showGuest'
import { isWritten, layStickers, stickMoods } from './stickers'

const columnsOf = (wish: string) => (/four/.test(wish) ? 2 : 1)
const findHood = (wish: string) => HOODS.find(({ words }) => words.test(wish))

/** Faces look out of a hood, or wear what they feel. */
export async function readyForEmoji(photo: Photo, wish: string, shown: { width: number; height: number }) {
  const hood = findHood(wish)
  if (!hood) return stickMoods(photo, wish, shown, columnsOf(wish))
  const [mood] = findMoods(wish, 1)
  const side = Math.round(Math.min(shown.width, shown.height) * 0.92)
  return {
    ...photo,
    stickers: await wearHoods(await keepHead(photo), hood, [mood], { side, isWritten: isWritten(wish) }),
  }
}

/** A feeling to send: a face in a hood, or a few faces of the same person. */
export function makeEmoji(scene: GuestScene) {
  const { pen, wish } = scene
  const hood = findHood(wish)
  const ground = hood?.ground ?? (columnsOf(wish) > 1 ? '#bfe3d0' : '#ffc6b0')
  pen.cover(pen.radial([lighten(ground, 0.35), ground, darken(ground, 0.08)], 0.42, 0.36, 0.8))
  if (hood?.isHot) drawSteam(scene)
  pen.startFigure()
  layStickers(scene, columnsOf(wish))
}

/** Across the picture, how far it curls and how high it rises, in parts of its height. */
const STEAM = [
  [0.1, 0.04, 0.62],
  [0.22, -0.035, 0.4],
  [0.78, 0.035, 0.4],
  [0.9, -0.04, 0.62],
]

function drawSteam({ pen, width, height }: GuestScene) {
  pen.blur(height * 0.016, () => {
    for (const [across, curl, low] of STEAM) {
      const [x, aside] = [width * across, width * curl * 2.4]
      const [top, bottom] = [height * 0.04, height * low]
      const third = (bottom - top) / 3
      const way = `M${x} ${bottom}C${x + aside} ${bottom - third} ${x - aside} ${top + third} ${x} ${top}`
      pen.line(way, '#ffffff', height * 0.045, { opacity: 0.5 })
    }
  })
}
