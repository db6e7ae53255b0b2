/*
 * Carries one item's picture from the chosen file to its stored name and folder, reporting each
 * stage through `handleChangeNode` as a partial set of fields. A local address covers the stored
 * picture during the upload and is dropped at the end. The file input is reached through a ref,
 * which the caller has to attach to its uploader.
 */
import { useRef, useState } from 'react'
import type { ApplicationId, FileName, Folder } from '#/foundation/api/records/common'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'
import type { FileUploaderHandle } from '#/foundation/media/FileUploader'
import { type UploadTracking, uploadImageFile } from './uploadImageFile'

type ImageFields = { imgData?: FileName; path?: Folder; isUploading?: boolean; isProcessing?: boolean }

interface Options {
  appId: ApplicationId
  /** The item whose picture is uploaded. */
  node: ImageFields
  /** Gets the item's new fields. */
  handleChangeNode: (fields: ImageFields) => void
  uploadSuccess?: (fileName: FileName) => void
  uploadFailed?: () => void
  /** Has the picture join the recent ones at once. */
  resetRecent?: boolean
  trackingInfo?: UploadTracking
}

/** The upload of one item's picture in builders and editors: the new picture shows while it is on its way. */
export function useImageNodeUpload({
  appId,
  node,
  handleChangeNode,
  uploadSuccess,
  uploadFailed,
  resetRecent = true,
  trackingInfo,
}: Options) {
  const imageUploaderRef = useRef<FileUploaderHandle>(null)
  const [localUrl, setLocalUrl] = useState('')

  function handleOnUploadImageChange(file?: File) {
    if (!file) return
    handleChangeNode({ isUploading: true })
    void uploadImageFile(file, appId, {
      resetRecent,
      trackingInfo,
      onBefore: setLocalUrl,
      // The stored name is set before `onFinal` clears the local address, so the view passes from
      // the local picture to the uploaded one without showing the former picture between them.
      onSuccess: (imgData, path) => {
        uploadSuccess?.(imgData)
        handleChangeNode({ path, imgData })
      },
      onError: () => {
        uploadFailed?.()
        handleChangeNode({ isProcessing: false })
        // Clears the failed file from the uploader, if one is attached.
        imageUploaderRef.current?.delete()
      },
      onFinal: isRejected => {
        // A file rejected by the check reaches neither `onSuccess` nor `onError`, so
        // `isProcessing` has to be reset here for that case. After a success it is left as it was.
        handleChangeNode({ isUploading: false, ...(isRejected && { isProcessing: false }) })
        setLocalUrl('')
      },
    })
  }

  return {
    renderImage: localUrl || appFormAssetUrl(appId, node.imgData, node.path) || '',
    imageUploaderRef,
    isUploading: localUrl !== '',
    handleChangeSelect: () => imageUploaderRef.current?.select(),
    handleOnHistorySelect: (imgData: FileName, path: Folder) => handleChangeNode({ path, imgData }),
    handleOnUploadImageChange,
  }
}
