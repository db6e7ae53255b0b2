/*
 * Shows one of three things where a code can be asked for: a spinner, the seconds left, or the
 * button that sends it.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import styles from './emailFlow.module.css'
import { SecondsLeft } from './SecondsLeft'

export interface SendCodeCountdownProps {
  /** Until the next code can be asked for. */
  secondsLeft: number
  isSending: boolean
  onSend: () => void
}

export function SendCodeCountdown({ secondsLeft, isSending, onSend }: SendCodeCountdownProps) {
  // Sending comes before the countdown, so a running request hides both the seconds and the
  // button.
  if (isSending) return <Spinner size={16} />
  if (secondsLeft > 0) return <SecondsLeft seconds={secondsLeft} />
  return (
    <button type="button" className={styles.link} onClick={onSend}>
      {i18n.get('Login_SendCode_Action')}
    </button>
  )
}
