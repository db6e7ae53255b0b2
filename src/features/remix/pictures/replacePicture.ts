/*
 * Replaces the picture of an item with a photo or with one of the creator's works. Both ways give
 * `changePicture` an address that can be shown at once and a `store` function that puts the
 * picture on the server and returns where it is, or undefined if that failed. Neither makes the
 * caller wait, and both report a group photo with too few faces.
 */
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { tracker } from '#/analytics/tracker'
import { changePicture } from '#/domain/build/form/changePicture'
import type { FormDraft } from '#/domain/build/form/formDraft'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { takePhoto } from '#/domain/forms/photos/takePhoto'
import type { Result } from '#/domain/runs/model/readResult'
import { dataOf } from '#/foundation/api/dataOf'
import type { Folder } from '#/foundation/api/records/common'
import { resultApi } from '#/foundation/api/resultApi'
import { settings } from '#/foundation/config/settings'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { uploadFile } from '#/foundation/net/uploadFile'
import { Toast } from '#/foundation/util/Toast'
import { appFacts } from '../remixFacts'
import { addressOfWork } from './addressOfWork'

/** Lets the creator put a photo of theirs into an item of the open app. `onTake`: it is on its way. */
export function takeFile(draft: FormDraft, id: FormItem['id'], onTake: () => void): void {
  // `onTake` follows as soon as the upload has been set going, not when it is done.
  const take = (file: File) => {
    send(draft, id, file)
    onTake()
  }
  // A refused photo is reported and goes no further: `take` isn't called, so neither is `onTake`.
  takePhoto(take, { onRefuse: problem => reportUpload(draft, problem) })
}

function send(draft: FormDraft, id: FormItem['id'], file: File): void {
  const report = (result: string) => reportUpload(draft, result)
  // The browser keeps the file reachable under this address until it is revoked.
  const address = URL.createObjectURL(file)
  const store = async () => {
    const { file: stored, refused } = await uploadFile(file, draft.getState().app.id, {
      withoutResetRecent: true,
      onUploadResult: report,
    })
    if (refused) report(refused.reason)
    return stored
  }
  // Revoked after the change has ended, whatever the outcome. Any earlier, an image that still has
  // to load from the address would fail.
  void changePicture(draft, id, { address, store }).then(outcome => {
    URL.revokeObjectURL(address)
    if (outcome === 'tooFewFaces') reportUpload(draft, 'GROUPPHOTO_NUMBER_ERROR')
  })
}

function reportUpload(draft: FormDraft, failure_reason: string): void {
  const { app_id, filter_level } = appFacts(draft)
  tracker.action.image_upload_front({
    origin: 'remix_reference',
    filter_level,
    failure_reason,
    trace_info: getTraceInfo(app_id),
  })
}

/** Puts one of the creator's own works into an item of the open app. */
export function takeWork(draft: FormDraft, id: FormItem['id'], work: Result): void {
  // A failed copy is logged and shown to the creator here; the caller just gets undefined. The
  // choice is reported after the copy, so failed ones aren't counted.
  const store = async () => {
    try {
      dataOf(await resultApi.copy(work.id))
    } catch (error) {
      logger.error(LogCategory.REMIX, 'A work could not be copied for an app', error)
      Toast.error(errorText(error))
      return undefined
    }
    const isMadeHere = work.appInfo?.shortId === settings.textToImageApp
    tracker.action.remix_baseimage_choose({ type: isMadeHere ? 't2i' : 'orvo_history' })
    return { filename: work.image, path: folderOf(work) }
  }
  void changePicture(draft, id, { address: addressOfWork(work), store }).then(outcome => {
    if (outcome === 'tooFewFaces') reportUpload(draft, 'GROUPPHOTO_NUMBER_ERROR')
  })
}

/** Where the server keeps a work. Results of tools say it themselves. */
function folderOf({ path, appId, appVersionId }: Result): Folder {
  // Without a path the folder is built from the app and its version: app 7 and version 3 give
  // `assets/images/app_7/3/`.
  if (!path) return `assets/images/app_${appId}/${appVersionId}/`
  // Drops one leading slash and all that follows the last one: `/a/b/c.jpg` becomes `a/b/`. A path
  // that already ends with a slash keeps its end.
  return path.replace(/^\//, '').replace(/[^/]*$/, '')
}
