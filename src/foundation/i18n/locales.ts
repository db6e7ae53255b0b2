/** The languages, each in its own address: the key is the first part of the path. */
export const LOCALE_BY_URL_KEY = {
  en: 'en-US',
  zh: 'zh-CN',
  'zh-tw': 'zh-TW',
  ru: 'ru-RU',
  ja: 'ja-JP',
  'pt-br': 'pt-BR',
  de: 'de-DE',
  tr: 'tr-TR',
  id: 'id-ID',
  'es-mx': 'es-MX',
  vi: 'vi-VN',
  th: 'th-TH',
  ms: 'ms-MY',
  'hi-in': 'hi-IN',
  ar: 'ar-SA',
  ko: 'ko-KR',
} as const

export type UrlKey = keyof typeof LOCALE_BY_URL_KEY
export type Locale = (typeof LOCALE_BY_URL_KEY)[UrlKey]

const URL_KEYS = Object.keys(LOCALE_BY_URL_KEY) as UrlKey[]
export const LOCALES: Locale[] = Object.values(LOCALE_BY_URL_KEY)

/** English is never written into an address. */
export const DEFAULT_URL_KEY: UrlKey = 'en'
export const DEFAULT_LOCALE: Locale = 'en-US'

export const isUrlKey = (text: string): text is UrlKey => Object.hasOwn(LOCALE_BY_URL_KEY, text)

export const urlKeyOfLocale = (locale: Locale): UrlKey =>
  URL_KEYS.find(key => LOCALE_BY_URL_KEY[key] === locale) ?? DEFAULT_URL_KEY

export const isRtlLocale = (locale: Locale): boolean => locale === 'ar-SA'

/** The language that suits a visitor best, from the browser's languages in order of preference. */
export function matchBrowserLanguage(tags: readonly string[]): UrlKey | undefined {
  for (const tag of tags) {
    const exact = LOCALES.find(locale => locale.toLowerCase() === tag.toLowerCase())
    if (exact) return urlKeyOfLocale(exact)
    const [language, ...rest] = tag.toLowerCase().split('-')
    if (language === 'zh')
      return rest.some(part => ['hant', 'tw', 'hk', 'mo'].includes(part)) ? 'zh-tw' : 'zh'
    const sameLanguage = LOCALES.find(locale => locale.split('-')[0] === language)
    if (sameLanguage) return urlKeyOfLocale(sameLanguage)
  }
  return undefined
}
