import { settings } from './settings'

const BUILD_LABEL = 'web'

declare global {
  interface Window {
    /** The build that error reports name. */
    releaseInfo?: { id: string }
    /** When this build was made, for the developer panels. */
    version?: string
  }
}

/** Puts the build's time stamp where panels and error reports look for it. */
export function publishReleaseInfo(): void {
  window.releaseInfo = { id: `${settings.buildTime} - ${BUILD_LABEL}` }
  window.version = settings.buildTime
}
