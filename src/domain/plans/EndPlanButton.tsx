/*
 * Shows a button that ends the running plan after a confirmation. A press only reports the
 * question and opens a popup; the popup receives the function that does the ending. Once the
 * billing is marked as cancelled, the button is disabled and a note stands below it.
 */
import { useState } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { DateTime } from '#/foundation/util/DateTime'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import styles from './EndPlanButton.module.css'
import { endPlan, trackEndingAsked } from './endPlan'
import type { PlanPage } from './runningPlan'

/** Asks once, then ends the running plan. */
export function EndPlanButton({ page = 'plans' }: { page?: PlanPage }) {
  const billing = useCreditsStore(state => state.currentBilling)
  const [isBusy, setIsBusy] = useState(false)

  // Handed to the popup as cancelPlan. The button shows as loading until endPlan settles.
  async function end() {
    setIsBusy(true)
    await endPlan(billing, page)
    setIsBusy(false)
  }

  function ask() {
    // Reported before the popup opens, so it counts questions, not confirmed endings.
    trackEndingAsked(billing, page)
    openStack(PopupId.CancelKeepSubscriptionPopup, {
      formattedDate: DateTime.from(billing.endDate).format('YYYY-MM-DD'),
      cancelPlan: end,
    })
  }

  return (
    <div className={styles.box}>
      <Button type="secondary" size="small" disabled={billing.cancel} loading={isBusy} onClick={ask}>
        {i18n.get('Business_Cancel_Plan')}
      </Button>
      {billing.cancel && <p className={styles.done}>{i18n.get('Business_Cancel_Plan_Disable_Tip')}</p>}
    </div>
  )
}
