import { classNames } from '#/ui-kit/classNames'
import { GenerateWaitMask, type GenerateWaitMaskProps } from './GenerateWaitMask'
import styles from './overlays.module.css'
import { WaitingMoon } from './WaitingMoon'

/** Lies where a result will be: the moon is painted there until it has come. */
export function GeneratingOverlay({ className, ...progress }: GenerateWaitMaskProps) {
  return (
    <div className={classNames(styles.generating, className)} data-tone="night">
      <WaitingMoon className={styles.moon} />
      <GenerateWaitMask {...progress} isBrief className={styles.progress} />
    </div>
  )
}
