import { env } from '#/foundation/config/env'
import { platform } from '#/foundation/platform/platform'

declare global {
  interface Window {
    /** Set it in the console to see which cards are counted. */
    debugExpor?: boolean
  }
}
window.debugExpor = false

/** Shows developers how far a card has come: in view, seen, reported. The last colour stays. */
export function outlineCard(card: HTMLElement | string, color: 'yellow' | 'green' | 'skyblue'): void {
  if (env.isProd || !window.debugExpor) return
  const element =
    typeof card === 'string' ? document.querySelector<HTMLElement>(`[data-id="${CSS.escape(card)}"]`) : card
  if (!element || element.dataset.done) return
  element.style.outline = `4px solid ${color}`
  element.style.outlineOffset = platform.isPhone ? '0px' : '2px'
  if (color === 'skyblue') element.dataset.done = 'done'
}
