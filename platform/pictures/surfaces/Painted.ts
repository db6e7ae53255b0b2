import type { Sheet } from '../kit/Pen'

/** What was painted to lie over a photo: what is before a head, and what behind it. */
export type Painted = {
  front: Sheet
  behind: Sheet
  /** In pixels of the photo, beyond which it may reach. */
  box: { x: number; y: number; width: number; height: number }
}
