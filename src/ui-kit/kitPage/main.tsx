import '#/ui-kit/theme/theme.css'
import { createRoot } from 'react-dom/client'
import { i18n } from '#/foundation/i18n/i18n'
import { languageState } from '#/foundation/i18n/languageState'
import { loadPack } from '#/foundation/i18n/loadPack'
import { isRtlLocale, LOCALES, type Locale } from '#/foundation/i18n/locales'
import { installMediaControlChannel } from '#/foundation/pageServices/installMediaControlChannel'
import { pageHistory } from '#/foundation/platform/pageHistory'
import { popupStackRef } from '#/foundation/popupStackRef'
import { paywall } from '#/ui-kit/paywall'
import { KitPage } from './KitPage'

// No layout runs here, so buttons that lead elsewhere lead nowhere.
const stay = () => {}
popupStackRef.fill({ getStack: () => [], close: stay, closeAll: stay, holdBack: () => stay })
pageHistory.fill({ push: stay, replace: stay, replaceQuery: stay, loadPage: stay })
paywall.fill({ open: stay })

/** The page's language stands in its address, as `?lang=ar-SA`: a reload or a link shows the same again. */
async function show() {
  const wanted = new URLSearchParams(location.search).get('lang')
  const locale: Locale = LOCALES.find(each => each === wanted) ?? 'en-US'
  i18n.init(locale, await loadPack(locale))
  languageState.changeLanguage(locale)
  document.documentElement.lang = locale
  document.documentElement.dir = isRtlLocale(locale) ? 'rtl' : 'ltr'
  installMediaControlChannel()
  const root = document.getElementById('root')
  if (root) createRoot(root).render(<KitPage locale={locale} />)
}

show()
