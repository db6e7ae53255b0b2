import { brandConfig } from '#/foundation/config/brandConfig'
import { feConfig } from '#/foundation/config/feConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'

const WHATSAPP_START_MS = 2000

export const FEEDBACK_WHATSAPP_NUMBER = feConfig.whatsappInfo.feedbackNumber
export const CREATOR_CENTER_DOC_URL = feConfig.feedback.creatorCenter

export function openExternalLink(url: string): void {
  window.open(url, '_blank', 'noopener')
}

export function openWhatsAppChat(phoneNumber: string): void {
  const phone = encodeURIComponent(phoneNumber)
  if (!platform.isInApp) {
    openExternalLink(`https://wa.me/${phone}`)
    return
  }
  openExternalLink(`whatsapp://send?phone=${phone}`)
  // The app covers the page when it starts, so a page that still shows means that there is none.
  setTimeout(() => {
    if (document.visibilityState === 'visible') Toast.info(i18n.get('Common_Whatsapp_Not_Install_Toast'))
  }, WHATSAPP_START_MS)
}

/** The form in which users report content, filled in as far as we know. */
export function buildReportFormUrl(content: string, resourceUrl: string, userId: string): string {
  const { reportForm } = brandConfig
  const fields = [
    [reportForm.content, content],
    [reportForm.resourceUrl, resourceUrl],
    [reportForm.userId, userId],
  ]
  return reportForm.url + fields.map(([name, value]) => `&${name}=${encodeURIComponent(value)}`).join('')
}

const FEEDBACK_USER_FIELD = 'entry.1004'

/** The feedback form, with the user's id filled in. */
export function feedbackFormUrl(userId = ''): string {
  const query = new URLSearchParams({ usp: 'pp_url', [FEEDBACK_USER_FIELD]: userId })
  return `${brandConfig.feedbackQuestionnaireUrl}?${query}`
}
