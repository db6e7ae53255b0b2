import { brandConfig } from '#/foundation/config/brandConfig'

const FEEDBACK_USER_FIELD = 'entry.1004'

declare global {
  interface Window {
    /** The title that the page came with. */
    defaultTitle?: string
  }
}

export function restoreDefaultTitle(): void {
  if (window.defaultTitle) document.title = window.defaultTitle
}

export function isBuildOrRemixPage(): boolean {
  return /build|remix/.test(window.location.pathname)
}

/** The feedback form, with the user's id filled in. */
export function feedbackFormUrl(userId = ''): string {
  const query = new URLSearchParams({ usp: 'pp_url', [FEEDBACK_USER_FIELD]: userId })
  return `${brandConfig.feedbackQuestionnaireUrl}?${query}`
}
