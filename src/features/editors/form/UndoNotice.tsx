import { i18n } from '#/foundation/i18n/i18n'
import styles from './UndoNotice.module.css'

/** Something was deleted, and can still be had again. */
export const UndoNotice = ({ onUndo }: { onUndo: () => void }) => (
  <span className={styles.words}>
    {i18n.get('Common_Delete_Toast')}
    <button type="button" className={styles.undo} onClick={onUndo}>
      {i18n.get('Workflow_NodeDetail_Canvas_Tips_Undo')}
    </button>
  </span>
)
