import type { ReactNode } from 'react'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './BoardSkeleton.module.css'
import board from './FlowGraphBoard.module.css'

/** The board while its workflow is on the way, with a word for who waits longer. */
export const BoardSkeleton = ({ children }: { children?: ReactNode }) => (
  <div className={`${board.board} ${styles.board}`} dir="ltr" aria-busy>
    <div className={`${board.ground} ${styles.ground}`}>
      <div className={`${board.shore} ${styles.inputs}`}>
        <Skeleton shape="picture" className={styles.input} />
        <Skeleton shape="picture" className={styles.input} />
      </div>
      <div className={styles.work}>
        <Skeleton shape="picture" className={styles.card} />
        <Skeleton shape="picture" className={styles.card} />
      </div>
      <p dir="auto" className={styles.word}>
        {children}
      </p>
    </div>
  </div>
)
