/*
 * Shows how long the running plan lasts and, where it can be ended, asks whether to keep or cancel
 * it. The billing record in the credits store decides everything: whether the plan is already
 * ending, whether it can be ended here, and which store bills it. Plans that can be ended here go
 * to endPlan; the others lead to the store's subscriptions page. If neither way is open, or the
 * plan is ending anyway, the dialog merely informs and has a single button.
 */
import { useEffect } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import { describeEnd, showEndDate } from '#/domain/plans/describeEnd'
import { endPlan } from '#/domain/plans/endPlan'
import { canEndOnWeb, isEnding, isPaidOnce, STORES, storeOf } from '#/domain/plans/runningPlan'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import styles from './dialogs.module.css'
import { hasSubscriptionsPage, openPlaySubscriptions } from './openPlaySubscriptions'
import plan from './pictures/vipApp.svg?url'

const close = () => popStack(PopupId.CancelSubscriptionPopup)

const report = (button: 'continue' | 'cancel') =>
  tracker.action.unsubscribe_retain_popup_click({ button, type: 'continuous' })

/** Until when the running plan runs, and how it ends: at the store that bills it, or here. */
export function CancelSubscriptionPopup() {
  const billing = useCreditsStore(state => state.currentBilling)
  const isOnce = isPaidOnce(billing)
  const isEndedHere = canEndOnWeb(billing)
  // Having a subscriptions page to open is enough, even if the plan can't be ended here.
  const canEnd = isEndedHere || hasSubscriptionsPage()
  const store = storeOf(billing)

  // Reported once per opening, also when the dialog merely informs.
  useEffect(() => {
    tracker.exposure.unsubscribe_retain_popup_show({ type: 'continuous' })
  }, [])

  function keep() {
    void close()
    report('continue')
  }

  // The choice is reported first, because both ways lead on from here. Towards the store this
  // popup stays open; a plan ended here closes it at once, without waiting for endPlan.
  function cancel() {
    report('cancel')
    if (!isEndedHere) return openPlaySubscriptions()
    void close()
    void endPlan(billing)
  }

  // Who can only look is not asked whether to cancel.
  if (isEnding(billing) || !canEnd) {
    // Two cases share this dialog. A plan that is not ending names its store, if one is known. One
    // that is already ending gets a text that depends on whether it was paid once or renews.
    return (
      <DialogContent
        className={styles.dialog}
        title={describeEnd(billing)}
        actions={
          <Button size="large" onClick={close}>
            {i18n.get('Profile_Confirm')}
          </Button>
        }
      >
        {!isEnding(billing)
          ? store && i18n.get('Business_Plan_Store_Text', { store: STORES[store] })
          : i18n.get(isOnce ? 'CreditPack_High_Content' : 'Business_Cancel_Plan_Disable_Tip')}
      </DialogContent>
    )
  }
  // Keeping the plan is the primary button and cancelling the secondary one. An end date of 0
  // counts as unknown, so the store's variant then leaves its date line out.
  return (
    <DialogContent
      className={styles.dialog}
      picture={<img src={plan} alt="" className={styles.picture} />}
      title={i18n.get('Commercial_Cancel_Subscription_Popup_Text_Title')}
      isStacked
      actions={
        <>
          <Button type="secondary" size="large" onClick={cancel}>
            {i18n.get(
              isEndedHere
                ? 'Business_Cancel_Plan_Confirm_Button'
                : 'Commercial_Cancel_Subscription_Popup_Secondary_Button',
            )}
          </Button>
          <Button size="large" onClick={keep}>
            {i18n.get('Commercial_Cancel_Subscription_Popup_Button')}
          </Button>
        </>
      }
    >
      {isEndedHere ? (
        i18n.getHtml('Business_Cancel_Plan_Desc', { date: showEndDate(billing.endDate) })
      ) : (
        <>
          {i18n.get('Commercial_Cancel_Subscription_Popup_Text_Info')}
          {billing.endDate > 0 && <p className={styles.date}>{describeEnd(billing)}</p>}
        </>
      )}
    </DialogContent>
  )
}
