import type { FormItem } from '#/builder/form/model/FormItem'
import type { Publication } from '#/foundation/api/records'
import { startRun } from './startRun'

/** Runs a filled form without a screen of its own; answers whether a task was made. */
export async function runFormAtOnce({ app, formNode }: { app: Publication; formNode: FormItem[] }) {
  let hasTask = false
  const successCallback = () => {
    hasTask = true
  }
  await startRun({ appDetail: app, formNode, successCallback })
  return hasTask
}
