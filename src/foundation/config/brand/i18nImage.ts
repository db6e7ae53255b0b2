import { LOCALES, type Locale } from '#/foundation/i18n/locales'
import topUrl from '#brand/Daily_Check_Top.svg?url&no-inline'
import retentionUrl from '#brand/PaidRetention_Top.svg?url&no-inline'

// These pictures hold no words, so every language shares them.
const forAllLocales = (url: string) =>
  Object.fromEntries(LOCALES.map(locale => [locale, url])) as Record<Locale, string>

export const Daily_Check_Top = /* @__PURE__ */ forAllLocales(topUrl)
export const PaidRetention_Top = /* @__PURE__ */ forAllLocales(retentionUrl)
