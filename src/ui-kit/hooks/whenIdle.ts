/** Runs the action in a quiet moment, at the latest after the limit. Browsers that know no quiet moments wait for it. */
export function whenIdle(action: () => void, limitMs: number): void {
  if (window.requestIdleCallback) window.requestIdleCallback(() => action(), { timeout: limitMs })
  else setTimeout(action, limitMs)
}
