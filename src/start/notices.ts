import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { askIfGrownUp } from '#/domain/apps/askIfGrownUp'
import { useLikeGuideStore } from '#/domain/apps/likeGuide/useLikeGuideStore'
import { feConfig } from '#/foundation/config/feConfig'
import { settings } from '#/foundation/config/settings'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { Toast, type ToastHandle } from '#/foundation/util/Toast'
import { openStack, usePopupStackStore } from '#/navigation/popupStack'
import type { Undo } from './runSteps'

const UPDATE_DELAY_MS = 1500

/** Where the configuration asks for it, every visitor says that they are grown up. */
export function warnAboutAge(): void {
  if (feConfig.showR18Warning) askIfGrownUp()
}

/** Counts the likes of this page life and says where the first one has gone. Feeds show that themselves. */
export function congratulateFirstLike(): Undo {
  let notice: ToastHandle | undefined
  const handleLike = ({ isLiked, isInFeed }: { isLiked: boolean; isInFeed?: boolean }) => {
    // It would be wrong as soon as the like is taken back.
    notice?.close()
    if (!isLiked) return
    const { likeTotal, setState } = useLikeGuideStore.getState()
    setState({ likeTotal: likeTotal + 1 })
    if (likeTotal === 0 && useUserBehaviorStore.getState().likeTotal === 0 && !isInFeed) {
      notice = Toast.success(i18n.get('Common_Like_Successful_Toast'))
    }
  }
  return contentEvents.on('appLiked', handleLike)
}

/** An Android app that is too old for the client is asked to update, where there is a newer one to get. */
export function offerAppUpdate(): Undo {
  const timer = setTimeout(() => {
    const { stack } = usePopupStackStore.getState()
    const isOpen = stack.some(entry => entry.id === PopupId.AppUpdatePopup)
    const isTooOld = platform.isInApp && platform.isAppUpdateRequired()
    if (isTooOld && settings.playStoreUrl && !isOpen) openStack(PopupId.AppUpdatePopup)
  }, UPDATE_DELAY_MS)
  return () => clearTimeout(timer)
}
