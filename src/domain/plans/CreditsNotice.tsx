import { useCreditSum } from '#/account/useCreditsStore'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './LockedFilterTips.module.css'

/** Says beside a run's button that the user has too few credits, before the press leads to the plans. */
export function CreditsNotice({ cost }: { cost: number }) {
  const { effective: balance } = useCreditSum()
  return (
    <p className={classNames(styles.tips, styles.plain)}>
      <SvgIcon icon="base-coin" size={20} />
      {i18n.get('AppDetail_Credits_Notice', { cost: formatNumber(cost), balance: formatNumber(balance) })}
    </p>
  )
}
