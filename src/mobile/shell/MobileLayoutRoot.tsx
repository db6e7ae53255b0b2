/*
 * Marks everything below it as the mobile platform and draws the popup stack beside the page in
 * one error boundary, where errors that neither handles itself end up.
 */
import type { ReactNode } from 'react'
import { PlatformProvider } from '#/foundation/util/layoutContexts'
import { PopupStackRenderer } from '#/mobile/navigation/containers/PopupStackRenderer'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'

/** The popups over the page that the address named. */
export function MobileLayoutRoot({ children }: { children: ReactNode }) {
  return (
    <PlatformProvider value="mobile">
      <ErrorBoundary>
        <PopupStackRenderer />
        {children}
      </ErrorBoundary>
    </PlatformProvider>
  )
}
