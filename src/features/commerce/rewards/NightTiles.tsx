/*
 * Draws the nights of a check-in cycle as a list, with the last night set apart as a full moon.
 * The reward log is the only source of progress: listNights turns it into the ordinary tiles, and
 * the closing tile is worked out here from the last entry of the cycle. Nothing is kept between
 * renders, so a caller can show another state by handing in a changed log.
 */
import type { RewardLog } from '#/foundation/api/records/plans'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import oneCoin from '#brand/Daily_Check_Credit_1.svg?url&no-inline'
import twoCoins from '#brand/Daily_Check_Credit_2.svg?url&no-inline'
import threeCoins from '#brand/Daily_Check_Credit_3.svg?url&no-inline'
import fullMoon from '#brand/Daily_Check_Last_Fast.svg?url&no-inline'
import { listNights } from './listNights'
import styles from './NightTiles.module.css'

/**
 * Piles count from 1, hence the index of pile - 1. Credits of 2 2 3 3 5 5 before the last night
 * draw piles 1 1 2 2 3 3.
 */
const PILES = [oneCoin, twoCoins, threeCoins]
const TICK_PX = 20

interface NightTilesProps {
  /**
   * Its continuousDays decides which tiles are done. The check-in popup passes a copy that lags
   * one day behind until its moon starts to fill.
   */
  log: RewardLog
  /** Stands on the nights that are done. */
  tick?: IconName
}

/** The week of check-ins: what each night has brought or will bring. A coin turns into a tick when its night is done. */
export function NightTiles({ log, tick = 'base-success-disable' }: NightTilesProps) {
  const { cycleInfos, continuousDays } = log
  const last = cycleInfos.at(-1)
  // The closing tile is today's once the day count reaches the last entry's dayForWeek, such as 7
  // of 7. With an empty cycle last is undefined: the moon is still drawn, but without a number or
  // a highlight.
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
            <SvgIcon
              icon={tick}
              size={TICK_PX}
              aria-label={isPast ? i18n.get('Checkin_Night_Done') : undefined}
            />
          </span>
          <bdi>+{formatNumber(credits)}</bdi>
        </li>
      ))}
      <li
        className={classNames(styles.full, isFullMoon && styles.today)}
        aria-current={isFullMoon ? 'date' : undefined}
      >
        <span className={styles.sign}>
          <img src={fullMoon} alt="" />
        </span>
        {last && <bdi>+{formatNumber(last.count)}</bdi>}
      </li>
    </ol>
  )
}
