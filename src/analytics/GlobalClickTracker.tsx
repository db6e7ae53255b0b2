import { type ReactNode, useEffect } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import type { TrackClickClass } from '#/foundation/markers'
import { CLICK_EFFECTS } from './clickEffects'
import { updateRouteLocations } from './routeLocationTracker'

const MARKED_ELEMENTS = Object.keys(CLICK_EFFECTS)
  .map(name => `.${name}`)
  .join()

function trackClick({ target }: Event): void {
  const element = target instanceof Element ? target.closest(MARKED_ELEMENTS) : null
  if (!element) return
  try {
    for (const name of element.classList) CLICK_EFFECTS[name as TrackClickClass]?.()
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
