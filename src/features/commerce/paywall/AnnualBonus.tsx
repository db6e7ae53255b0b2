/*
 * Shows the credits that come with a yearly plan, as a number that runs from 1 up to
 * `creditCount`, next to a ticking clock. The amount comes from the experiments' store, the
 * clock's settings from `ANNUAL_COUNTDOWN`, which is exported so that other views can count by the
 * same stored target.
 */
import { useStore } from 'zustand'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { useCountdown } from '#/domain/plans/offers/useCountdown'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import styles from './AnnualBonus.module.css'
import { RunningNumber } from './RunningNumber'

/** Shared by all that names the bonus, so that the same time is left everywhere. */
export const ANNUAL_COUNTDOWN = {
  localTargetTimeId: STORAGE_KEYS.UPGRADE_TO_ANNUAL_POPUP_COUNTDOWN,
  duration: 3,
  isLoop: true,
}

/** Credits that come with a year of Plus. */
export function AnnualBonus() {
  const creditCount = useStore(commercialStore, state => state.upgradeToAnnualGuide.creditCount)
  // The hook also returns the time left, which is not read here: the line stays in view whatever
  // the clock says.
  const [{ hours, minutes, seconds }] = useCountdown(ANNUAL_COUNTDOWN)
  return (
    <p className={styles.bonus}>
      <span>
        {i18n.get('Commercial_Upgrade_Annual_Desc')}
        <b>
          +<RunningNumber start={1} end={creditCount} />
        </b>
        <img src={brandResources.image.Power_24px} alt="" />
      </span>
      <span>
        {i18n.get('Commercial_Upgrade_Annual_Tag_Desc')}
        <b role="timer" dir="ltr">
          {hours}:{minutes}:{seconds}
        </b>
      </span>
    </p>
  )
}
