import { initBasePage, trackRecorder } from '#/analytics/context/trackRecorder'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import type { PopupId } from '#/foundation/popupIds'
import { loadPage } from './history/loadPage'
import { popStack, usePopupStackStore } from './popupStack'

const STUDIO_PATH = '/studio'

/**
 * The back action of a screen that is a popup or, entered by its address, a page of its own: closes the popup,
 * or loads the fall-back path.
 */
export function usePopupBack(id: PopupId, fallbackPath: string): () => void {
  return () => {
    const { stack } = usePopupStackStore.getState()
    if (stack.findLast(entry => entry.visible)?.id === id) {
      popStack(id).catch(() => {})
      return
    }
    trackRecorder.source.basePage = initBasePage()
    const hasStudio = commercialStore.getState().studioPageState === 1
    loadPage(fallbackPath === STUDIO_PATH && !hasStudio ? '/' : fallbackPath)
  }
}
