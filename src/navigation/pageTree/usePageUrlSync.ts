import { useEffect, useEffectEvent } from 'react'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { historySync } from '../history/historySync'
import { pageSwitchEmitter } from './pageSwitchEmitter'

/** Puts a tab page's own path into the address bar each time the page is opened. An empty path changes nothing. */
export function usePageUrlSync(name: string, getPath: () => string): void {
  const showPath = useEffectEvent(() => {
    const path = getPath()
    if (path) historySync.replacePageUrl(localizePath(path))
  })
  useEffect(() => pageSwitchEmitter.on(name, () => showPath()), [name])
}
