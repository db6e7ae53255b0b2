import { createInjectable } from '#/foundation/util/createInjectable'

/**
 * The page's history for everything below the navigation, which injects its own queue:
 * nothing else may touch `window.history`, or the popup stack and the address drift apart.
 */
export const pageHistory = createInjectable({
  push(url: string, state: unknown = null): void {
    window.history.pushState(state, '', url)
  },
  replace(url: string, state: unknown = null): void {
    window.history.replaceState(state, '', url)
  },
  back(): void {
    window.history.back()
  },
})
