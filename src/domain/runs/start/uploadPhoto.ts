import { isFaceSwapCategory } from '#/domain/apps/model/appCategory'
import { takePhoto } from '#/domain/forms/photos/takePhoto'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import type { StoredFile } from '#/foundation/api/records/files'
import { uploadFile } from '#/foundation/net/uploadFile'
import { PopupId } from '#/foundation/popupIds'
import { watchUser } from '#/foundation/state/currentUser'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { openStack } from '#/navigation/popupStack'
import { type PressPlace, readPressPlace } from './pressPlace'

/**
 * Lets the user pick a photo and uploads it. An upload that fails has told the user; `onEnd` is called in every case.
 * A run that begins with the photo belongs to where the user was before.
 */
export function uploadPhoto(
  pubId: Id,
  onPhoto: (photo: StoredFile, pressedAt: PressPlace) => unknown,
  onEnd?: () => void,
): void {
  const pressedAt = readPressPlace()
  const isSameUser = watchUser()
  const upload = async (file: File) => {
    try {
      const { file: photo } = await uploadFile(file, pubId, { withoutResetRecent: true })
      if (photo && isSameUser()) await onPhoto(photo, pressedAt)
    } finally {
      onEnd?.()
    }
  }
  takePhoto(file => void upload(file), { onCancel: onEnd, onRefuse: onEnd })
}

/** Goes on to choose a photo for an app. */
export function guideToPhoto({ resource }: Publication, choosePhoto: () => void, onClose?: () => void): void {
  if (isFaceSwapCategory(resource.appCategory)) guideToFace(choosePhoto, onClose)
  else choosePhoto()
}

/** Before somebody's first face swap it is shown which photos work. */
export function guideToFace(choosePhoto: () => void, onClose?: () => void): void {
  if (localStorage.getItem(STORAGE_KEYS.HAS_GENERATED_IMAGE)) {
    choosePhoto()
    return
  }
  keepText(localStorage, STORAGE_KEYS.HAS_GENERATED_IMAGE, 'true')
  openStack(PopupId.Guide2UploadFace, { closeCallback: choosePhoto, ...(onClose && { onClose }) })
}
