import { useEffect, useEffectEvent } from 'react'
import { initBasePage, trackRecorder } from '#/analytics/context/trackRecorder'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import type { PopupId } from '#/foundation/popupIds'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { loadPage } from './history/historySync'
import { type BackGuard, popStack, usePopupStackStore } from './popupStack'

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

function setGuard(popupKey: string, guard?: BackGuard): void {
  usePopupStackStore.setState(({ disableBackRules }) => {
    const { [popupKey]: _, ...others } = disableBackRules
    return { disableBackRules: guard ? { ...others, [popupKey]: guard } : others }
  })
}

/**
 * Asks the content of a popup before the popup closes, by whatever way. The executor calls `allow` to let it
 * close and `refuse` to keep it open; the next attempt asks again.
 */
export function useDisableBackRule(executor: (allow: () => void, refuse: () => void) => void): void {
  const popupKey = useInPopup()
  const ask = useEffectEvent(executor)
  useEffect(() => {
    if (typeof popupKey !== 'string') return
    setGuard(popupKey, () => new Promise<void>((allow, refuse) => ask(allow, refuse)))
    return () => setGuard(popupKey)
  }, [popupKey])
}
