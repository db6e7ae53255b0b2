import { i18n } from '#/foundation/i18n/i18n'
import type { Rect } from './faceBoxes'
import type { FaceItem } from './findNextFace'

const middleOf = ([x, , width]: Rect) => x + width / 2

/** For whoever can't see the picture: which of its faces this is, and what about its photo. */
export function nameFace({ position, isLock, imgData }: FaceItem, boxes: Rect[]): string {
  const middle = middleOf(boxes[position])
  const number = boxes.filter(box => middleOf(box) <= middle).length
  const face = i18n.get('AppDetails_Face_Label', { number, total: boxes.length })
  const photo = imgData ? 'AppDetails_Face_Chosen_Label' : 'AppDetails_GroupPhoto_text'
  return `${face}: ${i18n.get(isLock ? 'AppDetails_Face_Locked_Label' : photo)}`
}
