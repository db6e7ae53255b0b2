import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import { useCreditsStore } from '#/account/useCreditsStore'
import { type CountdownOptions, useCountdown } from '#/domain/plans/offers/useCountdown'
import { periodTexts } from '#/domain/plans/planConstants'
import { priceText } from '#/domain/plans/store/storePriceText'
import { i18n } from '#/foundation/i18n/i18n'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { classNames } from '#/ui-kit/classNames'
import { Tag } from '#/ui-kit/feedback/Tag'
import styles from './PlanCard.module.css'
import { PriceAmount } from './PriceAmount'

/** Hours: for members one round, for all others a first one and then shorter ones. */
const MEMBER_COUNTDOWN = { duration: 48 }
const COUNTDOWN = { duration: [2, 4] as [number, number], isLoop: true }

interface PlanCardProps {
  option: PlayPriceOption
  isChosen: boolean
  /** Such as "Welcome price". */
  label: string
  /** The countdown of members who may step up is one of its own. */
  isWeekSubscribe: boolean
  /** No clock runs for what the user can't buy now. */
  isOnSale: boolean
  onChoose: (card: Element) => void
}

/** A plan with its price: one of a row to choose from. */
export function PlanCard({ option, isChosen, label, isWeekSubscribe, isOnSale, onChoose }: PlanCardProps) {
  const isVip = useCreditsStore(state => state.isVIP)
  const { hasDiscount, originalAmount, averagePrice, billInterval } = option
  return (
    <button
      type="button"
      className={classNames(styles.card, isChosen && styles.chosen)}
      aria-pressed={isChosen}
      onClick={event => onChoose(event.currentTarget)}
    >
      {label && <Tag className={styles.label}>{label}</Tag>}
      <span className={styles.name}>
        {periodTexts()[billInterval]} {hasDiscount && i18n.get('Commercial_Pricing_Premium_Limited')}
      </span>
      <PriceAmount option={option} />
      <span className={styles.was}>
        {hasDiscount && (
          <s>
            <bdi>{priceText(option, originalAmount)}</bdi>
          </s>
        )}
      </span>
      <span className={styles.day}>
        {hasDiscount && isOnSale ? (
          <CountdownText
            localTargetTimeId={
              isWeekSubscribe ? STORAGE_KEYS.SUBSCRIBE_UPGRADE_TIME : STORAGE_KEYS.COUNTDOWN_START_TIME
            }
            {...(isVip ? MEMBER_COUNTDOWN : COUNTDOWN)}
          />
        ) : (
          <>
            ≈ <bdi>{priceText(option, averagePrice)}</bdi>/{i18n.get('Commercial_Pricing_Days')}
          </>
        )}
      </span>
    </button>
  )
}

function CountdownText(countdown: CountdownOptions) {
  const [{ hours, minutes, seconds }] = useCountdown(countdown)
  return (
    <span role="timer" dir="ltr">
      {hours}:{minutes}:{seconds}
    </span>
  )
}
