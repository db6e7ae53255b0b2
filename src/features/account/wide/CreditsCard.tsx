/*
 * Draws the account cards about credits and plans. `CreditsCard` shows the sum, how long it lasts
 * and the ways to more; `MemberCard` replaces the sum with a line about the plan. Both read the
 * credits store and end in the same `Upgrade` button. Each way out first calls the caller's
 * `close` and then opens the next screen.
 */
import { useCreditSum, useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { inDays } from '#/foundation/i18n/inDays'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './CreditsCard.module.css'
import { isOnDevelopersPage } from './developersPage'
import { PlanTag } from './PlanTag'

/** From the page for developers, its own plans. */
export const openPlans = () =>
  openPurchasePopup(isOnDevelopersPage() ? PaymentLocation.API_PAGE : PaymentLocation.upgrade)

/** What the credits are for, and how there will be more. */
export function CreditsCard({ close }: { close: () => void }) {
  const { effective, freeEffective } = useCreditSum()
  // Takes the whole state, so the card renders again whenever anything in this store changes.
  const { isVIP, isPremiumVIP, restDay, currentBilling, isKnown } = useCreditsStore(state => state)

  // Shared by the check-in and upgrade buttons, so that neither leaves the surface around the card
  // open behind the new screen.
  function lead(open: () => void) {
    close()
    open()
  }

  // Until `isKnown`, a skeleton stands where the sum would be, so that no number is shown too
  // early. A member with `restDay` 5 reads the time left; with 0 the general text appears, as it
  // does without a plan. The line about included free credits is for members only and is left out
  // when they are 0.
  return (
    <div className={styles.card}>
      <div className={styles.head}>
        {isVIP ? <PlanTag billing={currentBilling} /> : <b>{i18n.get('CreditsPlan_FreeCredits_Title')}</b>}
        {!isPremiumVIP && (
          <Button
            type="secondary"
            size="mini"
            icon="base-calendar"
            onClick={() => lead(() => openStack(PopupId.DailyTask))}
          >
            {i18n.get('CreditPlan_Dailycheckin_Text')}
          </Button>
        )}
      </div>
      <p className={styles.sum}>
        <SvgIcon icon="base-coin" size={28} />
        {isKnown ? <bdi>{formatNumber(effective)}</bdi> : <Skeleton width={56} height={16} isStill />}
      </p>
      <p className={styles.note}>
        {isVIP && restDay > 0
          ? i18n.get('Personal_Credits_Left', { time: inDays(restDay) })
          : i18n.get('CreditsPlan_CreditsUseForWeb_Text')}
      </p>
      {isVIP && freeEffective !== 0 && (
        <p className={styles.note}>
          {i18n.get('CreditsPlan_FreeIncluded_Text', { number: formatNumber(freeEffective) })}
        </p>
      )}
      <Upgrade onClick={() => lead(openPlans)} />
    </div>
  )
}

/** With the largest plan, credits are no matter. */
export function MemberCard({ close }: { close: () => void }) {
  const billing = useCreditsStore(state => state.currentBilling)

  // Unlike `openPlans`, this doesn't ask which page it is on: the purchase is always reported
  // under `PaymentLocation.upgrade`.
  function upgrade() {
    close()
    openPurchasePopup(PaymentLocation.upgrade)
  }

  return (
    <div className={styles.card}>
      <PlanTag billing={billing} />
      <p className={styles.member}>{i18n.get('Commercial_Persion_Card_Unlimitedcreation')}</p>
      <Upgrade onClick={upgrade} />
    </div>
  )
}

/**
 * Carries a tracking class beside its style. Both cards use it, so the marker stays the same
 * wherever the button appears.
 */
const Upgrade = ({ onClick }: { onClick: () => void }) => (
  <Button
    size="small"
    block
    className={`${styles.upgrade} ${TrackClickClass.SUBSCRIBE_UPGRADE}`}
    onClick={onClick}
  >
    {i18n.get('CreditsPlan_Upgrade_Action')}
  </Button>
)
