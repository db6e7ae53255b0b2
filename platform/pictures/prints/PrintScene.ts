import type { Scene } from '../kit/Scene'
import type { GuestScene } from '../settings/showGuest'

/** A sheet with texts on it. */
export type PrintScene = GuestScene & {
  texts: string[]
  /** Draws what the texts are about, where nobody gave a photo. */
  drawSubject: (scene: Scene) => void
}

export type DrawPrint = (scene: PrintScene) => void
