/*
 * Shows a timed checklist while the first picture is awaited. One counter drives the page: a chain
 * of one-second timers raises it, and each row compares its index with it to show a spinner or a
 * check mark. When the counter reaches the number of steps, a second effect takes over, opening
 * the plan offer and then closing this popup. The progress follows the clock alone, not any reply.
 */
import { useEffect, useState } from 'react'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { openStack, popStack } from '#/navigation/popupStack'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './OnboardingGenerateLoading.module.css'

/**
 * The three steps end about 3000 ms after mounting; the offer follows at about 4000 ms and the
 * close at about 4300 ms.
 */
const STEP_MS = 1000
const PAYWALL_DELAY_MS = 1000
/**
 * Counted from the same moment as the offer's delay, so this popup goes 300 ms after the offer
 * opens.
 */
const CLOSE_DELAY_MS = 1300

/** Each step while it runs and when it is done. */
const STEPS: [running: TextKey, done: TextKey][] = [
  ['Onboarding_Generating_Text1', 'Onboarding_Generate_Text1'],
  ['Onboarding_Generating_Text2', 'Onboarding_Generate_Text2'],
  ['Onboarding_Generating_Text3', 'Onboarding_Generate_Text3'],
]

/** Once for each user is enough. */
function offerPlan(): void {
  if (localStorage.getItem(STORAGE_KEYS.ONBOARDING_PURCHASE_SHOW) === 'true') return
  openStack(PopupId.AppPurchasePageOnboarding, { infoType: 'onboard_first' })
}

export interface OnboardingGenerateLoadingProps {
  backgroundImage: string
  videoPoster: string
  /** The photo that the user gave. */
  photoUrl?: string
}

/** The steps towards the first picture; the offer of a plan follows them. */
export function OnboardingGenerateLoading(props: OnboardingGenerateLoadingProps) {
  const { backgroundImage, videoPoster, photoUrl } = props
  // At 1 the first row is checked and the other two still spin.
  const [doneCount, setDoneCount] = useState(0)
  const isDone = doneCount === STEPS.length

  useEffect(() => {
    // Without this stop the counter would pass the length and isDone would turn false again.
    if (isDone) return
    const timer = setTimeout(() => setDoneCount(doneCount + 1), STEP_MS)
    return () => clearTimeout(timer)
  }, [doneCount, isDone])

  useEffect(() => {
    if (!isDone) return
    const timers = [
      setTimeout(offerPlan, PAYWALL_DELAY_MS),
      setTimeout(() => void popStack(PopupId.OnboardingGenerateLoading), CLOSE_DELAY_MS),
    ]
    // Leaving early cancels both timers, so no offer opens afterwards.
    return () => timers.forEach(clearTimeout)
  }, [isDone])

  return (
    <div className={styles.page}>
      <BaseImage src={backgroundImage || videoPoster} alt="" className={styles.background} />
      {isDone && <div className={styles.mask} />}
      {!isDone && photoUrl && <BaseImage src={photoUrl} alt="" className={styles.photo} />}
      <section className={styles.steps}>
        <h1>{i18n.get(isDone ? 'Onboarding_Generate_Title' : 'Onboarding_Generating_Title')}</h1>
        <ol>
          {STEPS.map(([running, done], at) => (
            <li key={running}>
              {at < doneCount ? (
                <SvgIcon icon="toast-success" size={20} />
              ) : (
                <Spinner size={18} color="var(--purple-500)" />
              )}
              {i18n.get(at < doneCount ? done : running)}
            </li>
          ))}
        </ol>
      </section>
    </div>
  )
}
