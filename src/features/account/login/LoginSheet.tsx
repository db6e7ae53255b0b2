/*
 * Shows the ways to sign in and lets the chosen one start once the terms are agreed to. A tap
 * passes through `withConsent`, which either goes on at once or opens the consent popup and goes
 * on from its callback. Google and Facebook are handled by their hooks, while e-mail opens a
 * screen of its own. From mounting to unmounting the sheet also keeps the record of the visit, and
 * it listens for a user who gets signed in by another way.
 */
import { useEffect, useState } from 'react'
import type { LoginReason } from '#/account/LoginReason'
import { refreshUserInfo } from '#/account/refreshUserInfo'
import { useFacebookSignIn } from '#/account/signIn/useFacebookSignIn'
import { useGoogleSignIn } from '#/account/signIn/useGoogleSignIn'
import { useLoginPopupStore } from '#/account/useLoginPopupStore'
import { loggingEvent } from '#/analytics/loggingEvent'
import { DeviceIdManager } from '#/analytics/visitor/DeviceIdManager'
import { useHideSharePanel } from '#/domain/share/useHideSharePanel'
import { i18n } from '#/foundation/i18n/i18n'
import { isFacebookInAppBrowser, platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import pembyPeeking from '#brand/Pemby_Peeking.svg'
import { GoogleButton } from '../GoogleButton'
import { leaveLogin, reportLoginVisit } from '../loginVisit'
import styles from './LoginSheet.module.css'
import { LoginTermsCheckbox } from './LoginTerms'
import { useLateArrival } from './useLateArrival'

interface LoginSheetProps {
  reason?: LoginReason
  isSwitchAccount: boolean
}

export function LoginSheet({ reason, isSwitchAccount }: LoginSheetProps) {
  // Starts out agreed, so the consent popup only comes up after the user has cleared the checkbox.
  const [hasAgreed, setHasAgreed] = useState(true)
  const google = useGoogleSignIn({ isSwitchAccount })
  const facebook = useFacebookSignIn({ isSwitchAccount })
  // Inside Facebook's in-app browser both provider buttons are left out, and e-mail is the one way
  // that remains.
  const isOfferedProviders = !isFacebookInAppBrowser()
  useLateArrival(reason)
  useHideSharePanel()

  // Runs once per opening. Effects run in the order of their hooks, so `useLateArrival` already
  // listens when the refresh below may bring in a user.
  useEffect(() => {
    // Resets the shared `loginVisit`, from which `leaveLogin` later takes the reason and whether
    // an end was reported.
    reportLoginVisit(reason)
    // Somebody who is switching accounts already has one, so it is not asked for again. A failed
    // refresh is ignored: the sheet stays open and the user can sign in by hand.
    if (!isSwitchAccount) refreshUserInfo().catch(() => {})
    // As the cleanup it runs on unmounting, however the sheet was closed. It reports a close
    // unless a sign-in was reported before.
    return leaveLogin
  }, [])

  /** Signing in waits for the consent. */
  function withConsent(signIn: () => void) {
    if (hasAgreed) {
      signIn()
      return
    }
    // If the user cancels there, the callback never runs and `signIn` is dropped.
    openStack(PopupId.TermsConsentPopup, {
      callback: () => {
        // Ticks the checkbox as well, so another try does not ask again.
        setHasAgreed(true)
        // The consent popup goes before signing in starts, since the e-mail way puts its own
        // screen on the stack.
        popStack(PopupId.TermsConsentPopup)
        signIn()
      },
    })
  }

  function continueWithGoogle() {
    // Logged after the consent: a tap that ends at the consent popup is not counted as a click on
    // this method.
    loggingEvent('login_button_click', { method: 'google' })
    google.handleGoogleLogin()
  }

  function continueWithFacebook() {
    loggingEvent('login_button_click', { method: 'facebook' })
    facebook.handleFacebookLogin()
  }

  function continueWithEmail() {
    loggingEvent('login_button_click', { method: 'email' })
    // The method is in the store before the next screen opens, so that screen can read it from its
    // first render.
    useLoginPopupStore.getState().onChangeSet({ method: 'email' })
    // The sheet is not closed here. `leaveLogin` and `useLateArrival` look for this popup's id to
    // tell that the user is still busy with signing in.
    openStack(PopupId.EmailAndPhoneLoginPopup, { isSwitchAccount })
  }

  return (
    <section className={styles.sheet}>
      <img className={styles.pemby} src={pembyPeeking} alt="" />
      <header className={styles.header}>
        <h2 className={styles.title}>
          {i18n.get('Login_Title')} <BrandLogo />
        </h2>
        <HeaderButton
          icon="base-close"
          aria-label={i18n.get('Common_Close_Action')}
          onClick={() => popStack(PopupId.LoginPopup)}
        />
      </header>
      {DeviceIdManager.deviceId && !isSwitchAccount && (
        <p className={styles.hint}>{i18n.get('SignUp_Top_Text')}</p>
      )}

      <div className={styles.ways}>
        {isOfferedProviders && google.isAvailable && (
          <GoogleButton isBusy={google.isSigningIn} onClick={() => withConsent(continueWithGoogle)} />
        )}
        {isOfferedProviders && platform.facebookLoginEnabled && (
          <Button
            type="outline"
            size="large"
            block
            icon="social-faceBook"
            loading={facebook.isSigningIn}
            onClick={() => withConsent(continueWithFacebook)}
          >
            {i18n.get('Login_ContinueWithFacebook_Aciton')}
          </Button>
        )}
        <Button size="large" block icon="login-email" onClick={() => withConsent(continueWithEmail)}>
          {i18n.get('Login_ContinueWithEmail_Aciton')}
        </Button>
      </div>

      <LoginTermsCheckbox isChecked={hasAgreed} onChange={setHasAgreed} />
    </section>
  )
}
