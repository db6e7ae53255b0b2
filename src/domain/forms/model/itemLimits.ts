/*
 * Answers two questions about the items of a form: what can't be added any more, and which media
 * go together with those present. True means blocked in the first result but allowed in the
 * second, so the two can't be merged as they are. Both only read the list.
 */
import { type FormItem, type FormItemType, findItem, isPositionCnet, itemsOf } from './FormItem'

const MAX_IMAGES = 3
const MAX_FACE_IMAGES = 4

/** What may not be added to the list any more. */
export function getUnavailableTypes(items: FormItem[]) {
  const has = (...types: FormItemType[]) => types.some(type => findItem(items, type))
  const images = itemsOf(items, 'cnet')
  // Faces have a limit of their own: with seven images, four of them faces, three count as
  // pictures.
  const faceImages = images.filter(isPositionCnet)
  // One of these blocks all four, its own type included.
  const hasExclusive = has('groupPhoto', 'digital', 'video', 'wordArt')
  return {
    groupPhoto: hasExclusive,
    digital: hasExclusive,
    video: hasExclusive,
    wordArt: hasExclusive,
    style: true,
    description: true,
    size: true,
    meta: true,
    cnet: images.length - faceImages.length >= MAX_IMAGES,
    groupPhotoCnet: faceImages.length >= MAX_FACE_IMAGES,
    faceSwap: has('faceSwap'),
    animate: has('animate'),
    videoGen: has('videoGen'),
  }
}

/** Which media may stand beside the items present. */
export function getCompatibleTypes(items: FormItem[]) {
  const lacks = (...types: FormItemType[]) => !types.some(type => findItem(items, type))
  // Only the first style counts; without one, word art is not offered.
  const isXLStyle = findItem(items, 'style')?.styles[0]?.isXL ?? false
  return {
    video: lacks('videoGen', 'faceSwap', 'animate'),
    wordArt: isXLStyle && lacks('videoGen', 'faceSwap', 'animate'),
    videoGen: lacks('wordArt', 'video', 'faceSwap', 'animate'),
    faceSwap: lacks('videoGen', 'wordArt', 'video', 'groupPhoto', 'animate'),
    animate: lacks('videoGen', 'wordArt', 'video', 'faceSwap', 'groupPhoto'),
  }
}
