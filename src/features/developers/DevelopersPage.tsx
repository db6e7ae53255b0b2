/*
 * Frames the developer sections as a page of its own, with the home header above them. Visitors
 * who are not logged in also get a login button in that header.
 */
import { useIsLogin } from '#/account/useUserStore'
import { HomeHeader } from '#/domain/runs/entrance/HomeHeader'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import type { PopupId } from '#/foundation/popupIds'
import type { ScreenParams } from '#/navigation/ScreenParams'
import { Button } from '#/ui-kit/controls/Button'
import { DeveloperSections } from './DeveloperSections'
import styles from './DevelopersPage.module.css'
import { withAccount } from './withAccount'

/**
 * `target` is handed on untouched; 'api_price' makes the sections start at the prices. The login
 * button gives `withAccount` an empty callback, because nothing has to follow the login here.
 */
export function DevelopersPage({ target }: ScreenParams[PopupId.DevelopersPage]) {
  const isLogin = useIsLogin()
  return (
    <div className={styles.page}>
      <HomeHeader>
        {!isLogin && (
          <Button
            type="secondary"
            size="small"
            className={TrackClickClass.API_PAGE_LOGIN}
            onClick={() => withAccount(() => {})}
          >
            {i18n.get('Login_Login_Action')}
          </Button>
        )}
      </HomeHeader>
      <main className={styles.content}>
        <DeveloperSections target={target} />
      </main>
    </div>
  )
}
