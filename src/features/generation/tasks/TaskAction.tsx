/*
 * Shows the sheet of further actions for one result: download, if there is something to save, and
 * delete. The sheet holds no state; downloading is left to the caller's function and deleting to
 * askToDeleteResult, which gets the whole result.
 */
import { askToDeleteResult } from '#/domain/runs/actions/askToDeleteResult'
import type { Result } from '#/domain/runs/model/readResult'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { SheetRow } from '#/ui-kit/feedback/SheetRow'
import styles from './TaskAction.module.css'

export interface TaskActionProps {
  /** The picture that is shown. */
  imageInfo: Result
  /** There is something to download. */
  taskSuccess: boolean
  /**
   * Called on a press of the download row. The sheet does not close itself then, so closing is up
   * to this function.
   */
  downloadFunc: () => void
}

/**
 * The promise of popStack is dropped, so nothing here waits for the sheet to be gone.
 */
const close = () => void popStack(PopupId.TaskAction)

/** What else one can do with a result. */
export function TaskAction({ imageInfo, taskSuccess, downloadFunc }: TaskActionProps) {
  return (
    <div className={styles.sheet}>
      <SheetHeader title={i18n.get('Business_More_Action')} onClose={close} />
      {taskSuccess && (
        <SheetRow
          icon="base-download"
          title={i18n.get('Tasklist_More_Download_Button')}
          onClick={downloadFunc}
        />
      )}
      <SheetRow
        icon="base-delete"
        title={i18n.get('Tasklist_More_Delete_Button')}
        onClick={() => askToDeleteResult(imageInfo)}
      />
    </div>
  )
}
