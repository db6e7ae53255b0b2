import { create } from 'zustand'
import { LogCategory, logger } from '#/foundation/log/logger'

type InstallPromptEvent = Event & {
  prompt: () => Promise<void>
  userChoice: Promise<{ outcome: 'accepted' | 'dismissed' }>
}

declare global {
  interface Window {
    /** The browser's offer to install the page, kept for our own button. */
    deferredPrompt?: InstallPromptEvent | null
  }
  interface WindowEventMap {
    beforeinstallprompt: InstallPromptEvent
  }
}

/** False while the browser offers to install the page. */
export const useInstallStore = create<{ hasInstallPwa: boolean }>(() => ({ hasInstallPwa: true }))

/** Makes the page installable and keeps the browser's offer for later. */
export function registerPwa(): void {
  navigator.serviceWorker
    ?.register('/service-worker.js')
    .catch(error => logger.error(LogCategory.BASIC, 'service worker not registered', error))

  window.addEventListener('beforeinstallprompt', event => {
    event.preventDefault()
    window.deferredPrompt = event
    useInstallStore.setState({ hasInstallPwa: false })
  })
  window.addEventListener('appinstalled', () => {
    window.deferredPrompt = null
    useInstallStore.setState({ hasInstallPwa: true })
  })
}
