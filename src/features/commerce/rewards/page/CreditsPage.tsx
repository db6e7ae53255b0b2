/*
 * Draws the credits page: a balance that scrolls away beneath a sticky bar, cards chosen by the
 * member's state, and the reward history. A running free trial takes the place of the balance and
 * the other cards; otherwise members see their remaining days, and non-members get the
 * notification, check-in and plan cards. The cards receive no props and read the stores
 * themselves, so opening the page starts the loads that fill them. The page element itself
 * scrolls, and its ref goes down to the history, whose list watches that scrolling.
 */
import { type UIEvent, useEffect, useRef, useState } from 'react'
import { useCreditSum, useCreditsStore } from '#/account/useCreditsStore'
import { loggingEvent } from '#/analytics/loggingEvent'
import { useRewardStore } from '#/domain/plans/useRewardStore'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { inDays } from '#/foundation/i18n/inDays'
import { platform } from '#/foundation/platform/platform'
import { popStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { Header } from '#/ui-kit/controls/Header'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import dusk from '#brand/Daily_Check_Bg.svg?url&no-inline'
import jar from '#brand/Daily_Check_Bg_Icon.svg?url&no-inline'
import styles from './CreditsPage.module.css'
import { NightsCard } from './NightsCard'
import { NotificationRow } from './NotificationRow'
import { PlanCard } from './PlanCard'
import { RewardHistory } from './RewardHistory'
import { TrialCard } from './TrialCard'
import { UpgradeCard } from './UpgradeCard'

/** From here on the balance has scrolled away and stands in the bar. */
const BAR_AT_PX = 100

/**
 * Takes the actions from getState, so it needs no render and stays the same function for the
 * effect and for useOnline. The two loads run side by side, and nothing here waits for either.
 */
function refresh(): void {
  const { loadLog, refreshHistory } = useRewardStore.getState()
  void loadLog()
  void refreshHistory()
}

/** How many credits there are, how the week of check-ins stands, and where the credits came from. */
export function CreditsPage() {
  const scrollRef = useRef<HTMLDivElement>(null)
  const [isScrolled, setIsScrolled] = useState(false)
  const { effective } = useCreditSum()
  const isMember = useCreditsStore(state => state.isVIP)
  const isTrial = useCreditsStore(state => state.isFreeVIP)
  // Printed for members while above zero, so a rest of 0 days leaves the line out.
  const restDay = useCreditsStore(state => state.restDay)
  // One element used twice, in the bar and in the balance. The bdi keeps the digits from being
  // reordered within right-to-left text.
  const sum = <bdi>{formatNumber(effective)}</bdi>

  useEffect(() => {
    loggingEvent('check_in_exposure', {})
    refresh()
  }, [])
  useOnline(refresh)

  // A scroll of exactly 100 px still counts as unscrolled, 101 px does not. Most scroll events set
  // the boolean it already has, which React drops without redrawing the page.
  const followScroll = ({ currentTarget }: UIEvent) => setIsScrolled(currentTarget.scrollTop > BAR_AT_PX)
  return (
    <main ref={scrollRef} className={styles.page} onScroll={followScroll}>
      <img src={dusk} alt="" className={styles.ground} />
      <Header
        isSticky
        className={classNames(styles.bar, isScrolled && styles.scrolled)}
        backIcon="base-close"
        onBack={() => void popStack()}
        title={
          <span className={styles.title}>
            {i18n.get('CreditPlan_Totalcredit_Text')} {sum}
          </span>
        }
      />
      <div className={styles.content}>
        {isTrial ? (
          <TrialCard />
        ) : (
          <>
            <div className={styles.balance}>
              <img src={jar} alt="" />
              <p>
                {i18n.get('CreditPlan_Totalcredit_Text')} <strong>{sum}</strong>
                {isMember && restDay > 0 && i18n.get('Personal_Credits_Left', { time: inDays(restDay) })}
              </p>
            </div>
            {!isMember && (
              <>
                <NotificationRow />
                <NightsCard />
                <PlanCard />
              </>
            )}
            {platform.isInApp && <UpgradeCard />}
          </>
        )}
        <RewardHistory scrollRef={scrollRef} />
      </div>
    </main>
  )
}
