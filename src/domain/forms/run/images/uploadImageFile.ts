import type { LoggerEvents } from '#/analytics/events/LoggerEvents'
import { loggingEvent } from '#/analytics/loggingEvent'
import { checkPictureFile } from '#/domain/forms/photos/checkPictureFile'
import type { ApplicationId, FileName, Folder } from '#/foundation/api/records/common'
import { LogCategory, logger } from '#/foundation/log/logger'
import { uploadFile } from '#/foundation/net/uploadFile'

/** Goes with the reports of an upload. */
export type UploadTracking = Partial<LoggerEvents['image_upload_front']>

interface Options {
  /** Has the picture join the recent ones at once. */
  resetRecent?: boolean
  /** Gets an address under which the picture can be shown until `onFinal`. */
  onBefore?: (localUrl: string) => void
  onSuccess?: (fileName: FileName, path: Folder) => void
  onError?: (error: Error) => void
  /** `true` for a picture that was not even sent. */
  onFinal?: (isRejected?: boolean) => void
  /** Without it nothing is reported. */
  trackingInfo?: UploadTracking
}

/** Checks and uploads a chosen picture. Never fails: what happens is told through the callbacks. */
export async function uploadImageFile(file: File, appId: ApplicationId | undefined, options: Options = {}) {
  const { resetRecent = true, onBefore, onSuccess, onError, onFinal, trackingInfo } = options
  const report = (failureReason: string) =>
    trackingInfo &&
    void loggingEvent('image_upload_front', { appId: '', filePath: '', ...trackingInfo, failureReason })

  const problem = checkPictureFile(file)
  if (problem) {
    report(problem)
    onFinal?.(true)
    return
  }

  const localUrl = URL.createObjectURL(file)
  onBefore?.(localUrl)
  const result = await uploadFile(file, appId, {
    withoutResetRecent: !resetRecent,
    returnDetailedResult: true,
  }).catch((error: Error) => ({
    success: false as const,
    // A reason that the dashboards count by this word.
    message: '上传过程异常',
    originalError: error,
    error,
  }))
  if (result.success) {
    onSuccess?.(...result.data)
    report('success')
  } else {
    report(result.message)
    logger.error(LogCategory.APP_BUILD, 'A picture could not be uploaded', result.originalError)
    onError?.('error' in result ? result.error : new Error(result.message))
  }
  URL.revokeObjectURL(localUrl)
  onFinal?.()
}
