import { isFaceControlNet } from '#/foundation/config/formConstants'

interface Item {
  type: string
  position?: number
  cnet?: { id?: string }
}

/** Which faces of a group photo the form asks a picture for. */
export function faceCnetPositions(items: Item[]): number[] {
  if (!items.some(({ type }) => type === 'groupPhoto')) return []
  return items
    .filter(({ type, cnet }) => type === 'cnet' && isFaceControlNet(cnet?.id ?? ''))
    .flatMap(({ position }) => (position === undefined ? [] : [position]))
}
