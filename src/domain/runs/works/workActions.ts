/*
 * Enhances, deletes and shares a generated work. Enhancing raises a flag on the work in the list
 * store, waits for the job, and then announces the copy through an event instead of writing it
 * into the lists here. Deleting touches the lists only after the server has agreed. Sharing hands
 * the work on to the share actions, which copy the link and count the share.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import { createShareActions } from '#/domain/share/createShareActions'
import type { Id } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { workApi } from '#/foundation/api/workApi'
import { taskEvents } from '#/foundation/events/taskEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { awaitJob } from '../start/awaitJob'
import { enhanceResult } from '../tools/enhanceResult'
import { useWorkListStore } from './useWorkListStore'

/** Makes a sharper copy of a work, once. All lists that hold the work show it when it is there. */
export async function enhanceWork(work: ResultImage & { id: Id }): Promise<void> {
  const { changeWork } = useWorkListStore.getState()
  // Taken before the first await, so the checks after the long wait compare with the user who
  // pressed.
  const isSameUser = watchUser()
  const { task } = await enhanceResult({
    imageId: work.id,
    state: { isOptimizing: work.isOptimizeImage, isOptimizeFinish: work.relatedImage !== undefined },
  })
  if (!task) return
  changeWork(work.id, () => ({ isOptimizeImage: true }))
  try {
    const { imageResp } = await awaitJob(task, 'optimize_image')
    if (!isSameUser()) return
    const imageUrl = appImageUrl(imageResp.appId, imageResp.appVersionId, imageResp.image)
    // Fields of the answer win over those of the work; relatedImage is emptied so that the copy
    // does not carry another copy inside it.
    const relatedImage = { ...work, ...imageResp, relatedImage: undefined }
    taskEvents.emit('imageEnhanced', { id: work.id, imageUrl, relatedImage })
  } catch (error) {
    if (!isSameUser()) return
    logger.error(LogCategory.GENERATE, `The work ${work.id} could not be enhanced`, error)
    // Lowers the flag raised above, or the work would go on looking busy after the failure.
    changeWork(work.id, () => ({ isOptimizeImage: false }))
    Toast.error(i18n.get('Common_Please_Retry_Toast'))
    // The credits have come back.
    void useCreditsStore.getState().fetchProperty()
  }
}

/** Deletes a work, and with it the copy that was made of it. */
export async function deleteWork({ id = '', relatedImage }: ResultImage): Promise<void> {
  // A work 5 with a copy 9 is deleted on the server as 9, while the lists drop it as 5. A refusal
  // and a broken request both end as false.
  const isDeleted = await workApi.deleteWorkById(relatedImage?.id ?? id).then(
    ({ code }) => code === 0,
    () => false,
  )
  if (!isDeleted) {
    Toast.error(i18n.get('Common_Delete_Error_Toast'))
    return
  }
  useWorkListStore.getState().changeWork(id)
  Toast.success(i18n.get('Common_Delete_Toast'))
}

/** Shares the link to a work; an enhanced one is shared as its better copy. */
export function shareWork(work: ResultImage): void {
  createShareActions().shareImage({
    shareWay: 'shareUrl',
    imageId: work.relatedImage?.id ?? work.id,
    longId: work.id,
    shareOrigin: 'web_fullscreen',
    ability_name: getAbilityName(work),
    user_scene: userSceneName(work),
    shortId: work.appInfo?.shortId,
  })
}
