import type { Draw } from '../kit/Scene'
import { showGuest } from '../settings/showGuest'
import type { PrintScene } from './PrintScene'

/** Whoever or whatever the sheet is about: from the photo, or drawn from the words. */
export function showMain(scene: PrintScene, drawGround: Draw, wishes?: Parameters<typeof showGuest>[2]) {
  if (scene.guests.length) showGuest(scene, drawGround, wishes)
  else scene.drawSubject(scene)
}
