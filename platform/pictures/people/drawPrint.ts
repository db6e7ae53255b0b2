/*
 * Lays out a wide piece of plain cloth and, if there is a pattern, draws that over it.
 */
import type { Pen } from '../kit/Pen'
import type { Person } from './describePerson'
import { drawPattern } from './outfits'

type Printed = Pick<Person, 'cloth'> & { pattern?: Person['pattern'] }

/** Printed cloth as it lies on a table. */
export function cutPrint(pen: Pen, { cloth, pattern }: Printed) {
  pen.rect(-700, -300, 1400, 1500, cloth)
  if (pattern) pen.place({ x: -420, y: -100 }, () => drawPattern(pen, { cloth, pattern }, 0, 1000, 840))
}
