import type { Box, Face, Photo, Point } from '../../sight/Seen'
import type { HairField } from '../heads/findHair'
import type { Sheet } from '../kit/Pen'

/** A part of a photo, cut out along its outline. */
export type CutOut = {
  sheet: Sheet
  /** Where it lay in the photo. */
  box: Box
  /** The sides on which the photo itself ends and not the figure. */
  ends: { left: boolean; right: boolean; top: boolean; bottom: boolean }
  /** Its shape in white, a little larger, in the same place as the sheet: for stickers and paper. */
  rim: Sheet
}

/** The head of somebody in a photo, with hair and neck. */
export type Head = {
  sheet: Sheet
  rim: Sheet
  /** In pixels of the sheet. */
  eyes: Point
  chin: Point
  /** Where the neck goes down, and its skin if that shows. */
  neck: { x: number; skin?: Sheet; place?: Point }
  /** How far the head leans, in degrees. */
  lean: number
  face: Face
  hair: HairField
}

/** What somebody gave as a photo, ready to be drawn into a scene. */
export type Guest = {
  photo: Photo
  whole: Sheet
  /** A sheet of one colour shows nothing. */
  isBlank: boolean
  /** Everybody in the photo, or the animal or thing that it shows. Rooms and landscapes have none. */
  figure?: CutOut
  heads: Head[]
  /** Around the head of an animal that the photo shows as a whole. */
  petHead?: Box
}
