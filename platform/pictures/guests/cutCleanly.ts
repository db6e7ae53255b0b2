import { matteEdges } from '../../sight/matteEdges'
import type { Photo } from '../../sight/Seen'
import { deepenBlacks } from './deepenBlacks'
import { dropBlurred } from './dropBlurred'
import { dropGlare } from './dropGlare'
import { dyeGaps } from './dyeGaps'
import { extendPhoto } from './extendPhoto'
import { isBeforeDark } from './isBeforeDark'
import { leaveFoot } from './leaveFoot'
import { keepOne } from './partPeople'

/** Somebody alone in their own clothes, without passers-by, lamps, leaves and walls of their photo. */
export function cutCleanly(photo: Photo): Photo {
  const whole = extendPhoto(leavePlace(keepOne(photo)))
  return deepenBlacks(dyeGaps(matteEdges(whole), whole.raster))
}

/** Neither passers-by nor lamps come along. */
export function leavePlace(photo: Photo): Photo {
  const own = leaveFoot(dropBlurred(photo))
  return isBeforeDark(own) ? dropGlare(own) : own
}
