import { use, useEffect } from 'react'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { localizePath, redirectTo } from '#/foundation/i18n/localeNavigation'
import { Button } from '#/ui-kit/controls/Button'
import styles from './ErrorView.module.css'
import { ResetBoundaryContext } from './ResetBoundaryContext'

const ERROR_PATH = '/error'

/** Shown for addresses that lead nowhere, and in place of a view that failed. */
export function NotFoundPage() {
  const resetBoundary = use(ResetBoundaryContext)

  useEffect(() => {
    // A failed view sends the page here. The boundary that caught it must draw the next screen again.
    if (location.pathname === localizePath(ERROR_PATH)) resetBoundary?.()
  }, [resetBoundary])

  return (
    <main className={styles.box} style={{ minHeight: 'var(--innerHeight)' }}>
      <img src={brandResources.image.Pemby_Topic_Not_Found} alt="" className={styles.large} />
      <h1 className={styles.title}>{i18n.get('Common_NotFound_Title')}</h1>
      <p className={styles.desc}>{i18n.get('Common_NotFound_Text')}</p>
      <Button type="secondary" size="large" className={styles.button} onClick={() => redirectTo('/')}>
        {i18n.get('Common_NotFound_Link')}
      </Button>
    </main>
  )
}
