import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import type { Result } from '../model/readResult'

/** Shows a result on its own, with the others of its list beside it. */
export function openResult({ id }: Result, images: Result[]): void {
  if (isScreenBuilt(PopupId.ResultViewer)) openStack(PopupId.ResultViewer, { images, imageId: id })
  else openStack(PopupId.TaskView, { taskId: id, inTask: true })
}
