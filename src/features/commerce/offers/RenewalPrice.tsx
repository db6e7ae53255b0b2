import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import { priceText } from '#/domain/plans/store/storePriceText'
import { i18n } from '#/foundation/i18n/i18n'
import { Tag } from '#/ui-kit/feedback/Tag'
import styles from './RenewalPrice.module.css'

/** What a year costs now, beside what it costs otherwise. Keeps its place until the store has sent the price. */
export function RenewalPrice({ option }: { option: PlayPriceOption | undefined }) {
  return (
    <p className={styles.price}>
      {option?.hasDiscount && (
        <s>
          <bdi>{priceText(option, option.originalAmount)}</bdi>
        </s>
      )}
      {option && (
        <span className={styles.now}>
          <bdi>{priceText(option)}</bdi>
          <small> / {i18n.get('Commercial_Pricing_Year')}</small>
        </span>
      )}
      {option?.hasDiscount && (
        <Tag>{i18n.get('CreditsPlan_Discount_Tag', { number: Math.floor(option.discountPercentage) })}</Tag>
      )}
    </p>
  )
}
