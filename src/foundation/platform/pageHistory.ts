import { createHandle } from '#/foundation/util/createHandle'

/**
 * The page's address for everything below the navigation. Nothing else may write into `window.history`, or the popup
 * stack and the address drift apart.
 */
export const pageHistory = createHandle<{
  push: (url: string, state?: unknown) => void
  replace: (url: string, state?: unknown) => void
  /** Gives the open screen with this path another query, whatever lies over it by now. */
  replaceQuery: (path: string, change: (query: string) => string) => void
  /** Loads a path as a new page, once popups that were just closed have left the history. */
  loadPage: (path: string) => void
}>('pageHistory')
