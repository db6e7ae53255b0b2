/*
 * Lets the user switch between the Basic and Pro levels and pick or buy a plan of the current one.
 * The level belongs to the parent and comes back as a prop, while the chosen plan is kept here by
 * its id. Products are filtered by level and region into cards, and the last card is presented as
 * the best offer. The cards read login and billing from the stores themselves, to tell which plan
 * the user already has.
 */
import { useState } from 'react'
import type { PlanProduct } from '#/account/model/planProducts'
import { useRegionStore } from '#/account/probeChinaNetwork'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useIsLogin } from '#/account/useUserStore'
import { PlanChoice } from '#/domain/plans/PlanChoice'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { SegmentSwitch } from '#/ui-kit/controls/SegmentSwitch'
import { Tag } from '#/ui-kit/feedback/Tag'
import {
  type ApiLevel,
  isCurrentPlan,
  isMonthly,
  isPaidOnce,
  listApiPlans,
  monthlyPrice,
  savingWithPro,
} from './apiPlans'
import { buy } from './buy'
import styles from './Plans.module.css'

interface PlansProps {
  products: PlanProduct[]
  level: ApiLevel
  /**
   * Has to lead to a new `level` from the parent, as the switch keeps no level of its own.
   */
  onLevel: (level: ApiLevel) => void
}

/** The plans of one level, the best offer last. */
export function Plans({ products, level, onLevel }: PlansProps) {
  const isInChina = useRegionStore(state => state.isInChina)
  const isLogin = useIsLogin()
  // Billing counts only together with a login, so the note about having one plan is not shown to
  // somebody who is logged out.
  const hasPlan = useCreditsStore(state => state.currentBilling.exist) && isLogin
  const [chosenId, setChosenId] = useState('')
  const plans = listApiPlans(products, level, isInChina)
  // Worked out from all products, not just those of the shown level, so the tag on Pro is there
  // while Basic is open. It is left out unless the saving is above 0.
  const saving = savingWithPro(products)
  return (
    <>
      <SegmentSwitch
        className={styles.levels}
        aria-label={i18n.get('Commercial_PlanB_Pricing_Title_Description')}
        items={[
          { key: 'Basic', label: i18n.get('Commercial_PlanB_Pricing_Type_Basic_Description') },
          {
            key: 'Pro',
            label: (
              <>
                {i18n.get('Commercial_PlanB_Pricing_Type_Pro_Description')}
                {saving > 0 && <Tag>{i18n.get('CreditsPlan_Discount_Tag', { number: saving })}</Tag>}
              </>
            ),
          },
        ]}
        activeKey={level}
        onChange={key => {
          onLevel(key)
          // The choice belongs to the cards of the level being left, so the new one starts with
          // none selected.
          setChosenId('')
        }}
      />
      {hasPlan && <p className={styles.onePlan}>{i18n.get('Commercial_PlanB_One_Plan_Text')}</p>}
      <ul className={styles.plans}>
        {plans.map((plan, index) => (
          <PlanCard
            key={plan.id}
            plan={plan}
            isBest={index === plans.length - 1}
            isChosen={plan.id === chosenId}
            onChoose={() => setChosenId(plan.id)}
          />
        ))}
      </ul>
    </>
  )
}

/**
 * Two questions give four names: whether the plan is paid once or renews, and whether it runs for
 * a month or a year. Whatever is not monthly is named as yearly.
 */
function nameOf(plan: PlanProduct): string {
  if (isPaidOnce(plan)) {
    return i18n.get(
      isMonthly(plan) ? 'Commercial_PlanB_Month_Description' : 'Commercial_PlanB_Year_Description',
    )
  }
  return i18n.get(
    isMonthly(plan)
      ? 'Commercial_PlanB_Monthly_Recurring_Subscription_Description'
      : 'Commercial_PlanB_Yearly_Recurring_Subscription_Description',
  )
}

/**
 * The card holds no choice itself: `isChosen` comes from `Plans`, and `onChoose` reports back
 * there, which keeps at most one card selected.
 */
interface PlanCardProps {
  plan: PlanProduct
  isBest: boolean
  isChosen: boolean
  onChoose: () => void
}

function PlanCard({ plan, isBest, isChosen, onChoose }: PlanCardProps) {
  const isLogin = useIsLogin()
  const billing = useCreditsStore(state => state.currentBilling)
  // Decides the button's words: the user's own plan says that it is the current one, the others
  // offer to buy.
  const isCurrent = isLogin && isCurrentPlan(plan, billing)
  // Yearly plans go through this too, so the cards all show a price for a month and can be
  // compared.
  const { price, perCredit } = monthlyPrice(plan)
  return (
    <PlanChoice
      name={nameOf(plan)}
      heading="h3"
      isBest={isBest}
      isSelected={isChosen}
      onSelect={onChoose}
      className={classNames(styles.plan, isBest && styles.best)}
    >
      <p>
        <bdi className={styles.price}>{price}</bdi>{' '}
        <span className={styles.each}>{i18n.get('Commercial_Plan_time_month')}</span>
      </p>
      <p className={styles.each}>
        {i18n.get('Commercial_PlanB_Unit_Price_Description', { price: perCredit })}
      </p>
      <Button
        size="large"
        block
        type={isBest ? 'primary' : 'secondary'}
        disabled={isCurrent || billing.exist}
        className={classNames(styles.buy, !isLogin && TrackClickClass.API_PAGE_LOGIN)}
        onClick={() => {
          // Selects the card before the purchase starts, so the highlighted plan is the one whose
          // button was pressed.
          onChoose()
          buy()
        }}
      >
        {i18n.get(isCurrent ? 'Commercial_Current_Plan' : 'Commercial_PlanB_Buy_Now_Button')}
      </Button>
    </PlanChoice>
  )
}
