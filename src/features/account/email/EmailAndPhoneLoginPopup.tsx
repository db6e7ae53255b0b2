import { useEffect } from 'react'
import { useLoginPopupStore } from '#/account/useLoginPopupStore'
import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen } from '#/mobile/navigation/isPopupOpen'
import { usePopupBack } from '#/mobile/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { EmailLoginForm } from './EmailLoginForm'
import styles from './emailFlow.module.css'
import { ResetPasswordForm } from './ResetPasswordForm'
import { VerifyCodeForm } from './VerifyCodeForm'

/** Signing in, signing up and a new password, all with an e-mail address and on one page. */
export function EmailAndPhoneLoginPopup({ isSwitchAccount = false }: { isSwitchAccount?: boolean }) {
  const step = useLoginPopupStore(state => state.currentAction)
  const onChangeSet = useLoginPopupStore(state => state.onChangeSet)
  const closePage = usePopupBack(PopupId.EmailAndPhoneLoginPopup, '/user')

  useEffect(() => forgetFlow, [])

  return (
    <main className={styles.page}>
      <Header onBack={step === 'login' ? closePage : () => onChangeSet({ currentAction: 'login' })} />
      {step === 'login' && <EmailLoginForm isSwitchAccount={isSwitchAccount} />}
      {step === 'verify' && <VerifyCodeForm />}
      {step === 'reset' && <ResetPasswordForm />}
    </main>
  )
}

/** Drops what was typed. The action that asked for the login waits on as long as the sheet offers other ways in. */
function forgetFlow(): void {
  const { onSuccess, resetData, onChangeSet } = useLoginPopupStore.getState()
  resetData()
  if (isPopupOpen(PopupId.LoginPopup)) onChangeSet({ onSuccess })
}
