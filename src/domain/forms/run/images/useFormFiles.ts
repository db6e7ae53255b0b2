import type { FileName, Folder } from '#/foundation/api/records/common'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'
import { uploadFile } from '#/foundation/net/uploadFile'
import { useRunForm } from '../useRunForm'

type UploadOptions = Parameters<typeof uploadFile>[2]

/** The files of the form on the screen: where they lie, and how one is added. */
export function useFormFiles() {
  const pubId = useRunForm(({ app }) => app?.id)
  const appId = useRunForm(({ app }) => app?.resource.id)
  return {
    pubId,
    addressOf: (name?: FileName, folder?: Folder) => appFormAssetUrl(appId ?? '', name, folder),
    upload: (file: File, options?: UploadOptions) =>
      uploadFile(file, pubId, { ...options, appResourceId: appId }),
  }
}
