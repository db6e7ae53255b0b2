import type { Sheet } from '../kit/Pen'

/** A hat that lies over a photo: what is before the head, and what behind it. */
export type Hat = {
  front: Sheet
  behind: Sheet
  /** In pixels of the photo, beyond which it may reach. */
  box: { x: number; y: number; width: number; height: number }
}
