import { type ReactNode, useEffect } from 'react'
import { probeChinaNetwork } from '#/account/probeChinaNetwork'
import { registerPwa } from '#/account/registerPwa'
import { AbTestUserBinder } from '#/analytics/experiments/AbTestUserBinder'
import { visitReports } from '#/analytics/pages/RecommendPageManager'
import { env } from '#/foundation/config/env'
import { LanguageProvider } from '#/foundation/i18n/LanguageProvider'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { initDeferredServices } from '#/foundation/pageServices/initDeferredServices'
import * as popupStack from '#/navigation/popupStack'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { tellPageDrawn } from './hideSplash'

initDeferredServices({ visitReports, registerPwa, probeChinaNetwork })

declare global {
  interface Window {
    /** For developers and journeys: opens any screen by its id. */
    popupStack?: typeof popupStack
  }
}
if (env.devToolsEnabled) window.popupStack = popupStack

/** The splash covers whatever is said before. */
const ToastHost = createLazyComponent(async () => {
  await firstScreenShown()
  return { default: (await import('#/ui-kit/feedback/ToastHost')).ToastHost }
})

const FeatureRoutines = createLazyComponent(async () => {
  await firstScreenShown()
  return import('./FeatureRoutines')
})

/** What stands around each layout: the language, messages, and what features keep ready over all screens. */
export function ClientFrame({ children }: { children: ReactNode }) {
  return (
    <>
      <AbTestUserBinder />
      <LanguageProvider>
        <ToastHost />
        <FeatureRoutines />
        {children}
        <DrawnPage />
      </LanguageProvider>
    </>
  )
}

/** Is there once the texts are. */
function DrawnPage() {
  useEffect(() => tellPageDrawn(), [])
  return null
}
