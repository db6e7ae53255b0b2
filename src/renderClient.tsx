import { type ComponentType, startTransition } from 'react'
import { createRoot } from 'react-dom/client'
import { MemoryRouter } from 'react-router'
import { showFailurePage } from '#/foundation/pageServices/showFailurePage'
import { ERROR_PATH, handleReactError } from './foundation/pageServices/uncaughtErrors'

/** An error that no boundary caught has emptied the page: the error page is tried, then the one outside the client. */
function handleUncaughtError(error: unknown): void {
  const isErrorPage = window.location.pathname.endsWith(ERROR_PATH)
  handleReactError(error)
  if (isErrorPage) void showFailurePage(error)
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
