/*
 * Sums up the running plan from the billing in the credits store. Helpers work out the store that
 * sold it and whether it is ending, and these two facts decide which hints and buttons appear.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { describeEnd } from '#/domain/plans/describeEnd'
import { EndPlanButton } from '#/domain/plans/EndPlanButton'
import { canEndOnWeb, isEnding, STORES, storeOf } from '#/domain/plans/runningPlan'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { Tag } from '#/ui-kit/feedback/Tag'
import { hasSubscriptionsPage, openPlaySubscriptions } from './openPlaySubscriptions'
import styles from './RunningPlan.module.css'

/** The plan that somebody has: until when it runs, whether it renews, and where it ends. */
export function RunningPlan() {
  const billing = useCreditsStore(state => state.currentBilling)
  // Without a plan the whole section is left out, heading included.
  if (!billing.exist) return null
  const store = storeOf(billing)
  // Once a plan is ending, the store hint and the Play button go, as there is no renewal left to
  // stop. The button that ends it on the web hangs on canEndOnWeb alone.
  const isRenewing = !isEnding(billing)

  return (
    <section className={styles.plan}>
      <h2 className={styles.title}>
        {i18n.get('Commercial_Current_Plan')} <Tag>{billing.level}</Tag>
      </h2>
      {billing.endDate > 0 && <p className={styles.date}>{describeEnd(billing)}</p>}
      {store && isRenewing && (
        <p className={styles.place}>{i18n.get('Business_Plan_Store_Text', { store: STORES[store] })}</p>
      )}
      {store === 'google' && isRenewing && hasSubscriptionsPage() && (
        <Button type="secondary" size="small" className={styles.store} onClick={openPlaySubscriptions}>
          {i18n.get('Commercial_Cancel_Subscription_Popup_Secondary_Button')}
        </Button>
      )}
      {canEndOnWeb(billing) && <EndPlanButton />}
    </section>
  )
}
