import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import { splitPrice } from '#/domain/plans/store/storePriceText'
import styles from './PriceAmount.module.css'

/** A price of the store, its whole part large. */
export function PriceAmount({ option }: { option: PlayPriceOption }) {
  const { whole, rest } = splitPrice(option)
  return (
    <bdi className={styles.price}>
      {option.currency}
      <big>{whole}</big>
      {rest}
    </bdi>
  )
}
