import { useEffect } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { MoonPhase } from '#/ui-kit/feedback/MoonPhase'
import styles from './CreatorEventCountdown.module.css'
import { useCreatorActivityStore } from './useCreatorActivityStore'
import { useSubmissionTime } from './useSubmissionTime'

declare global {
  interface Window {
    /** For testers: when submissions end. There while a countdown shows. */
    CREATOR_BANNER_CONFIG?: { creatorBannerDate: string; setCreatorBannerDate: (date: string) => void }
  }
}

const ALMOST_FULL = 0.75

interface CreatorEventCountdownProps {
  /** Where it stands: on a banner, on a picture, or in a header of paper. */
  type?: 'banner' | 'title' | 'titleFix'
}

/** How long apps can still be sent to the creator contest, and then what happens with them. */
export function CreatorEventCountdown({ type = 'banner' }: CreatorEventCountdownProps) {
  const isActivityEnded = useCreatorActivityStore(state => state.isActivityEnded)
  return isActivityEnded ? null : <RunningCountdown type={type} />
}

function RunningCountdown({ type }: Required<CreatorEventCountdownProps>) {
  const isPublicEnded = useCreatorActivityStore(state => state.isPublicEnded)
  const { days, hours, minutes } = useSubmissionTime()
  useTesterHook()

  if (Number(days) + Number(hours) + Number(minutes) === 0) {
    return (
      <span className={styles.phase} data-type={type}>
        <MoonPhase phase={isPublicEnded ? 1 : ALMOST_FULL} size={18} />
        {i18n.get(isPublicEnded ? 'Creator_Event_Announced' : 'Creator_Event_Judging')}
      </span>
    )
  }
  return (
    <span role="timer" className={styles.clock} data-type={type}>
      <b>{days}</b>d<b>{hours}</b>h<b>{minutes}</b>min
    </span>
  )
}

/** Lets testers move the end of submissions while a countdown shows. */
function useTesterHook(): void {
  const date = useCreatorActivityStore(state => state.submissionEndDate)
  useEffect(() => {
    window.CREATOR_BANNER_CONFIG = {
      creatorBannerDate: date,
      setCreatorBannerDate: next => {
        console.log('The creator contest takes apps until', next)
        useCreatorActivityStore.getState().setSubmissionEndDate(next)
      },
    }
    return () => {
      delete window.CREATOR_BANNER_CONFIG
    }
  }, [date])
}
