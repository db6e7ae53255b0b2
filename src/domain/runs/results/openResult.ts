import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import type { ContainerParams } from '#/navigation/ScreenParams'
import { isScreenBuilt } from '#/navigation/screens'
import type { SaveOrigin } from '../actions/saveResult'
import type { Result } from '../model/readResult'

/** Shows a result on its own, with the others of its list beside it. `origin` names that list to events. */
export function openResult({ id }: Result, images: Result[], origin?: SaveOrigin): void {
  const from = findPressedPicture()
  if (isScreenBuilt(PopupId.ResultViewer))
    openStack(PopupId.ResultViewer, { images, imageId: id, origin, wrapperAnim: from })
  else openStack(PopupId.TaskView, { taskId: id, inTask: true })
}

/** Where the picture stands whose button was just pressed: it grows from there. */
export function findPressedPicture(): ContainerParams['wrapperAnim'] {
  const picture = document.activeElement?.closest('button')?.querySelector('img')
  return picture ? { rect: picture.getBoundingClientRect() } : undefined
}
