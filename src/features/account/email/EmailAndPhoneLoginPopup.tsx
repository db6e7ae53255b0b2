import { useEffect } from 'react'
import { useLoginPopupStore } from '#/account/useLoginPopupStore'
import { PopupId } from '#/foundation/popupIds'
import { holdBack, isPopupOpen, usePopupStackStore } from '#/navigation/popupStack'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { EmailLoginForm } from './EmailLoginForm'
import styles from './emailFlow.module.css'
import { ResetPasswordForm } from './ResetPasswordForm'
import { VerifyCodeForm } from './VerifyCodeForm'

/** Signing in, signing up and a new password, all with an e-mail address and on one page. */
export function EmailAndPhoneLoginPopup({ isSwitchAccount = false }: { isSwitchAccount?: boolean }) {
  const step = useLoginPopupStore(state => state.currentAction)
  const closePage = usePopupBack(PopupId.EmailAndPhoneLoginPopup, '/user')

  useEffect(() => forgetFlow, [])
  // The phone's own Back does what the arrow does, until the page closes.
  const isLaterStep =
    usePopupStackStore(() => isPopupOpen(PopupId.EmailAndPhoneLoginPopup)) && step !== 'login'
  useEffect(() => {
    if (isLaterStep) return holdBack(returnToLogin)
  }, [isLaterStep])

  return (
    <main className={styles.page}>
      <Header onBack={step === 'login' ? closePage : returnToLogin} />
      {step === 'login' && <EmailLoginForm isSwitchAccount={isSwitchAccount} />}
      {step === 'verify' && <VerifyCodeForm />}
      {step === 'reset' && <ResetPasswordForm />}
    </main>
  )
}

function returnToLogin(): void {
  useLoginPopupStore.getState().onChangeSet({ currentAction: 'login' })
}

/** Drops what was typed. The action that asked for the login waits on as long as the sheet offers other ways in. */
function forgetFlow(): void {
  const { onSuccess, resetData, onChangeSet } = useLoginPopupStore.getState()
  resetData()
  if (isPopupOpen(PopupId.LoginPopup)) onChangeSet({ onSuccess })
}
