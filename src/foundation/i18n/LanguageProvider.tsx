import { Fragment, type ReactNode, startTransition, useEffect, useState } from 'react'
import { showFailurePage } from '#/foundation/pageServices/showFailurePage'
import { applyLocale } from './applyLocale'
import { languageState } from './languageState'
import { currentLocale } from './localeNavigation'
import type { Locale } from './locales'

/** Shows the application once its texts are there, and builds it anew in another language. */
export function LanguageProvider({ children }: { children: ReactNode }) {
  const [locale, setLocale] = useState<Locale>()

  useEffect(() => {
    let latest = 0
    const applyCurrent = async () => {
      const turn = ++latest
      const applied = await applyLocale(currentLocale(), () => turn === latest)
      // The whole page is drawn now: in small steps, which let pictures and replies through.
      if (turn === latest) startTransition(() => setLocale(applied))
    }
    const apply = () => void applyCurrent().catch(showFailurePage)
    apply()
    const stopListening = languageState.onSettingChange(apply)
    return () => {
      latest++
      stopListening()
    }
  }, [])

  return locale && <Fragment key={locale}>{children}</Fragment>
}
