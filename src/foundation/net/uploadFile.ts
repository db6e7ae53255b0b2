import type { FileName } from '#/foundation/api/records/common'
import type { StoredFile } from '#/foundation/api/records/files'
import { serviceHooks } from '#/foundation/api/serviceHooks'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'
import { storeFile, type UploadRefusal } from './storeFile'
import { uploadErrorOf } from './uploadErrors'
import type { UploadKind, VideoPart } from './uploadTypes'

/** The user has been told why there is no file. */
export type UploadAnswer =
  { file: StoredFile; refused?: undefined } | { file?: undefined; refused: UploadRefusal }

interface Options {
  mediaType?: UploadKind
  /** Leaves the list of recent pictures as it is. */
  withoutResetRecent?: boolean
  /** Stands for the app's id in reports. */
  appResourceId?: string
  motionVideoParams?: VideoPart
  /** Takes the place of our own report. */
  onUploadResult?: (result: 'success' | 'duplicate') => void
  onUploadComplete?: (isSuccess: boolean, fileName?: FileName) => void
}

/**
 * Brings a picture or video of the user to the server, or finds it there. The server files it under `pubId`, be that the
 * app's own id or its publication's. Never fails: the answer says why there is no file.
 */
export async function uploadFile(file: File, pubId?: string, options: Options = {}): Promise<UploadAnswer> {
  const { mediaType, motionVideoParams } = options
  const stored = await storeFile(file, { appId: pubId, mediaType, motionVideoParams })
  if (stored.refused) {
    tell(stored.refused)
    options.onUploadComplete?.(false)
    return stored
  }
  announce(stored, pubId, options)
  return { file: stored.file }
}

function tell({ code }: UploadRefusal) {
  Toast.error(code === undefined ? i18n.get('Build_Image_Upload_Error_Toast') : uploadErrorOf(code).text())
}

function announce(
  { file: { filename, path }, isKnown }: { file: StoredFile; isKnown: boolean },
  appId: string | undefined,
  { withoutResetRecent, appResourceId, onUploadResult, onUploadComplete }: Options,
): void {
  if (!withoutResetRecent) contentEvents.emit('fileUploaded')
  onUploadComplete?.(true, filename)

  const outcome = isKnown ? 'duplicate' : 'success'
  if (onUploadResult) {
    onUploadResult(outcome)
  } else if (!platform.isPhone) {
    serviceHooks.logEvent('image_upload_front', {
      appId: appResourceId ?? appId,
      filePath: path,
      failureReason: outcome,
    })
  }
}
