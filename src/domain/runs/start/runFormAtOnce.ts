import type { FormItem } from '#/domain/forms/model/FormItem'
import type { Publication } from '#/foundation/api/records/apps'
import { startRun } from './startRun'

/**
 * Runs a filled form without a screen of its own. Answers whether a task was made; nothing when that was not decided:
 * the run was held back before it was sent, or the connection is gone.
 */
export async function runFormAtOnce({ app, formNode }: { app: Publication; formNode: FormItem[] }) {
  let hasTask: boolean | undefined
  const successCallback = () => {
    hasTask = true
  }
  const failCallback = () => {
    hasTask = false
  }
  await startRun({ appDetail: app, formNode, successCallback, failCallback })
  return hasTask
}
