/*
 * Lays out the choice of a plan from the cards down to the buy button. The selection lives in
 * useSubscribeListState: a tap on a card calls selectSubscribe, and the next drawing passes the
 * new choice to the cards, the terms and the button. While no plans are known, PlansToCome stands
 * in for the cards, and the button gets no option and so can't be tapped.
 */
import { useStore } from 'zustand'
import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import { useCreditsStore } from '#/account/useCreditsStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { describeEnd } from '#/domain/plans/describeEnd'
import { standingOf } from '#/domain/plans/standingOf'
import { i18n } from '#/foundation/i18n/i18n'
import { SmallPacksLink } from '../packs/SmallPacksLink'
import { AnnualBonus } from './AnnualBonus'
import { PlanCard } from './PlanCard'
import { PlansToCome } from './PlansToCome'
import { PolicyLinks } from './PolicyLinks'
import { SubscribeButton } from './SubscribeButton'
import styles from './SubscribeList.module.css'
import { useSubscribeListState } from './useSubscribeListState'

interface SubscribeListProps {
  /** Where the paywall was opened, as events name it. */
  infoType?: string
  isPlus: boolean
}

/** The plans to choose from, what the chosen one costs in full and how it ends, and the button that buys it. */
export function SubscribeList({ infoType = '', isPlus }: SubscribeListProps) {
  const list = useSubscribeListState({ infoType, isShowPlusSubscribe: isPlus })
  const isBonusOpen = useStore(commercialStore, state => state.upgradeToAnnualGuide.isOpen)
  const chosen = list.currentSubscribe
  // All four must hold: the guide is open, Plus is in view, the chosen plan is yearly, and it is
  // an upgrade of the running one. Choosing a weekly card takes the bonus away again.
  const hasBonus = isBonusOpen && isPlus && chosen?.billInterval === 'Yr' && list.isUpgrade
  const billing = useCreditsStore(state => state.currentBilling)
  // Speaks of the chosen plan. It is undefined while no product matches, and the terms then fall
  // through to bottomTipsText.
  const standing = list.selectedProductInfo && standingOf(list.selectedProductInfo, billing)
  const areKnown = list.currentSubscribeList.length > 0

  function labelOf(option: PlayPriceOption): string {
    // Tested before the standing, so that the sign of the bonus replaces a discount label on the
    // same card.
    if (hasBonus && option.key === chosen?.key) return i18n.get('Business_Most_Popular_Sign')
    // Belongs to the card's own option and hides the outer `standing`. A plan that stands 'later',
    // or whose product isn't found, gets an empty label.
    const standing = list.getStanding(option)
    if (standing === 'running') return i18n.get('Commercial_Current_Plan')
    return standing === 'onSale' ? list.getDiscountText(option) : ''
  }

  return (
    <div className={styles.list}>
      {areKnown ? (
        <div className={styles.plans}>
          {list.currentSubscribeList.map(option => (
            <PlanCard
              key={option.key}
              option={option}
              isChosen={option.key === chosen?.key}
              isWeekSubscribe={list.isWeekSubscribe}
              isOnSale={list.getStanding(option) === 'onSale'}
              label={labelOf(option)}
              onChoose={card => list.selectSubscribe(option, card)}
            />
          ))}
        </div>
      ) : (
        <PlansToCome />
      )}
      {hasBonus && <AnnualBonus />}
      <p className={styles.terms}>
        {standing === 'running'
          ? describeEnd(billing)
          : standing === 'later'
            ? i18n.get('Commercial_Upgrade_Later_Text')
            : list.bottomTipsText}
      </p>
      <SubscribeButton option={chosen} productInfo={list.selectedProductInfo} isUpgrade={list.isUpgrade} />
      <SmallPacksLink infoType={infoType} />
      <PolicyLinks />
    </div>
  )
}
