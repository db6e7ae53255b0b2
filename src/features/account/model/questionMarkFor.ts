import type { Locale } from '#/foundation/i18n/locales'

const FULL_WIDTH: Locale[] = ['zh-CN', 'zh-TW', 'ja-JP']

/** For texts that only become a question where they are shown. */
export function questionMarkFor(locale: Locale): string {
  if (locale === 'ar-SA') return '؟'
  return FULL_WIDTH.includes(locale) ? '？' : '?'
}
