/*
 * Renders one hidden icon straight into the body, where flyTaskToEntrance finds it by id and no
 * surrounding box can clip its flight.
 */
import { createPortal } from 'react-dom'
import { ElementId } from '#/foundation/markers'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './FlyingTask.module.css'

const ICON_PX = 20

/** Waits, unseen, for `flyTaskToEntrance`. */
export function FlyingTask() {
  return createPortal(
    <span id={ElementId.flyingTask} className={styles.task} hidden aria-hidden="true">
      <SvgIcon icon="base-task" size={ICON_PX} />
    </span>,
    document.body,
  )
}
