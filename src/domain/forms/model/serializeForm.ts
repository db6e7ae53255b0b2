/*
 * Turns the items of a form into the records that are stored, keeping just the fields listed for
 * each type. Picking by list comes first; styles and images then add fields that have another
 * shape in the client than in storage. The result is a deep copy, so later changes to the items
 * don't reach it. What parseForm reads back relies on these names, so a field missing from the
 * lists is lost on saving.
 */
import type { FormItem as StoredFormItem } from '#/foundation/api/records/forms'
import { fileNameOfUrl } from '#/foundation/media/assetUrls'
import { type FormItem, type FormItemOf, type FormItemType, itemsOf } from './FormItem'

const COMMON_FIELDS = ['id', 'isLock', 'isTitleModified', 'type', 'title', 'version']
const VIDEO_FIELDS = ['path', 'mediaData', 'mediaPath', 'imageData', 'imagePath']

/**
 * The record type demands an entry for each item type but meta, so a new type doesn't compile
 * until its fields are listed.
 */
const FORM_ITEM_FIELDS: Record<Exclude<FormItemType, 'meta'>, string[]> = {
  description: ['inputs', 'text'],
  videoGen: ['prompt', 'inputs'],
  others: ['faceOptimization'],
  size: ['sizeId', 'chooseSize'],
  wordArt: ['artType', 'family', 'text', 'visibility', 'imgData', 'canvasInfo'],
  style: ['selectId'],
  cnet: ['strength', 'refIds', 'refedIds', 'cnets'],
  digital: ['avatarInfo', 'refedIds'],
  groupPhoto: ['path', 'imgData', 'maskUrl', 'maskBox', 'cnets', 'enableFaceChange'],
  video: VIDEO_FIELDS,
  audio: ['selectId', 'useAi'],
  action: ['selectId'],
  faceSwap: [...VIDEO_FIELDS, 'extra'],
  animate: [...VIDEO_FIELDS, 'extra', 'clip', 'prompt'],
}

/** What an app version keeps of its form, and what is saved beside it. */
export function serializeForm(items?: FormItem[]) {
  const list = Array.isArray(items) ? items : []
  // The first avatar with an id wins; without one, ret stays empty instead of holding an undefined
  // id.
  const digitalAvatarId = itemsOf(list, 'digital').find(item => item.avatarInfo.id)?.avatarInfo.id
  return { form: list.map(serializeItem), ret: digitalAvatarId ? { digitalAvatarId } : {} }
}

function serializeItem(item: FormItem): StoredFormItem {
  // Meta items leave early because the table has no entry for them.
  if (item.type === 'meta') return pick(item, ['isLock', 'type', 'id', 'version', 'uid'])
  return {
    ...pick(item, [...COMMON_FIELDS, ...FORM_ITEM_FIELDS[item.type]]),
    ...(item.type === 'style' && { ids: item.styles.map(style => style.styleId) }),
    ...(item.type === 'cnet' && serializeImage(item)),
  }
}

function serializeImage({ cnet, imgData, path, position }: FormItemOf<'cnet'>) {
  return {
    imgData: /^https?:\/\//i.test(imgData) ? fileNameOfUrl(imgData) : imgData,
    ...(cnet.id !== undefined && { cnetId: cnet.id }),
    ...(path && { path }),
    ...(position !== undefined && position > -1 && { position }),
  }
}

function pick(item: FormItem, keys: string[]) {
  // Undefined fields are dropped, but null, false and empty text are kept.
  const fields = Object.entries(item).filter(([key, value]) => keys.includes(key) && value !== undefined)
  return structuredClone(Object.fromEntries(fields)) as StoredFormItem
}
