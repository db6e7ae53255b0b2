import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { useLikeGuideStore } from '#/domain/apps/likeGuide/useLikeGuideStore'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast, type ToastHandle } from '#/foundation/util/Toast'
import type { Undo } from './runSteps'

/** Counts the likes of this page life and says where the first one has gone. Lists show that themselves. */
export function congratulateFirstLike(): Undo {
  let notice: ToastHandle | undefined
  const handleLike = ({ isLiked, from }: { isLiked: boolean; from?: string }) => {
    // It would be wrong as soon as the like is taken back.
    notice?.close()
    if (!isLiked) return
    const { likeTotal, setState } = useLikeGuideStore.getState()
    setState({ likeTotal: likeTotal + 1 })
    if (likeTotal === 0 && useUserBehaviorStore.getState().likeTotal === 0 && from !== 'appList') {
      notice = Toast.success(i18n.get('Common_Like_Successful_Toast'))
    }
  }
  return contentEvents.on('appLiked', handleLike)
}
