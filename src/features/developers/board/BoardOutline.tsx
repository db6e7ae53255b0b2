/*
 * Draws still grey shapes in the layout of the board, borrowing the style sheets of Board and
 * Overview so that the real content can take their place with little movement.
 */
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './Board.module.css'
import overview from './Overview.module.css'

/**
 * The widths are the React keys, too, so no two may be equal.
 */
const TAB_WIDTHS = [88, 76, 92, 58]
/**
 * As many as the figures that Overview lists.
 */
const FIGURES = 4

/** What is a developer's own until its code has come. */
export const BoardOutline = () => (
  <div className={styles.board} aria-busy="true">
    <div className={styles.names}>
      {TAB_WIDTHS.map(width => (
        <Skeleton key={width} width={width} height={12} isStill />
      ))}
    </div>
    <div className={styles.panel}>
      <div className={overview.welcome}>
        <Skeleton width={96} isStill isInText />
      </div>
      <div className={overview.figures}>
        {repeat(FIGURES, index => (
          <div key={index}>
            <Skeleton width="50%" isStill style={{ marginBlock: 4 }} />
            <Skeleton width="70%" height={14} isStill style={{ marginBlock: 13 }} />
          </div>
        ))}
      </div>
    </div>
  </div>
)
