import { DIGITAL_AVATAR_COVER_PATH } from '#/foundation/media/assetUrls'
import type { FormItem } from './FormItem'

/** Gives every image item that refers to another picture, or to the avatar, that picture. */
export function syncReferencedImages(items: FormItem[]): FormItem[] {
  return items.map(item => {
    if (item.type !== 'cnet' || !item.refIds.length) return item
    const source = items.find(({ id }) => id === item.refIds[0])
    if (source?.type === 'cnet') return { ...item, imgData: source.imgData, path: source.path }
    const avatar = source?.type === 'digital' && source.avatarInfo.originImage
    return avatar ? { ...item, imgData: avatar, path: DIGITAL_AVATAR_COVER_PATH } : item
  })
}
