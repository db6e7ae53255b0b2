import type { Photo } from '../../sight/Seen'
import type { Medium } from '../media/findMedium'
import type { GuestScene } from './showGuest'

/** A group picture that people can join. */
export type Group = {
  /** How people come into it. */
  dress: (photo: Photo, wish: string) => Photo | Promise<Photo>
  /** Who takes which seat: the place of the guest, or -1 where nobody was given. */
  draw: (scene: GuestScene, seats: number[]) => void
  chooseMedium: (style: Medium) => Medium
}
