import { arrangeGroup } from '../guests/arrangeGroup'
import { keepPhoto } from './places'
import type { GuestScene } from './showGuest'

/** So much of a photo may be cut off for a picture of another shape. */
const MOST_LOST = 0.16
/** Of paper around a photo, in parts of the shorter side, and how wide the edge of the opening in it is. */
const [MARGIN, BEVEL] = [0.055, 1.3]

/** The whole photo: where the picture has another shape, it lies in a mount of paper as in an album. */
export function mountPhoto(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  const [{ whole }] = guests
  const [own, shape] = [whole.width / whole.height, width / height]
  if (1 - Math.min(own / shape, shape / own) < MOST_LOST && !arrangeGroup(scene, guests[0]))
    return keepPhoto(scene)
  pen.startFigure()
  const margin = Math.min(width, height) * MARGIN
  const scale = Math.min((width - margin * 2) / whole.width, (height - margin * 2) / whole.height)
  const box = { width: whole.width * scale, height: whole.height * scale }
  const [x, y] = [(width - box.width) / 2, (height - box.height) / 2]
  pen.withoutLight(() => {
    pen.rect(0, 0, width, height, '#f3efe6')
    pen.rect(x - BEVEL, y - BEVEL, box.width + BEVEL * 2, box.height + BEVEL * 2, '#cfc8ba')
    pen.rect(x - BEVEL, y, box.width + BEVEL * 2, box.height + BEVEL, '#fffdf8')
  })
  pen.picture(whole, { x, y, ...box })
}
