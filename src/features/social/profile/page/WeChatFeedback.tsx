/*
 * Puts a header button on the profile that opens a popover with a QR code of the feedback
 * questionnaire. The code is drawn in the browser as a data URL, so the image needs no request of
 * its own. A press on the button is also reported to the tracker.
 */
import createCode from 'qrcode-generator'
import { tracker } from '#/analytics/tracker'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { Popover } from '#/ui-kit/controls/Popover'
import styles from './WeChatFeedback.module.css'

const DOT_PX = 6

function drawCode(address: string): string {
  // Type 0 lets the library take the smallest code that holds the address, and M is the medium
  // level of error correction. The data has to be added before `make`, which lays out the modules.
  const code = createCode(0, 'M')
  code.addData(address)
  code.make()
  return code.createDataURL(DOT_PX)
}

/** Where WeChat is what people have, a code to scan with it leads to our questions. */
export function WeChatFeedback() {
  return (
    <Popover
      trigger="click"
      position="br"
      offset={8}
      aria-label={i18n.get('Feedback_Whatsapp_Title')}
      popup={() => (
        <figure className={styles.card}>
          <img src={drawCode(brandConfig.feedbackQuestionnaireUrl)} alt="" className={styles.code} />
          <figcaption>{i18n.get('Feedback_Wechat_Code_Hint')}</figcaption>
        </figure>
      )}
    >
      <HeaderButton
        icon="social-weChat"
        aria-label={i18n.get('Feedback_Whatsapp_Title')}
        onClick={() => tracker.action.sns_button_click({ type: 'wechat' })}
        style={{ color: 'var(--theme-color-accent-foreground)' }}
      />
    </Popover>
  )
}
