import type { ReactNode } from 'react'
import { GenerateWaitMask, type GenerateWaitMaskProps } from './GenerateWaitMask'
import { WaitingMoon } from './WaitingMoon'
import styles from './WaitingShow.module.css'

interface WaitingShowProps extends GenerateWaitMaskProps {
  /** Something to do meanwhile. The moon makes room for it. */
  children?: ReactNode
}

/** What one looks at while something is made: the moon, what is happening, and how far it is. */
export function WaitingShow({ children, ...progress }: WaitingShowProps) {
  return (
    <div className={styles.show} data-has-more={Boolean(children) || undefined}>
      <WaitingMoon className={styles.moon} />
      <GenerateWaitMask {...progress} />
      {children}
    </div>
  )
}
