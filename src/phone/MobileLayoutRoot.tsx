/*
 * Sets the platform to mobile for popups and page alike, puts both inside one error boundary, and
 * reports once the first drawing is in the document.
 */
import { type ReactNode, useEffect } from 'react'
import { PlatformProvider } from '#/foundation/util/layoutContexts'
import { PopupStackRenderer } from '#/phone/containers/PopupStackRenderer'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { tellPageDrawn } from './start/hideSplash'

/** The popups over the page that the address named. */
export function MobileLayoutRoot({ children }: { children: ReactNode }) {
  // The empty list keeps later renders from reporting again.
  useEffect(() => tellPageDrawn(), [])
  return (
    <PlatformProvider value="mobile">
      <ErrorBoundary>
        <PopupStackRenderer />
        {children}
      </ErrorBoundary>
    </PlatformProvider>
  )
}
