/*
 * Lays out the inputs for signing in with an address, a code or a password, and the controls that
 * show when the next code may be asked for. Each input spreads `fieldProps` of a `VerifiedField`,
 * which brings the value, the handlers for typing and leaving, and the check with its message. The
 * inputs so keep no value of their own: typing goes to the hook, which trims the text and hands it
 * back on the next render. The parent owns the field and decides what stands at the ends of the
 * address and code inputs.
 */
import type { ReactNode } from 'react'
import { useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { CODE_LENGTH, CREDENTIAL_MAX_LENGTH } from '../model/credentials'
import styles from './emailFlow.module.css'
import type { VerifiedField } from './useVerifiedField'

export function EmailField({ field, suffix }: { field: VerifiedField; suffix?: ReactNode }) {
  return (
    <TextInput
      {...field.fieldProps}
      className={styles.field}
      // A field of the type for addresses hides the blank that keyboards add after a suggestion.
      inputMode="email"
      spellCheck={false}
      autoCorrect="off"
      autoComplete="username"
      autoCapitalize="none"
      aria-label={i18n.get('Login_Email_Placeholder')}
      placeholder={i18n.get('Login_Email_Placeholder')}
      maxLength={CREDENTIAL_MAX_LENGTH}
      prefix={<SvgIcon className={styles.sign} icon="login-email" size={20} />}
      suffix={suffix}
    />
  )
}

/**
 * Both ends are left to the parent, which can put `SendCodeCountdown` at one of them.
 */
interface CodeFieldProps {
  field: VerifiedField
  prefix?: ReactNode
  suffix?: ReactNode
}

/** For the digits that were sent to the user. */
export function CodeField({ field, prefix, suffix }: CodeFieldProps) {
  return (
    <TextInput
      {...field.fieldProps}
      className={styles.field}
      inputMode="numeric"
      autoComplete="one-time-code"
      aria-label={i18n.get('Login_ActivationCode_Placeholder')}
      placeholder={i18n.get('Login_ActivationCode_Placeholder')}
      maxLength={CODE_LENGTH}
      prefix={prefix}
      suffix={suffix}
    />
  )
}

interface PasswordFieldProps {
  /**
   * The parent makes the field with `useVerifiedField`, and so picks the rule that judges the
   * password.
   */
  field: VerifiedField
  placeholder: string
  /**
   * Tells a password manager whether to fill in a saved password or to offer a new one.
   */
  autoComplete: 'current-password' | 'new-password'
}

export function PasswordField({ field, placeholder, autoComplete }: PasswordFieldProps) {
  // Kept here and not in the field, so each password input is shown or hidden on its own. Clearing
  // the text removes the eye button but leaves this state as it was.
  const [isShown, setIsShown] = useState(false)
  return (
    <TextInput
      {...field.fieldProps}
      className={styles.field}
      type={isShown ? 'text' : 'password'}
      autoComplete={autoComplete}
      autoCapitalize="none"
      aria-label={placeholder}
      placeholder={placeholder}
      maxLength={CREDENTIAL_MAX_LENGTH}
      prefix={<SvgIcon className={styles.sign} icon="base-lock" size={20} />}
      suffix={
        field.value && (
          <button
            type="button"
            className={styles.eye}
            aria-label={i18n.get('Login_Password_Placeholder')}
            aria-pressed={isShown}
            onClick={() => setIsShown(!isShown)}
          >
            <SvgIcon icon={isShown ? 'base-eye' : 'base-eyeClosed'} size={20} />
          </button>
        )
      }
    />
  )
}

/**
 * In `bdi` the number and its unit, such as 42 and the sign for seconds, keep their own direction
 * inside a right-to-left text.
 */
export function SecondsLeft({ seconds }: { seconds: number }) {
  return (
    <bdi className={styles.countdown}>
      {seconds} {i18n.get('Unit_S')}
    </bdi>
  )
}

interface SendCodeCountdownProps {
  /** Until the next code can be asked for. */
  secondsLeft: number
  isSending: boolean
  /**
   * Takes no address: the caller has to know where the code goes.
   */
  onSend: () => void
}

/** At the end of the field that the code is sent to. */
export function SendCodeCountdown({ secondsLeft, isSending, onSend }: SendCodeCountdownProps) {
  // Comes before the countdown because `useCodeSender` starts the minute before the server has
  // answered. While a request runs, both conditions can hold, and the spinner wins.
  if (isSending) return <Spinner size={16} />
  // At 1 the number still shows; at 0 the button takes its place.
  if (secondsLeft > 0) return <SecondsLeft seconds={secondsLeft} />
  return (
    <button type="button" className={styles.link} onClick={onSend}>
      {i18n.get('Login_SendCode_Action')}
    </button>
  )
}
