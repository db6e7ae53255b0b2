/*
 * Draws one plan as a selectable card with name, price, buy button and benefits. The card keeps no
 * state: selection, membership and the current plan come in as props, and taps go out through
 * onSelect and onBuy. Name and period are read from the plan's billing interval, and the benefits
 * follow a fixed order of types.
 */
import type { PlanProduct } from '#/account/model/planProducts'
import { PlanChoice } from '#/domain/plans/PlanChoice'
import type { BenefitType } from '#/foundation/api/records/plans'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { isPaidOnce } from './model/webPlans'
import styles from './WebPlanCard.module.css'

/** In their order on the card. Credits that come with a plan have no line. */
const BENEFITS: BenefitType[] = [
  'FREE_CREDIT_DAY',
  'CREDIT_NO_LIMITED',
  'NO_WATERMARK',
  'IMAGE_ENHANCEMENT',
  'FEATURE_APP',
  'NO_ADVERTISES',
]
/**
 * These lines get an info button, which opens PricingPageImageGallery with the benefit's type.
 */
const EXPLAINED: BenefitType[] = ['NO_WATERMARK', 'IMAGE_ENHANCEMENT']

/**
 * The level is checked first, so a free plan has the same name whatever its interval. For the
 * others "Yr" anywhere in the interval means a year, as in "Yr" and "Op-Yr", and whatever lacks it
 * is called weekly. isPaidOnce then picks between the one-time and the renewing name.
 */
function nameOf({ level, billInterval }: PlanProduct): string {
  const isYearly = billInterval.includes('Yr')
  if (level === 'Free') return i18n.get('Commercial_PlanC_Free')
  if (isPaidOnce({ billInterval })) {
    return i18n.get(isYearly ? 'Commercial_PlanC_Year' : 'Commercial_PlanC_Week')
  }
  return i18n.get(
    isYearly
      ? 'Commercial_PlanC_Yearly_Recurring_Subscription'
      : 'Commercial_PlanC_Weekly_Recurring_Subscription',
  )
}

/**
 * An exact match, unlike the search for "Yr" in nameOf: "Op-Yr" is yearly too, but no best offer.
 * The plans page also uses this to choose the card that is selected at first.
 */
export const isBestOffer = (plan: PlanProduct) => plan.billInterval === 'Yr'

interface WebPlanCardProps {
  plan: PlanProduct
  isCurrent: boolean
  /** Some plan runs already. */
  isMember: boolean
  isSelected: boolean
  onSelect: () => void
  onBuy: () => void
}

/** One plan with its price and all that it holds. A tap anywhere selects it. */
export function WebPlanCard({ plan, isCurrent, isMember, isSelected, onSelect, onBuy }: WebPlanCardProps) {
  const isFree = plan.level === 'Free'

  // The order matters: the current plan is named as such before membership is looked at. A member
  // sees "not available" on the free plan and an upgrade on the paid ones. The disabled rule below
  // matches this, so the current plan and a member's free plan cannot be tapped.
  function renderButtonText(): string {
    if (isCurrent) return i18n.get('Commercial_Current_Plan')
    if (!isMember) return i18n.get('Build_App_Form_Tag')
    return i18n.get(isFree ? 'Commercial_PlanC_Not_Available' : 'CreditsPlan_Upgrade_Action')
  }

  // Going through BENEFITS and not through the plan's own list gives the lines their order and
  // drops types that are not in it. A plan without benefits gets an empty list. The type is the
  // key of a line, so a plan should hold each type once.
  return (
    <PlanChoice
      name={nameOf(plan)}
      heading="h2"
      isBest={isBestOffer(plan)}
      isSelected={isSelected}
      onSelect={onSelect}
    >
      <p className={styles.price}>
        <bdi>{plan.price}</bdi>{' '}
        {!isFree && (
          <span className={styles.period}>
            {i18n.get(
              plan.billInterval.includes('Yr')
                ? 'Commercial_PlanC_Per_Year_Text'
                : 'Commercial_PlanC_Per_Week_Text',
            )}
          </span>
        )}
      </p>
      <Button
        size="large"
        block
        type={isSelected ? 'primary' : 'secondary'}
        disabled={isCurrent || (isMember && isFree)}
        className={styles.buy}
        onClick={onBuy}
      >
        {renderButtonText()}
      </Button>
      <ul className={styles.benefits}>
        {BENEFITS.flatMap(type => plan.benefits?.filter(benefit => benefit.type === type) ?? []).map(
          ({ type, name }) => (
            <Benefit key={type} type={type} name={name} />
          ),
        )}
      </ul>
    </PlanChoice>
  )
}

/**
 * The plan brings the name of the benefit, except for CREDIT_NO_LIMITED, which has a translated
 * text here. The info button's label starts with the name, so that a screen reader can tell two
 * such buttons apart.
 */
function Benefit({ type, name }: { type: BenefitType; name: string }) {
  return (
    <li className={styles.benefit}>
      <SvgIcon
        icon={type === 'FREE_CREDIT_DAY' ? 'base-coin' : 'base-check'}
        size={20}
        className={styles.check}
      />
      <span>
        {type === 'CREDIT_NO_LIMITED' ? i18n.get('Commercial_Pricing_Benifit_Unlimitedcreation') : name}
      </span>
      {EXPLAINED.includes(type) && (
        <button
          type="button"
          className={styles.explain}
          aria-label={`${name}: ${i18n.get('Creator_Support_PC_Banner_Button')}`}
          onClick={() => openStack(PopupId.PricingPageImageGallery, { type })}
        >
          <SvgIcon icon="base-info" size={16} />
        </button>
      )}
    </li>
  )
}
