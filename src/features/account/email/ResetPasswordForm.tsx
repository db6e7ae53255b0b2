/*
 * Sets a new password with a code sent by e-mail and then signs in. On opening, it takes the
 * address from the login form and asks for a code at once if that address is valid. The same
 * askForCode serves the control beside the address, and CredentialForm calls reset once all three
 * fields are valid.
 */
import { useEffect } from 'react'
import { closeSignInScreens, completeSignIn } from '#/account/signIn/completeSignIn'
import { useLoginPopupStore } from '#/account/useLoginPopupStore'
import { accountApi } from '#/foundation/api/accountApi'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { validateCode, validateEmail, validatePassword } from '../model/credentials'
import { CredentialForm } from './CredentialForm'
import styles from './emailFlow.module.css'
import { CodeField, EmailField, PasswordField, SendCodeCountdown } from './fields'
import { reportEmailSignIn } from './reportEmailSignIn'
import { useCodeSender } from './useCodeSender'
import { useVerifiedField } from './useVerifiedField'

/** A new password with a code from the e-mail; it signs in as well. */
export function ResetPasswordForm() {
  const inputEmail = useLoginPopupStore(state => state.inputEmail)
  const email = useVerifiedField(validateEmail, inputEmail)
  const code = useVerifiedField(validateCode)
  const password = useVerifiedField(validatePassword)
  const { sendCode, isSending, secondsLeft, allowNow } = useCodeSender('reset')

  // Runs once, when the form opens. Without a valid address no code goes out, so allowNow is
  // called first and the user can ask for one after correcting it.
  useEffect(() => {
    if (!email.isValid) allowNow()
    askForCode()
  }, [])

  function askForCode() {
    // The field is judged even when nothing is sent, so pressing the control with a bad address
    // isn't passed over in silence.
    email.judge()
    if (email.isValid) sendCode(email.value)
  }

  async function reset() {
    const reply = await accountApi.resetAccountRequest({
      type: 'email',
      email: email.value,
      code: code.value,
      password: password.value,
    })
    // A refusal ends here with the form still open, and the fields aren't cleared for the next
    // try.
    if (reply.code !== 0) {
      Toast.error(errorText(reply))
      return
    }
    Toast.success(i18n.get('Common_Reset_Password_Toast'))
    // The password is set and the code used up: there is nothing left to do here, even if the user can't be loaded.
    const user = await completeSignIn().catch(() => undefined)
    // Without a user, whether none came back or loading failed, the screens are only closed and no
    // login is reported.
    if (user) reportEmailSignIn('login')
    else closeSignInScreens()
  }

  return (
    <CredentialForm fields={[email, code, password]} text="Login_Password_login_Aciton" send={reset}>
      <h1 className={styles.title}>{i18n.get('Login_ForgotPassword_Action')}</h1>
      <EmailField
        field={email}
        suffix={<SendCodeCountdown secondsLeft={secondsLeft} isSending={isSending} onSend={askForCode} />}
      />
      <CodeField field={code} prefix={<SvgIcon className={styles.sign} icon="base-key" size={20} />} />
      <PasswordField
        field={password}
        placeholder={i18n.get('Login_New_password_Placeholder')}
        autoComplete="new-password"
      />
    </CredentialForm>
  )
}
