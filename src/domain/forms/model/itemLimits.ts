import { type FormItem, type FormItemType, findItem, isPositionCnet, itemsOf } from './FormItem'

const MAX_IMAGES = 3
const MAX_FACE_IMAGES = 4

/** The workflow builder's limits for one node's form; 0 means none. The app builder asks `getUnavailableTypes`. */
export const FORM_ITEM_MAX_COUNT: Record<FormItemType, number> = {
  cnet: 4,
  description: 1,
  digital: 1,
  wordArt: 1,
  groupPhoto: 1,
  video: 1,
  faceSwap: 1,
  animate: 1,
  videoGen: 0,
  style: 1,
  size: 1,
  audio: 0,
  others: 0,
  meta: 0,
  action: 1,
}

/** What may not be added to the list any more. */
export function getUnavailableTypes(items: FormItem[]) {
  const has = (...types: FormItemType[]) => types.some(type => findItem(items, type))
  const images = itemsOf(items, 'cnet')
  const faceImages = images.filter(isPositionCnet)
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
  const isXLStyle = findItem(items, 'style')?.styles[0]?.isXL ?? false
  return {
    video: lacks('videoGen', 'faceSwap', 'animate'),
    wordArt: isXLStyle && lacks('videoGen', 'faceSwap', 'animate'),
    videoGen: lacks('wordArt', 'video', 'faceSwap', 'animate'),
    faceSwap: lacks('videoGen', 'wordArt', 'video', 'groupPhoto', 'animate'),
    animate: lacks('videoGen', 'wordArt', 'video', 'faceSwap', 'groupPhoto'),
  }
}
