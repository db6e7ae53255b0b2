import { getTraceInfo } from '#/analytics/context/loggingContext'
import { tracker } from '#/analytics/tracker'
import { getFilterLevel } from '#/domain/apps/remix/filterLevel'
import { changePicture } from '#/domain/build/changePicture'
import { useBuildStore } from '#/domain/build/useBuildStore'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { checkPictureFile } from '#/domain/forms/photos/takePhoto'
import { dataOf } from '#/foundation/api/dataOf'
import type { Folder } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { workApi } from '#/foundation/api/workApi'
import { settings } from '#/foundation/config/settings'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { uploadFile } from '#/foundation/net/uploadFile'
import { Toast } from '#/foundation/util/Toast'
import { addressOfWork } from './addressOfWork'
import type { Work } from './useWorks'

/** Puts a photo of the creator's into an item of the open app. Answers whether it is on its way. */
export function takeFile(id: FormItem['id'], file: File): boolean {
  const problem = checkPictureFile(file)
  if (problem) {
    reportUpload(problem)
    return false
  }
  const { appId } = useBuildStore.getState()
  const address = URL.createObjectURL(file)
  const store = async () => {
    const result = await uploadFile(file, appId, {
      withoutResetRecent: true,
      returnDetailedResult: true,
      onUploadResult: reportUpload,
    })
    if (!result.success) reportUpload(result.message)
    return result.success ? { imgData: result.data[0], path: result.data[1] } : undefined
  }
  void changePicture(id, { address, store }).then(outcome => {
    URL.revokeObjectURL(address)
    if (outcome === 'tooFewFaces') reportUpload('GROUPPHOTO_NUMBER_ERROR')
  })
  return true
}

function reportUpload(failure_reason: string): void {
  const { appId, buildData } = useBuildStore.getState()
  tracker.action.image_upload_front({
    origin: 'remix_reference',
    filter_level: getFilterLevel(buildData),
    failure_reason,
    trace_info: getTraceInfo(appId),
  })
}

/** Puts one of the creator's own works into an item of the open app. */
export function takeWork(id: FormItem['id'], work: Work): void {
  const store = async () => {
    try {
      dataOf(await workApi.patchImagesCopy(work.id))
    } catch (error) {
      logger.error(LogCategory.REMIX, 'A work could not be copied for an app', error)
      Toast.error(errorText(error))
      return undefined
    }
    const isMadeHere = work.appInfo?.shortId === settings.textToImageApp
    tracker.action.remix_baseimage_choose({ type: isMadeHere ? 't2i' : 'orvo_history' })
    return { imgData: work.image, path: folderOf(work) }
  }
  void changePicture(id, { address: addressOfWork(work), store }).then(outcome => {
    if (outcome === 'tooFewFaces') reportUpload('GROUPPHOTO_NUMBER_ERROR')
  })
}

/** Where the server keeps a work. Results of tools say it themselves. */
function folderOf({ path, appId, appVersionId }: ResultImage): Folder {
  if (!path) return `assets/images/app_${appId}/${appVersionId}/`
  return path.replace(/^\//, '').replace(/[^/]*$/, '')
}
