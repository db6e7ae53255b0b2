/** What was covered can't take the focus in the first frames. */
const FRAMES = 20

/** What lies on top, and is there to stay. */
const findTop = () =>
  Array.from(document.querySelectorAll<HTMLElement>('[data-popup-panel]')).findLast(
    panel => panel.checkVisibility() && !panel.closest('[inert], [data-exiting]'),
  )

/** What had the focus has gone with its screen: without any, Escape and the arrow keys would be dead. */
export function catchFocus(frames = FRAMES): void {
  requestAnimationFrame(() => {
    if (document.activeElement !== document.body || frames === 0) return
    findTop()?.focus({ preventScroll: true })
    catchFocus(frames - 1)
  })
}

/** A quick second Escape may come while nothing has the focus: it is meant for what lies on top. Returns the undo. */
export function passEscapeOn(): () => void {
  function passOn({ key, target }: KeyboardEvent) {
    if (key !== 'Escape' || target !== document.body) return
    findTop()?.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }))
  }
  document.addEventListener('keydown', passOn)
  return () => document.removeEventListener('keydown', passOn)
}
