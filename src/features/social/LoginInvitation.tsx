import { openLoginWithReason } from '#/account/requireLogin'
import { i18n } from '#/foundation/i18n/i18n'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import type { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import styles from './LoginInvitation.module.css'

/** Stands where somebody's own things would be. Only an address leads there without an account. */
export function LoginInvitation({ type }: { type: ErrorViewType }) {
  return (
    <ErrorView
      type={type}
      imageSize="large"
      emptyClassName={styles.invitation}
      propButtonText={i18n.get('Login_Login_Action')}
      propAction={() => openLoginWithReason('profile_click')}
    />
  )
}
