import { type ComponentType, startTransition } from 'react'
import { createRoot } from 'react-dom/client'
import { MemoryRouter } from 'react-router'
import { showOfflinePage } from '#/foundation/pageServices/showOfflinePage'
import { ERROR_PATH, handleReactError } from './foundation/pageServices/uncaughtErrors'

/** An error that no boundary caught has emptied the page: the error page is tried, and under it the offline page. */
function handleUncaughtError(error: unknown): void {
  const isErrorPage = window.location.pathname.endsWith(ERROR_PATH)
  handleReactError(error)
  if (isErrorPage) void showOfflinePage()
}

/** Draws the client into the page, beginning with what the address names. */
export function renderClient(root: HTMLElement, Shell: ComponentType): void {
  const { pathname, search, hash } = window.location
  const page = (
    <MemoryRouter initialEntries={[pathname + search + hash]}>
      <Shell />
    </MemoryRouter>
  )
  // In small steps: what has arrived meanwhile need not wait.
  startTransition(() => createRoot(root, { onUncaughtError: handleUncaughtError }).render(page))
}
