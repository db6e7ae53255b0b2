/*
 * Renders an edited picture, takes its digest and size, and uploads it through `sendOnce`,
 * answering true on success and false after a toast. The key joins the source's id and the digest,
 * so the same bytes for the same picture count as one submission. `hasComeSince` goes along as the
 * check for a task that arrived although its answer did not.
 */
import { TaskType } from '#/domain/runs/model/taskTypes'
import { dataOf } from '#/foundation/api/dataOf'
import type { Id } from '#/foundation/api/records/common'
import type { Task } from '#/foundation/api/records/tasks'
import { taskPendApi } from '#/foundation/api/taskPendApi'
import { userSceneApi } from '#/foundation/api/userSceneApi'
import { LogCategory, logger } from '#/foundation/log/logger'
import { digestFile } from '#/foundation/media/digestFile'
import { failureText } from '#/foundation/net/errorText'
import { sendOnce } from '#/foundation/state/sendOnce'
import { Toast } from '#/foundation/util/Toast'

/** Sends an edited picture as a new result beside the one it was made from. Says so if that fails. */
export async function submitEditedImage(id: Id, render: () => Promise<File>): Promise<boolean> {
  // Rendering belongs inside too: a picture that fails to load or encode ends in the same toast
  // and false as a failed upload, instead of a rejected promise.
  try {
    const file = await render()
    const [md5, { width, height }] = await Promise.all([digestFile(file), createImageBitmap(file)])
    const send = async () => {
      dataOf(await userSceneApi.compositeGenerate({ id, file, md5, width, height }))
      return true
    }
    return await sendOnce(['edited image', id, md5], send, hasComeSince)
  } catch (error) {
    logger.error(LogCategory.RESULT, 'An edited picture could not be saved', error)
    Toast.error(failureText('Common_Please_Retry_Toast'))
    return false
  }
}

/** Each edited picture is a task of its own. */
async function hasComeSince(time: number): Promise<true | undefined> {
  const { list } = dataOf(await taskPendApi.getPendingTaskList())
  // A task without a start date is given `time` itself and so passes the comparison; its type
  // alone decides then.
  const isNew = ({ type, startDate = time }: Task) =>
    type === TaskType.COMPOSITE_GENERATE && startDate >= time
  return list.some(isNew) || undefined
}
