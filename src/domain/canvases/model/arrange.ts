/*
 * Reorders elements by id without changing the list it is given; ids that match nothing have no
 * effect.
 */
import type { CanvasNode } from '#/foundation/api/records/workflows'

export type Move = 'top' | 'up' | 'down' | 'bottom'

/** The elements in another order, from the bottom up. Those that move keep the order among themselves. */
export function arrange(elements: CanvasNode[], ids: string[], move: Move): CanvasNode[] {
  const isMoved = ({ attrs }: CanvasNode) => ids.includes(String(attrs.id))
  // Down is up in the mirrored list. The last reverse works in place, on an array made here.
  if (move === 'down') return arrange(elements.toReversed(), ids, 'up').reverse()
  if (move !== 'up') {
    const [moved, others] = [elements.filter(isMoved), elements.filter(element => !isMoved(element))]
    return move === 'top' ? [...others, ...moved] : [...moved, ...others]
  }
  const arranged = [...elements]
  // Going from the top down lets neighbours move together: with b and c moved, c passes d first,
  // then b does. The other way round, b would be stuck below c.
  for (let index = arranged.length - 2; index >= 0; index--) {
    const [element, above] = arranged.slice(index, index + 2)
    if (isMoved(element) && !isMoved(above)) arranged.splice(index, 2, above, element)
  }
  return arranged
}
