/*
 * Stacks the language provider, the toasts, the popups and the routes.
 */
import { type ReactNode, useEffect } from 'react'
import '#/ui-kit/theme/theme.css'
import { LanguageProvider } from '#/foundation/i18n/LanguageProvider'
import { ToastHost } from '#/ui-kit/feedback/ToastHost'
import { MobileLayoutRoot } from './MobileLayoutRoot'
import { MobileRoutes } from './routes/MobileRoutes'
import { hideSplash } from './start/hideSplash'
import './shell.css'

export default function MobileShell(): ReactNode {
  // Waits for the first commit, so the splash keeps covering the page until this tree is in the
  // document.
  useEffect(() => hideSplash(), [])
  return (
    <LanguageProvider>
      <ToastHost />
      <MobileLayoutRoot>
        <MobileRoutes />
      </MobileLayoutRoot>
    </LanguageProvider>
  )
}
