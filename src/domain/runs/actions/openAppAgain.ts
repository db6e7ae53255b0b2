import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { isAppKind, type Result } from '../model/readResult'
import { TaskType } from '../model/taskTypes'

/** Their forms want a film or a face, which a result doesn't bring. */
const NOT_AGAIN = [TaskType.VIDEO_GENERATE, TaskType.FACE_SWAP_NEW]

export const canBeMadeAgain = ({ kind, pubId }: Result): boolean =>
  isAppKind(kind) && !NOT_AGAIN.includes(kind) && Boolean(pubId)

/** The app that made a result, filled in with what that was made from. */
export function openAppAgain({ appInfo, pubId, param }: Result): void {
  const id = appInfo?.shortId || pubId
  if (id) openStack(PopupId.AppDetailPage, { pubId: id, initParam: param })
}
