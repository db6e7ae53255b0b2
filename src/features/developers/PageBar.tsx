/*
 * Renders a bar with the link home and, beside it, either the credits entrance or a login button.
 * useIsLogin decides between the two, so the bar swaps them by itself when the login state
 * changes.
 */
import { useIsLogin } from '#/account/useUserStore'
import { CreditEntrance } from '#/domain/plans/CreditEntrance'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { TrackClickClass } from '#/foundation/markers'
import { Button } from '#/ui-kit/controls/Button'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import styles from './PageBar.module.css'
import { withAccount } from './withAccount'

/**
 * The callback is empty because the bar has nothing of its own to go on with afterwards: what it
 * shows follows from useIsLogin.
 */
const signIn = () => withAccount(() => {})

/** The way home, and to the credits or an account. */
export function PageBar() {
  const isLogin = useIsLogin()
  return (
    <header className={styles.bar}>
      <a href={localizePath('/')} aria-label={brandConfig.productName} className={styles.home}>
        <BrandLogo height={26} />
      </a>
      {isLogin ? (
        <CreditEntrance />
      ) : (
        <Button type="secondary" size="small" className={TrackClickClass.API_PAGE_LOGIN} onClick={signIn}>
          {i18n.get('Login_Login_Action')}
        </Button>
      )}
    </header>
  )
}
