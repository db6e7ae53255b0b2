import type { PictureItem } from '#/domain/build/form/itemPictureUrl'
import { isPositionCnet } from '#/domain/forms/model/FormItem'
import type { TextKey } from '#/foundation/i18n/i18n'

export type PictureKind = 'reference' | 'presetphoto' | 'groupphoto'

/** What a picture of the open app is for, as events name it. */
export function pictureKind(item: PictureItem): PictureKind {
  if (item.type === 'groupPhoto') return 'groupphoto'
  return isPositionCnet(item) ? 'presetphoto' : 'reference'
}

/** On the way to another picture, and above it. */
export const CHANGE_TITLES: Record<PictureKind, TextKey> = {
  reference: 'Remix_Change_Reference_Image',
  presetphoto: 'Remix_Change_Fixed_Face',
  groupphoto: 'Remix_Change_Group_Photo',
}
