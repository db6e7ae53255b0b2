/*
 * Registers a new account with the address and password that the login form left in the store, and
 * the code sent to that address. A code goes out on opening and again on request. Submitting first
 * registers and then loads the signed-in user; these are separate steps, so that a failure of the
 * second doesn't repeat the first. A refused code empties the cells, while a thrown error leaves
 * them as they are.
 */
import { type FormEvent, useEffect, useState } from 'react'
import { completeSignIn } from '#/account/signIn/completeSignIn'
import { useLoginPopupStore } from '#/account/useLoginPopupStore'
import { DeviceIdManager } from '#/analytics/visitor/DeviceIdManager'
import { accountApi } from '#/foundation/api/accountApi'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { Button } from '#/ui-kit/controls/Button'
import { OtpInput } from '#/ui-kit/controls/OtpInput'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { CODE_LENGTH } from '../model/credentials'
import styles from './emailFlow.module.css'
import { SecondsLeft } from './fields'
import { reportEmailSignIn } from './reportEmailSignIn'
import { useCodeSender } from './useCodeSender'

/** Signing up: the code from the e-mail opens the account; pasting it is enough. */
export function VerifyCodeForm() {
  // Without both the address and the password, submit does nothing.
  const email = useLoginPopupStore(state => state.inputEmail ?? '')
  const password = useLoginPopupStore(state => state.inputPassword ?? '')
  const [code, setCode] = useState('')
  const [errorMessage, setErrorMessage] = useState('')
  // The key of OtpInput: a new number makes React build the cells afresh.
  const [attempt, setAttempt] = useState(1)
  const [isBusy, setIsBusy] = useState(false)
  // Remembers that registering succeeded, for the case where completing the sign-in fails
  // afterwards.
  const [isRegistered, setIsRegistered] = useState(false)
  const { sendCode, isSending, secondsLeft } = useCodeSender('register')
  const isComplete = code.length === CODE_LENGTH

  useEffect(() => {
    if (email) sendCode(email)
  }, [])

  /** The next code finds the cells empty and ready for it: in full ones each digit would go out as a code of its own. */
  function emptyCells() {
    // Clearing the value alone would keep the same OtpInput. With attempt going from 1 to 2 it is
    // mounted anew, and autoFocus applies again.
    setCode('')
    setAttempt(number => number + 1)
  }

  function sendAgain() {
    emptyCells()
    setErrorMessage('')
    void sendCode(email)
  }

  // Tells whether the account was opened. A refusal is dealt with here and gives false; a lost
  // connection throws and is left to submit.
  async function register(): Promise<boolean> {
    const reply = await accountApi.postRegister({ email, password, code })
    if (reply.code === 0) return true
    logger.error(LogCategory.BUSINESS_ERROR, 'sign-up refused', { code: reply.code })
    const message = errorText(reply)
    Toast.error(message)
    // Stays below the cells until the next digit is typed or another code is asked for.
    setErrorMessage(message)
    emptyCells()
    return false
  }

  async function signUp() {
    // An account that was opened already only has to be loaded.
    if (!isRegistered) {
      if (!(await register())) return
      // Set before the sign-in is completed: if that throws, the code is still in the cells, and
      // the next press goes straight to completeSignIn and sends no second registration.
      setIsRegistered(true)
      setErrorMessage('')
      Toast.success(i18n.get('Common_Sign_Up_Succeeded_Toast'))
    }
    await completeSignIn(
      i18n.get(DeviceIdManager.deviceId ? 'SignUp_Bind_Success_Toast' : 'Login_LoginSucceed_Toast'),
    )
    reportEmailSignIn('register')
  }

  // Called by the form and also by OtpInput once the code is complete, hence the optional event.
  async function submit(event?: Pick<FormEvent, 'preventDefault'>) {
    event?.preventDefault()
    // The busy check keeps the button or the Enter key from sending a code that OtpInput has
    // already sent off.
    if (!isComplete || !email || !password || isBusy) return
    setIsBusy(true)
    // Catching here lets the busy state end after a failure too. The error isn't about the code,
    // so it goes to a toast and the message below the cells is cleared.
    await signUp().catch(error => {
      setErrorMessage('')
      Toast.error(errorText(error))
    })
    setIsBusy(false)
  }

  return (
    <form className={styles.form} onSubmit={submit}>
      <h1 className={styles.title}>{i18n.get('Login_Verify_Page_Title')}</h1>
      <p className={styles.text}>
        {i18n.get('Login_Verify_Page_Desc')} <bdi className={styles.address}>{email}</bdi>{' '}
        {i18n.get('Login_Verify_Page_Desc2')}
      </p>
      <div className={styles.code}>
        <OtpInput
          key={attempt}
          length={CODE_LENGTH}
          value={code}
          onChange={digits => {
            setCode(digits)
            setErrorMessage('')
          }}
          onComplete={submit}
          autoFocus
          className={errorMessage && styles.wrongCell}
          aria-label={i18n.get('Login_ActivationCode_Placeholder')}
        />
        <p className={styles.codeError} role="alert">
          {errorMessage}
        </p>
      </div>
      <Button size="large" block disabled={!isComplete} loading={isBusy} submits>
        {i18n.get('Login_Verify_Code')}
      </Button>
      <button
        type="button"
        className={styles.resend}
        disabled={secondsLeft > 0 || isSending}
        onClick={sendAgain}
      >
        <SvgIcon icon="base-reGenerate" size={16} />
        {i18n.get('Login_SendCode_Action')}
        {secondsLeft > 0 && <SecondsLeft seconds={secondsLeft} />}
      </button>
    </form>
  )
}
