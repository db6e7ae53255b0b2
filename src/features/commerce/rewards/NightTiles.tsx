import type { RewardLog } from '#/foundation/api/records/plans'
import { brandResources } from '#/foundation/config/brandResources'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { classNames } from '#/ui-kit/classNames'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import twoCoins from '#brand/Daily_Check_Credit_2.svg?url&no-inline'
import { listNights } from './listNights'
import styles from './NightTiles.module.css'

const PILES = [brandResources.image.Daily_Check_Credit_1, twoCoins, brandResources.image.Daily_Check_Credit_3]
const FULL_MOON = `data:image/svg+xml,${encodeURIComponent(brandResources.svg.Daily_Check_Last_Fast)}`
const TICK_PX = 20

interface NightTilesProps {
  log: RewardLog
  /** Stands on the nights that are done. */
  tick?: IconName
}

/** The week of check-ins: what each night has brought or will bring. A coin turns into a tick when its night is done. */
export function NightTiles({ log, tick = 'base-success-disable' }: NightTilesProps) {
  const { cycleInfos, continuousDays } = log
  const last = cycleInfos.at(-1)
  const isFullMoon = last !== undefined && last.dayForWeek === continuousDays
  return (
    <ol className={styles.nights}>
      {listNights(log).map(({ day, credits, isPast, isToday, pile }) => (
        <li
          key={day}
          className={classNames(isPast && styles.past, isToday && styles.today)}
          aria-current={isToday ? 'date' : undefined}
        >
          <span className={styles.sign}>
            <img src={PILES[pile - 1]} alt="" data-pile={pile} />
            <SvgIcon icon={tick} size={TICK_PX} />
          </span>
          <bdi>+{formatNumber(credits)}</bdi>
        </li>
      ))}
      <li
        className={classNames(styles.full, isFullMoon && styles.today)}
        aria-current={isFullMoon ? 'date' : undefined}
      >
        <span className={styles.sign}>
          <img src={FULL_MOON} alt="" />
        </span>
        {last && <bdi>+{formatNumber(last.count)}</bdi>}
      </li>
    </ol>
  )
}
