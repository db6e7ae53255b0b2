import { isFaceSwapCategory } from '#/domain/apps/model/appCategory'
import type { Publication } from '#/foundation/api/records/apps'
import { PopupId } from '#/foundation/popupIds'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { openStack } from '#/navigation/popupStack'

/** Goes on to choose a photo. Before somebody's first face swap it is shown which ones work. */
export function guideToPhoto({ resource }: Publication, choosePhoto: () => void, onClose?: () => void): void {
  const isGuided = localStorage.getItem(STORAGE_KEYS.HAS_GENERATED_IMAGE)
  if (isGuided || !isFaceSwapCategory(resource.appCategory)) {
    choosePhoto()
    return
  }
  keepText(localStorage, STORAGE_KEYS.HAS_GENERATED_IMAGE, 'true')
  openStack(PopupId.Guide2UploadFace, { closeCallback: choosePhoto, ...(onClose && { onClose }) })
}
