/** What was covered can't take the focus in the first frames. */
const FRAMES = 20

const SCREENS = '[data-popup-panel]'
/** Libraries and other popovers have no place in the stack. */
const CLOSABLE = `${SCREENS}, [data-rac][role=dialog]`

/** What lies on top, and is there to stay. */
const findTop = (kinds: string) =>
  Array.from(document.querySelectorAll<HTMLElement>(kinds)).findLast(
    panel => panel.checkVisibility() && !panel.closest('[inert], [data-exiting]'),
  )

/** What had the focus has gone with its screen: without any, Escape and the arrow keys would be dead. */
export function catchFocus(frames = FRAMES): void {
  requestAnimationFrame(() => {
    if (document.activeElement !== document.body || frames === 0) return
    findTop(SCREENS)?.focus({ preventScroll: true })
    catchFocus(frames - 1)
  })
}

const pressEscape = () => new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true })

/**
 * A quick second Escape may come while nothing has the focus: it is meant for what lies on top. And one that a tooltip
 * keeps for itself is meant for what its button stands in. Returns the undo.
 */
export function passEscapeOn(): () => void {
  function passOn({ key, target }: KeyboardEvent) {
    if (key !== 'Escape' || target !== document.body) return
    findTop(CLOSABLE)?.dispatchEvent(pressEscape())
  }
  /** Before the tooltip hears it. By the time of the second one it has gone. */
  function passTooltip({ key, target, isTrusted }: KeyboardEvent) {
    if (key === 'Escape' && isTrusted && document.querySelector('[role=tooltip]'))
      setTimeout(() => target?.dispatchEvent(pressEscape()))
  }
  document.addEventListener('keydown', passOn)
  window.addEventListener('keydown', passTooltip, true)
  return () => {
    document.removeEventListener('keydown', passOn)
    window.removeEventListener('keydown', passTooltip, true)
  }
}
