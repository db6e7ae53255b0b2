/** A popup makes all that it covers inert. What a screen makes inert in itself lies deeper and does not count. */
const COVERED = ':is(body, #root) > [inert]'

export const isCovered = (element: Element): boolean => element.closest(COVERED) !== null

/** Calls back when a popup has covered something, or uncovered it: on a slow phone long after it was opened. */
export function followCover(callback: () => void): () => void {
  const observer = new MutationObserver(callback)
  observer.observe(document.body, { subtree: true, attributeFilter: ['inert'] })
  return () => observer.disconnect()
}
