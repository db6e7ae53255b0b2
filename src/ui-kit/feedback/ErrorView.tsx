/*
 * Draws a picture, a title, an explanation and perhaps a button for a list, page or result that is
 * empty or has failed. `type` picks a row of defaults from a table, with a fallback row for types
 * that have none, and the caller's props override its words and its action. The button leaves for
 * another page or opens the paywall, and upgrade buttons are hidden from those who have nothing to
 * upgrade to. After a press that opens the paywall, the view may wait for a purchase in order to
 * close the failed task; that wait ends when the view goes.
 */
import { type ReactNode, useEffect, useRef } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { messageForCode } from '#/foundation/net/errorText'
import { pageHistory } from '#/foundation/platform/pageHistory'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { retryOnline } from '#/ui-kit/media/retryOnline'
import { paywall } from '#/ui-kit/paywall'
import { afterNextPurchase } from './afterNextPurchase'
import styles from './ErrorView.module.css'
import { ErrorViewType } from './ErrorViewType'
import { ERROR_VIEW_ROWS, FALLBACK_ROW } from './errorViewRows'

const FAILURE_PAYWALL = 'gen_failure_guide'
const SENTENCE_END = /[.!?。！？।]$/
/** A headline has none. */
const FULL_STOP = /[.。।]$/
/** What happened, and in the sentences after it what helps. */
const FIRST_SENTENCE = /^(.+?(?:[.!?।](?=\s|<br>)|[。！？]|(?=<br>)))(?:<br>|\s)*(.+)$/

export interface ErrorViewProps {
  type: ErrorViewType
  /** The server's code: chooses the words of types without their own, and goes into the reports. */
  code?: number
  /**
   * Replaces the title unless undefined. A string is split and sized like the built-in titles; any
   * other node is shown whole, in the smaller size.
   */
  propTitle?: ReactNode
  propDesc?: string
  propButtonText?: string
  /**
   * Replaces the row's action completely, so neither paywall nor purchase wait follows. Whether
   * the button shows at all still depends on the row's action.
   */
  propAction?: () => void
  emptyClassName?: string
  descClassName?: string
  /** Lies over its surroundings instead of standing among them. */
  absolute?: boolean
  imageSize?: 'default' | 'large'
}

/** The empty and failed states of lists, pages and results. */
export function ErrorView({
  type,
  code,
  propTitle,
  propDesc,
  propButtonText,
  propAction,
  emptyClassName,
  descClassName,
  absolute = false,
  imageSize = 'default',
}: ErrorViewProps) {
  const { exist, level, billInterval } = useCreditsStore(state => state.currentBilling)
  // Cancels the wait for a purchase, if one is running. It is a ref because nothing drawn depends
  // on it and the cleanup has to see the latest one.
  const forgetPurchase = useRef<() => void>(undefined)

  useEffect(() => {
    tracker.action.error_page_enter({ type, code })
    // The ref is read on leaving, not on mounting, since the wait is set by a later press.
    return () => forgetPurchase.current?.()
  }, [])

  const row = ERROR_VIEW_ROWS[type]
  const { image, desc, buttonText, buttonType = 'primary', action } = row ?? FALLBACK_ROW
  const hasBestPlan = exist && level === 'Plus' && billInterval === 'Yr'
  // Where credit packs are sold, only people without a plan are offered an upgrade; elsewhere
  // everyone short of yearly Plus is. Monthly Standard thus gets the offer without packs and none
  // with them.
  const canUpgrade = platform.bridgeCapabilities.isCreditPackAvailable ? !exist : !hasBestPlan
  const isUpgrade = action !== undefined && 'upgrade' in action
  // `??` lets an empty string through, so a caller can pass `''` to drop the row's explanation;
  // the button's label works the same way.
  const explanation = propDesc ?? (desc && i18n.get(desc))
  const label = propButtonText ?? (buttonText && i18n.get(buttonText))

  function renderTitle(): ReactNode {
    if (propTitle !== undefined) return propTitle
    // Compared with undefined, so that code 0 is looked up as well; a code without a message ends
    // in the general text.
    if (!row) return (code !== undefined && messageForCode(code)) || i18n.get('Build_Something_Wrong_Toast')
    if (type === ErrorViewType.Task_Orvo_Error) {
      return i18n.get(
        hasBestPlan ? 'ResultPage_Error_Placeholder_No_Upgrade' : 'ResultPage_Error_Placeholder',
      )
    }
    return row.title && i18n.get(row.title)
  }

  function runOwnAction() {
    if (!action) return
    if ('leaveTo' in action) {
      // Popups are closed first, so none is left lying over the page that loads next.
      popupStackRef.closeAll()
      pageHistory.loadPage(action.leaveTo)
      return
    }
    // Pressing again replaces the earlier wait; otherwise two presses would close the task view
    // twice after one purchase.
    forgetPurchase.current?.()
    if (action.closesTask)
      forgetPurchase.current = afterNextPurchase(() => popupStackRef.close(PopupId.TaskView))
    paywall.open(FAILURE_PAYWALL)
  }

  function press() {
    // Reported before the action runs, since the action may leave the page.
    tracker.action.error_page_button_click({ type, code })
    if (propAction) propAction()
    else runOwnAction()
  }

  const title = renderTitle()
  // Splits "It failed. Try again." into the headline "It failed." and the help "Try again."; the
  // headline's full stop is dropped when drawn. A point inside a number, as in 2.5, doesn't split.
  // A single sentence or a node doesn't match, which leaves both parts undefined and the title
  // whole.
  const [, headline, help] = (typeof title === 'string' && title.match(FIRST_SENTENCE)) || []
  // Names and headlines are set large, a sentence of its own smaller.
  const isSentence = typeof title === 'string' ? !help && SENTENCE_END.test(title) : title !== undefined
  return (
    <div className={classNames(styles.box, absolute && styles.absolute, emptyClassName)}>
      <img
        src={image}
        alt=""
        data-pemby={row ? 'waits' : 'fails'}
        className={classNames(styles.picture, imageSize === 'large' && styles.large)}
        onError={retryOnline}
      />
      <h2 className={classNames(styles.title, isSentence && styles.sentence)}>
        {help ? (
          <>
            {headline.replace(FULL_STOP, '')} <span className={styles.help}>{help}</span>
          </>
        ) : (
          title
        )}
      </h2>
      {explanation && <p className={classNames(styles.desc, descClassName)}>{explanation}</p>}
      {label && (canUpgrade || !isUpgrade) && (
        <Button type={buttonType} size="large" className={styles.button} onClick={press}>
          {label}
        </Button>
      )}
    </div>
  )
}
