declare global {
  interface Window {
    /** Set by testers: runs send their parameters in the old form. */
    disableNodeParam?: boolean
  }
}

export const GENERATE_TIMEOUT_MS = 600_000
export const OPTIMIZE_TIMEOUT_MS = 300_000

/** Versions of form apps that the client can run, and the one it builds. */
export const FORM_VERSIONS = { ALLOW_VERSIONS: [1, 2], LATEST_VERSION: 2 }

export const isNodeParamEnabled = (): boolean => !window.disableNodeParam
