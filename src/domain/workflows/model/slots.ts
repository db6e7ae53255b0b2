import type { Slot } from './FlowNode'

const MAX_FRAMES = 2
const MIN_CLIPS = 2

/** Slots that are linked, or hold a picture or film of their own, and the ids of those that are free. */
export function divideSlots(slots: Slot[], linked: Set<string>): { used: Slot[]; free: string[] } {
  const isUsed = ({ id, imageUrl, path }: Slot) => linked.has(id) || Boolean(imageUrl || path)
  return {
    used: slots.filter(isUsed),
    free: slots.filter(slot => !isUsed(slot)).map(({ id }) => id),
  }
}

/** The first picture of a film, and then the last. */
export const settleFrames = (nodeId: string, frames: Slot[], linked: Set<string>): Slot[] =>
  arrange(nodeId, frames, linked, used => Math.min(used + 1, MAX_FRAMES))

/** The films that are joined, and room for one more. */
export const settleClips = (nodeId: string, clips: Slot[], linked: Set<string>): Slot[] =>
  arrange(nodeId, clips, linked, used => Math.max(used + 1, MIN_CLIPS))

/** Free slots aren't saved: they have the same ids whenever they come back. */
function arrange(
  nodeId: string,
  slots: Slot[],
  linked: Set<string>,
  countAll: (used: number) => number,
): Slot[] {
  const { used } = divideSlots(slots, linked)
  const count = countAll(used.length)
  const arranged = [...used]
  for (let number = 1; arranged.length < count; number++) {
    const id = `slot${number}_${nodeId}`
    const isTaken = used.some(slot => slot.id === id)
    if (!isTaken) arranged.push(slots.find(slot => slot.id === id) ?? { id, imageUrl: '', path: '' })
  }
  const isSame = arranged.length === slots.length && arranged.every((slot, index) => slot === slots[index])
  return isSame ? slots : arranged
}
