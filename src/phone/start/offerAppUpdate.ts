import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { openStack, usePopupStackStore } from '#/navigation/popupStack'
import type { Undo } from './runSteps'

const DELAY_MS = 1500

/** An Android app that is too old for the client is asked to update. */
export function offerAppUpdate(): Undo {
  const timer = setTimeout(() => {
    const { stack } = usePopupStackStore.getState()
    const isOpen = stack.some(entry => entry.id === PopupId.AppUpdatePopup)
    if (platform.isInApp && platform.isAppUpdateRequired() && !isOpen) openStack(PopupId.AppUpdatePopup)
  }, DELAY_MS)
  return () => clearTimeout(timer)
}
