/*
 * Finds a picture's address by key and language, stepping down from the wanted language to the
 * fallback language, then to the first non-empty address of any language, then to empty text.
 */
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from './i18n'
import { DEFAULT_LOCALE, type Locale } from './locales'

type ImagesByKey = Record<string, Partial<Record<Locale, string>>>

/** The address of a brand picture that may differ by language; the best there is, or empty text. */
export function getI18nImage(
  key: string,
  locale: Locale = i18n.getInitOptions().currentLocale || DEFAULT_LOCALE,
  fallbackLocale: Locale = DEFAULT_LOCALE,
): string {
  const images = (brandResources.i18nImage as ImagesByKey)[key]
  const warning = `[Vavuze] I18n image "${key}" not found`
  if (!images) {
    console.warn(warning)
    return ''
  }
  // An empty address counts as missing, here and below, so the search goes on to the next step.
  if (images[locale]) return images[locale]
  if (images[fallbackLocale]) {
    console.warn(`${warning} fallback to ${fallbackLocale}`)
    return images[fallbackLocale]
  }
  const first = Object.values(images).find(Boolean)
  if (first) console.warn(`${warning} using first available language`)
  else console.error(`${warning} has no valid URLs`)
  return first ?? ''
}
