import type { CanvasNode } from '#/foundation/api/records/workflows'
import type { CanvasSize } from '../model/Drawing'
import { measureText } from './measureText'

/** A text in the middle of the canvas, where every new one begins, stays there when its words or letters get another width. */
export function keepMiddle(before: CanvasNode, after: CanvasNode, { w }: CanvasSize): CanvasNode {
  const { x = 0, rotation = 0 } = before.attrs
  const isAsWideAsWords = [before, after].every(
    ({ className, attrs }) => className === 'Text' && attrs.width === undefined,
  )
  if (!isAsWideAsWords || rotation) return after
  const distance = Number(x) + measureText(before).width / 2 - w / 2
  if (Math.abs(distance) > 1) return after
  return { ...after, attrs: { ...after.attrs, x: (w - measureText(after).width) / 2 } }
}
