import type { FileName, Folder, PublicationId } from '#/foundation/api/records/common'
import { pickFile } from '#/foundation/media/pickFile'
import { uploadFile } from '#/foundation/net/uploadFile'
import { watchUser } from '#/foundation/state/currentUser'

const PHOTO_TYPES = 'image/jpeg,image/jpg,image/png,image/webp'

type Photo = { src: FileName; path: Folder }

/** Lets the user pick a photo and uploads it. An upload that fails has told the user; `onEnd` is called in every case. */
export function pickPhoto(
  pubId: PublicationId,
  onPhoto: (photo: Photo) => unknown,
  onEnd?: () => void,
): void {
  const isSameUser = watchUser()
  const upload = async (file: File) => {
    try {
      const result = await uploadFile(file, pubId, {
        mediaType: 'image',
        withoutResetRecent: true,
        returnDetailedResult: true,
      })
      if (!result.success || !isSameUser()) return
      const [src, path] = result.data
      await onPhoto({ src, path })
    } finally {
      onEnd?.()
    }
  }
  pickFile(PHOTO_TYPES, file => void upload(file), onEnd)
}
