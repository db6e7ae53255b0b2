/*
 * Signs in with an e-mail address and password and acts on the reply: it shows a refusal, moves on
 * to verifying a new address, reports a failed binding or completes the sign-in. EmailSignIn holds
 * the fields and the request, while EmailLoginForm puts a title above it and the Google button
 * below. What is typed lives in the fields and reaches the popup store only through goTo.
 * CredentialForm calls signIn and handles whatever it throws.
 */
import type { ReactNode } from 'react'
import { completeSignIn } from '#/account/signIn/completeSignIn'
import { showBindFailure } from '#/account/signIn/signInWithCredential'
import { useGoogleSignIn } from '#/account/signIn/useGoogleSignIn'
import { useLoginPopupStore } from '#/account/useLoginPopupStore'
import { loggingEvent } from '#/analytics/loggingEvent'
import { DeviceIdManager } from '#/analytics/visitor/DeviceIdManager'
import { accountApi, LoginOperate, LoginResponseCode } from '#/foundation/api/accountApi'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { isFacebookInAppBrowser } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import { GoogleButton } from '../GoogleButton'
import { validateEmail, validatePassword } from '../model/credentials'
import { CredentialForm } from './CredentialForm'
import styles from './emailFlow.module.css'
import { EmailField, PasswordField } from './fields'
import { reportEmailSignIn } from './reportEmailSignIn'
import { useVerifiedField } from './useVerifiedField'

interface EmailSignInProps {
  /**
   * Sends the login as a switch of account and changes the button's text.
   */
  isSwitchAccount?: boolean
  /** Fields speak up once the button was pressed, not when they are left. */
  isPatient?: boolean
  /** Before and after what is to be filled in. */
  before?: ReactNode
  after?: ReactNode
}

/** One form for old and new users: the server knows which addresses have an account. */
export function EmailSignIn({ isSwitchAccount = false, isPatient, before, after }: EmailSignInProps) {
  // Values left in the store by goTo fill the fields again when the user comes back from a later
  // step.
  const inputEmail = useLoginPopupStore(state => state.inputEmail)
  const inputPassword = useLoginPopupStore(state => state.inputPassword)
  const onChangeSet = useLoginPopupStore(state => state.onChangeSet)
  const email = useVerifiedField(validateEmail, inputEmail, isPatient)
  const password = useVerifiedField(validatePassword, inputPassword, isPatient)
  // True only for a switch by a visitor with a device id. It decides what an unknown address leads
  // to and which message reports success.
  const isGuestSwitching = isSwitchAccount && !!DeviceIdManager.deviceId

  function goTo(currentAction: 'verify' | 'reset') {
    // The step and the typed values go in together: the change of step takes this form off the
    // page, and its fields with it.
    onChangeSet({ currentAction, inputEmail: email.value, inputPassword: password.value })
  }

  async function signIn() {
    const reply = await accountApi.postLogin(
      {
        email: email.value,
        password: password.value,
        ...(isSwitchAccount && { operate: LoginOperate.SwitchAccount }),
      },
      'email',
    )
    // Two codes are checked in turn: reply.code tells whether the request was accepted, and
    // reply.data.code how the login went. A refusal is shown at the password field and returns
    // normally, so the form can be sent again.
    if (reply.code !== 0) {
      logger.error(LogCategory.BUSINESS_ERROR, 'e-mail sign-in refused', { code: reply.code })
      password.refuse(errorText(reply))
      return
    }
    if (reply.data.code === LoginResponseCode.NotRegister) {
      // A guest can only switch to an account that exists.
      if (isGuestSwitching) Toast.error(i18n.get('SignUp_Old_Account_Failed_Toast'))
      else goTo('verify')
      return
    }
    if (reply.data.code === LoginResponseCode.BindFailed) {
      showBindFailure()
      return
    }
    // Awaited before the report, so that a sign-in is only reported once it is complete. If this
    // throws, the report is skipped and CredentialForm shows the error.
    await completeSignIn(
      i18n.get(isGuestSwitching ? 'SignUp_Old_Account_Success_Toast' : 'Login_LoginSucceed_Toast'),
    )
    reportEmailSignIn('login')
  }

  return (
    <CredentialForm
      fields={[email, password]}
      text={isSwitchAccount ? 'Login_Login_Action' : 'Login_LoginSignUp_Action'}
      send={signIn}
      after={after}
    >
      {before}
      <EmailField field={email} />
      <PasswordField
        field={password}
        placeholder={i18n.get('Login_Password_Placeholder')}
        autoComplete="current-password"
      />
      <button type="button" className={styles.forgot} onClick={() => goTo('reset')}>
        {i18n.get('Login_ForgotPassword_Question')}
      </button>
    </CredentialForm>
  )
}

/** The page for it: on the phone the ways to sign in stand on a sheet before. */
export function EmailLoginForm({ isSwitchAccount }: { isSwitchAccount: boolean }) {
  const google = useGoogleSignIn({ isSwitchAccount })
  return (
    <EmailSignIn
      isSwitchAccount={isSwitchAccount}
      before={
        <>
          <h1 className={styles.title}>
            {i18n.get('Login_Title')} <BrandLogo height={28} />
          </h1>
          {!isSwitchAccount && <p className={styles.newcomer}>{i18n.get('Login_Newcomer_Text')}</p>}
        </>
      }
      after={
        google.isAvailable &&
        !isFacebookInAppBrowser() && (
          <GoogleButton
            isBusy={google.isSigningIn}
            onClick={() => {
              // Logged before the sign-in starts, so the click counts however that ends.
              loggingEvent('login_button_click', { method: 'google' })
              google.handleGoogleLogin()
            }}
          />
        )
      }
    />
  )
}
