/*
 * Draws one price as four pieces in a row, and the bdi element keeps text of the other direction
 * around it from reordering them.
 */
import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import { splitPrice } from '#/domain/plans/store/storePriceText'
import styles from './PriceAmount.module.css'

/** A price of the store, its whole part large. */
export function PriceAmount({ option }: { option: PlayPriceOption }) {
  const { whole, rest } = splitPrice(option)
  const [before, after] = option.around
  return (
    <bdi className={styles.price}>
      {before}
      <big>{whole}</big>
      {rest}
      {after}
    </bdi>
  )
}
