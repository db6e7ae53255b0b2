/*
 * Shows the one-time credit packs with their benefits, prices and buttons. The packs are derived
 * from the products on each render, and the only state is the id of the chosen one. Each pack has
 * two separate buttons: the large one merely chooses it, the other chooses it and starts the
 * purchase.
 */
import { useState } from 'react'
import type { PlanProduct } from '#/account/model/planProducts'
import { useIsLogin } from '#/account/useUserStore'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { Tag } from '#/ui-kit/feedback/Tag'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { listCreditPacks } from './apiPlans'
import { buy } from './buy'
import styles from './CreditPacks.module.css'

/**
 * `as const` keeps the exact keys as types; a plain array would widen them to `string`, and the
 * lookup of texts could no longer be checked against known keys.
 */
const BENEFITS = [
  'API_Credit_Purchase_Benefits_1',
  'API_Credit_Purchase_Benefits_2',
  'API_Credit_Purchase_Benefits_3',
] as const

/** Credits that are paid once. */
export function CreditPacks({ products }: { products: PlanProduct[] }) {
  // Changes no more than a class here: the buy buttons of visitors who are not logged in carry a
  // marker for click tracking, and remain usable.
  const isLogin = useIsLogin()
  // Empty until somebody chooses, so no pack is marked at first. The id is compared in each row to
  // set both the style and `aria-pressed`.
  const [chosenId, setChosenId] = useState('')
  return (
    <div className={styles.box}>
      <h3 className={styles.title}>
        {i18n.get('API_Credit_Purchase_Benefits_Title')} <Tag>{i18n.get('Common_New_Tag')}</Tag>
      </h3>
      <p className={styles.text}>{i18n.get('API_Credit_Purchase_Benefits_Desc')}</p>
      <ul className={styles.benefits}>
        {BENEFITS.map(key => (
          <li key={key}>
            <SvgIcon icon="base-check" size={18} className={styles.check} />
            {i18n.get(key)}
          </li>
        ))}
      </ul>
      <ul className={styles.packs}>
        {listCreditPacks(products).map(({ id, count, price }) => (
          <li key={id} className={classNames(styles.pack, id === chosenId && styles.chosen)}>
            <button
              type="button"
              className={styles.choose}
              aria-pressed={id === chosenId}
              onClick={() => setChosenId(id)}
            >
              <SvgIcon icon="base-coin" size={22} />
              <bdi>
                <b>{formatNumber(count)}</b> {i18n.get('Business_Invite_Popup_Credits')}
              </bdi>
              <span className={styles.price}>
                <bdi>{price}</bdi>
              </span>
            </button>
            <Button
              type="secondary"
              size="small"
              className={classNames(styles.buy, !isLogin && TrackClickClass.API_PAGE_LOGIN)}
              onClick={() => {
                // This button is a sibling of the choosing one and not inside it, so it has to
                // mark its pack itself. Otherwise another pack could stay highlighted while this
                // one is being bought.
                setChosenId(id)
                buy()
              }}
            >
              {i18n.get('Commercial_PlanB_Buy_Now_Button')}
            </Button>
          </li>
        ))}
      </ul>
    </div>
  )
}
