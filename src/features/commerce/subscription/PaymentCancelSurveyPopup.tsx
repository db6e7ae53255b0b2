/*
 * Collects reasons as chips and a few words of free text, and sends both as one analytics event.
 * Chips and text live in the component, so they are gone once the popup closes. Sending needs at
 * least one chip or some text that is not blank.
 */
import { useState } from 'react'
import { loggingEvent } from '#/analytics/loggingEvent'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Chip } from '#/ui-kit/controls/Chip'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { TextArea } from '#/ui-kit/controls/TextArea'
import styles from './dialogs.module.css'

const MAX_LENGTH = 500
/**
 * The first entry of each pair goes into the event and serves as key, the second is the text key
 * of the label. That keeps the reported reasons the same in every language.
 */
const REASONS = [
  ['Payment issues', 'Payment_Survey_Text_OptionA'],
  ['Too expensive', 'Payment_Survey_Text_OptionB'],
  ['Poor product', 'Payment_Survey_Text_OptionC'],
  ['No money', 'Payment_Survey_Text_OptionD'],
] as const

const close = () => popStack(PopupId.PaymentCancelSurveyPopup)

/** Asks somebody who turned back before paying what held them back. */
export function PaymentCancelSurveyPopup() {
  /** In the order in which they were chosen. */
  const [chosen, setChosen] = useState<string[]>([])
  const [text, setText] = useState('')
  // Only this trimmed copy is sent and enables the button. The field keeps the raw text, or a
  // space typed at the end would vanish at once.
  const words = text.trim()

  // With "Too expensive" and "No money" chosen, another tap on "Too expensive" leaves just "No
  // money". Tapped once more, it comes back at the end.
  const toggle = (reason: string) =>
    setChosen(chosen.includes(reason) ? chosen.filter(other => other !== reason) : [...chosen, reason])

  function send() {
    const reasons = chosen.join('/')
    // "Too expensive" and "No money" with the words "maybe later" become "Too expensive/No
    // money/maybe later". The event is not awaited, so the popup closes without waiting for it.
    void loggingEvent('survey_popup', { is_submit: 'submit', text: words ? `${reasons}/${words}` : reasons })
    void close()
    Toast.success(i18n.get('Payment_Survey_Submit_Success_Toast'))
  }

  return (
    <div className={styles.sheet}>
      <HeaderButton
        icon="base-close"
        className={styles.close}
        aria-label={i18n.get('Common_Close_Action')}
        onClick={close}
      />
      <h2 className={styles.title}>{i18n.get('Payment_Survey_Text_Title')}</h2>
      <p className={styles.text}>{i18n.get('Payment_Survey_Text_Describe')}</p>
      <div className={styles.options}>
        {REASONS.map(([reason, label]) => (
          <Chip key={reason} selected={chosen.includes(reason)} onClick={() => toggle(reason)}>
            {i18n.get(label)}
          </Chip>
        ))}
      </div>
      <TextArea
        rows={3}
        maxLength={MAX_LENGTH}
        value={text}
        aria-label={i18n.get('Payment_Survey_Text_Supplement')}
        placeholder={i18n.get('Payment_Survey_Text_Supplement')}
        onChange={event => setText(event.target.value)}
      />
      <Button size="large" block disabled={chosen.length === 0 && !words} onClick={send}>
        {i18n.get('Rate_Button_Submit')}
      </Button>
    </div>
  )
}
