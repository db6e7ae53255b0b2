import type { DropLine } from '#/domain/workflows/model/placeNodes'
import { FLOW_LAYOUT } from '#/domain/workflows/model/rows'
import styles from './DropIndicatorLine.module.css'

/** Marks the gap that will open for a node. */
export const DropIndicatorLine = ({ line: { direction, position } }: { line: DropLine }) => (
  <div
    className={styles.line}
    data-direction={direction}
    style={{
      transform: `translate(${position.x}px, ${position.y}px)`,
      width: direction === 'horizontal' ? FLOW_LAYOUT.FLOW_WIDTH : undefined,
    }}
  />
)
