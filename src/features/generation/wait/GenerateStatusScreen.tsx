/*
 * Draws the full waiting screen: a header, the moon with the progress over it, and, if the caller
 * offers it, a button to look at the result later. Props that are not about leaving or the header
 * go on to `GenerateWaitMask` unchanged. Pressing the button starts the flight to the task
 * entrance before the caller is told to leave.
 */
import type { MouseEvent, ReactNode } from 'react'
import { flyTaskToEntrance } from '#/domain/runs/start/flyTaskToEntrance'
import { tryOpenViewLaterGuide } from '#/domain/runs/tasks/tryOpenViewLaterGuide'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import styles from './GenerateStatusScreen.module.css'
import { GenerateWaitMask, type GenerateWaitMaskProps } from './GenerateWaitMask'
import { WaitingMoon } from './WaitingMoon'

/** There is always a way to leave. */
type WaysOut =
  { onBack: () => void; onViewLater?: () => void } | { onBack?: () => void; onViewLater: () => void }

/**
 * The intersection makes the compiler refuse a screen with neither `onBack` nor `onViewLater`.
 */
export type GenerateStatusScreenProps = WaysOut &
  GenerateWaitMaskProps & {
    /** Stands at the end of the header. */
    headerEnd?: ReactNode
  }

/** The whole screen while something is made. */
export function GenerateStatusScreen({
  onBack,
  onViewLater,
  headerEnd,
  ...progress
}: GenerateStatusScreenProps) {
  function viewLater({ currentTarget }: MouseEvent) {
    // The button is measured and its corner stored before the flight starts and before
    // `onViewLater`, which may remove this screen.
    const { left, top } = currentTarget.getBoundingClientRect()
    useTaskStore.setState({ animateStartPos: [left, top] })
    flyTaskToEntrance('h5')
    onViewLater?.()
    tryOpenViewLaterGuide()
  }

  return (
    <div className={styles.screen} data-tone="night">
      <Header onBack={onBack} end={headerEnd} className={styles.header} />
      <div className={styles.show}>
        <WaitingMoon />
        <GenerateWaitMask {...progress} />
      </div>
      {onViewLater && (
        <div className={styles.leave}>
          <p>{i18n.get('Generate_Result_Minimize_Desc')}</p>
          <Button type="dark_secondary" size="large" block onClick={viewLater}>
            {i18n.get('Generate_Result_Minimize_Button')}
          </Button>
        </div>
      )}
    </div>
  )
}
