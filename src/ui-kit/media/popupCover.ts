import { popupStackRef } from '#/foundation/popupStackRef'

/** A popup makes all that it covers inert. What a screen makes inert in itself lies deeper and does not count. */
const COVERED = ':is(body, #root) > [inert]'
/** Until a popup stands. */
const SETTLE_MS = 50

export const isCovered = (element: Element): boolean => element.closest(COVERED) !== null

/** Calls back when popups have come or gone. Gives back its own undo. */
export function followPopups(callback: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = popupStackRef.store.subscribe(() => {
    clearTimeout(timer)
    timer = setTimeout(callback, SETTLE_MS)
  })
  return () => {
    clearTimeout(timer)
    stop()
  }
}
