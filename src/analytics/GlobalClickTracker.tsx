import { type ReactNode, useEffect } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { updateRouteLocations } from './pages/updateRouteLocations'

/** Loaded once the first screen is there; nobody clicks before. */
let effects: Partial<Record<string, () => void>> = {}
let markedElements = ':not(*)'
const loadEffects = async () => {
  await firstScreenShown()
  effects = (await import('./clickEffects')).CLICK_EFFECTS
  markedElements = `.${Object.keys(effects).join(',.')}`
}

function trackClick({ target }: Event): void {
  const element = target instanceof Element ? target.closest(markedElements) : null
  if (!element) return
  try {
    for (const name of element.classList) effects[name]?.()
  } catch (error) {
    logger.error(LogCategory.EVENT_LOGGER, 'a click was not recorded', error)
  }
}

type Props = {
  /** Calls the listener after each change of the page's address; answers the undo. */
  watchAddress: (listener: () => void) => () => void
  children: ReactNode
}

/** Reports clicks on elements with a `TrackClickClass`, and keeps the place that events name in step with the address. */
export function GlobalClickTracker({ watchAddress, children }: Props) {
  useEffect(() => {
    loadEffects().catch(error => logger.error(LogCategory.EVENT_LOGGER, 'clicks are not recorded', error))
    // Before the element's own handlers: a login or a paywall that they open must know where it was asked for.
    document.addEventListener('click', trackClick, { capture: true })
    return () => document.removeEventListener('click', trackClick, { capture: true })
  }, [])

  useEffect(() => {
    updateRouteLocations()
    return watchAddress(updateRouteLocations)
  }, [watchAddress])

  return children
}
