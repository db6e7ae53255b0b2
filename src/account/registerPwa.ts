import { LogCategory, logger } from '#/foundation/log/logger'
import { useGlobalStore } from './useGlobalStore'

type InstallPromptEvent = Event & { prompt: () => Promise<void> }

declare global {
  interface Window {
    /** The browser's offer to install the page, kept for our own button. */
    deferredPrompt?: InstallPromptEvent | null
  }
  interface WindowEventMap {
    beforeinstallprompt: InstallPromptEvent
  }
}

/** Makes the page installable and keeps the browser's offer for later. */
export function registerPwa(): void {
  navigator.serviceWorker
    ?.register('/service-worker.js')
    .catch(error => logger.error(LogCategory.BASIC, 'service worker not registered', error))

  window.addEventListener('beforeinstallprompt', event => {
    event.preventDefault()
    window.deferredPrompt = event
    useGlobalStore.setState({ hasInstallPwa: false })
  })
  window.addEventListener('appinstalled', () => {
    window.deferredPrompt = null
    useGlobalStore.setState({ hasInstallPwa: true })
  })
}
