import { settings } from '#/foundation/config/settings'
import { currentLocale } from '#/foundation/i18n/localeNavigation'

/** The API's documentation for the reader's language; empty where this deployment has none. */
export function apiDocsUrl(): string {
  const { chinese, others } = settings.apiDocs
  return currentLocale() === 'zh-CN' ? chinese : others
}

/** Opens it beside this page, without telling it where the reader comes from. */
export function openApiDocs(): void {
  window.open(apiDocsUrl(), '_blank', 'noreferrer')
}
