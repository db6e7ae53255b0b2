/*
 * Shows the login card, whose content follows `currentAction` in the login popup store: the ways
 * to sign in, the code form or the password form. The forms aren't given any callbacks here; the
 * step changes through the store, and the back button sets it to 'login'. While mounted, the
 * dialog also listens for user changes, so that a sign-in made elsewhere closes it. Unmounting
 * ends the visit, resets the store and stops listening.
 */
import { useEffect, useState } from 'react'
import type { LoginReason } from '#/account/LoginReason'
import { onUserChange } from '#/account/onUserChange'
import { useRegionStore } from '#/account/probeChinaNetwork'
import { closeSignInScreens } from '#/account/signIn/completeSignIn'
import { useGoogleSignIn } from '#/account/signIn/useGoogleSignIn'
import { useLoginPopupStore } from '#/account/useLoginPopupStore'
import { loggingEvent } from '#/analytics/loggingEvent'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { popStack } from '#/navigation/popupStack'
import { SegmentSwitch } from '#/ui-kit/controls/SegmentSwitch'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import { EmailSignIn } from '../email/EmailLoginForm'
import { ResetPasswordForm } from '../email/ResetPasswordForm'
import { VerifyCodeForm } from '../email/VerifyCodeForm'
import { GoogleButton } from '../GoogleButton'
import { PolicyLink } from '../login/LoginTerms'
import { leaveLogin, reportLoginVisit } from '../loginVisit'
import styles from './LoginDialog.module.css'
import { PhoneSignIn } from './PhoneSignIn'

const LOGO_PX = 27
const ELSEWHERE_MS = 1000

const backToLogin = () => useLoginPopupStore.getState().onChangeSet({ currentAction: 'login' })

/** What was asked for here is not carried out then: whoever signed in there may not know of it. */
function closeOnceSignedInElsewhere(): () => void {
  // Used as an effect: it starts listening, and the function it returns is the cleanup. Each user
  // change drops the pending timer, so only the latest one counts. With users reported at 0 and
  // 400 ms, closing comes at 1400 ms; signing out in between cancels it.
  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = onUserChange(userId => {
    clearTimeout(timer)
    // A sign-in of this dialog closes it at once.
    if (userId) timer = setTimeout(closeSignInScreens, ELSEWHERE_MS)
  })
  // A sign-in made in the dialog unmounts it, which lands here and drops the timer before it
  // fires. Without that, the timer could close sign-in screens opened a moment later.
  return () => {
    clearTimeout(timer)
    stop()
  }
}

/** All ways in, and on the same card the code for a new account and a new password. */
export function LoginDialog({ reason }: { reason?: LoginReason }) {
  const step = useLoginPopupStore(state => state.currentAction)

  // Runs once per opening, so the visit is reported with the reason of the first render. The
  // cleanup runs however the dialog goes away: by the cross, after a sign-in or through the timer.
  // The reset is needed because the step lives in a store that outlasts the dialog.
  useEffect(() => {
    reportLoginVisit(reason)
    return () => {
      leaveLogin()
      useLoginPopupStore.getState().resetData()
    }
  }, [])
  useEffect(closeOnceSignedInElsewhere, [])

  return (
    <section className={styles.card}>
      <Gift />
      {step !== 'login' && (
        <SquareIconButton
          icon="base-arrowLeft"
          size={36}
          borderRadius={12}
          className={styles.back}
          aria-label={i18n.get('Common_Back_Action')}
          onClick={backToLogin}
        />
      )}
      <SquareIconButton
        icon="base-close"
        size={36}
        borderRadius={12}
        className={`${styles.close} ${TrackClickClass.LOGIN_ENTER_CLOSE}`}
        aria-label={i18n.get('Common_Close_Action')}
        onClick={() => void popStack(PopupId.LoginPopup)}
      />
      {step === 'login' && <WaysIn />}
      {step === 'verify' && <VerifyCodeForm />}
      {step === 'reset' && <ResetPasswordForm />}
    </section>
  )
}

/** What signing up brings. Whoever was invited gets something else. */
function Gift() {
  // Read once, when the card appears. That the key exists is enough; its content isn't looked at.
  const [isInvited] = useState(() => localStorage.getItem(STORAGE_KEYS.INVITE_CODE_MAP) !== null)
  // Without credits in the settings there is nothing to promise, so a 0 hides the line as well.
  if (!settings.signUpCredits || isInvited) return null
  return (
    <p className={styles.gift} data-above>
      <span>{i18n.get('Login_Alert')}</span>
      <SvgIcon icon="base-coin" size={22} />
      <bdi>{settings.signUpCredits}</bdi>
      {i18n.get('CreditsPlan_FreeCredits_Title')}
    </p>
  )
}

/**
 * Mounted only in the 'login' step, so coming back from the code or password form starts with a
 * fresh choice of way.
 */
function WaysIn() {
  const google = useGoogleSignIn({})
  const isInChina = useRegionStore(state => state.isInChina)
  // Only the first render looks at the region. If `isInChina` turns true later, the tabs appear
  // but `way` stays 'email', and nobody loses a half-filled form. If it turns false while 'phone'
  // is chosen, the check further down shows the email form all the same.
  const [way, setWay] = useState<'phone' | 'email'>(isInChina ? 'phone' : 'email')

  function continueWithGoogle() {
    // Logged before the sign-in starts, so attempts that are broken off count too.
    loggingEvent('login_button_click', { method: 'google' })
    google.handleGoogleLogin()
  }

  return (
    <>
      <h1 className={styles.title}>
        {i18n.get('Login_Title')} <BrandLogo height={LOGO_PX} />
      </h1>
      {google.isAvailable && (
        <div className={styles.google}>
          <GoogleButton isBusy={google.isSigningIn} onClick={continueWithGoogle} />
        </div>
      )}
      {isInChina && (
        <SegmentSwitch
          items={[
            { key: 'phone', label: i18n.get('Login_Phone_Tab') },
            { key: 'email', label: i18n.get('Login_Email_Tab') },
          ]}
          activeKey={way}
          onChange={setWay}
          className={styles.ways}
        />
      )}
      {/* Where one is turns out a moment after the start. */}
      {isInChina && way === 'phone' ? <PhoneSignIn /> : <EmailSignIn isPatient />}
      <p className={styles.terms}>
        {i18n.get('SupportPolicy_AgreeText_Text')}
        <br />
        <PolicyLink policy="terms" /> {i18n.get('SupportPolicy_And_Text')} <PolicyLink policy="privacy" />
      </p>
    </>
  )
}
