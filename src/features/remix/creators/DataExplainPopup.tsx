/*
 * Explains the figures of the creator center in a dialog of four translated lines, with one button
 * that takes it off the popup stack. It keeps no state and requests nothing.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import styles from './DataExplainPopup.module.css'

/**
 * Shown in this order. Each key also identifies its list item, so none may appear twice.
 */
const LINES = [
  'Creator_Center_DataDescription2',
  'Creator_Center_DataDescription3',
  'Creator_Center_DataDescription4',
  'Creator_Center_DataDescription5',
] as const

/** Where a creator's figures come from. */
export const DataExplainPopup = () => (
  <DialogContent
    title={i18n.get('Creator_Center_DataDescription1')}
    actions={
      <Button size="large" block onClick={() => popStack(PopupId.DataExplainPopup)}>
        {i18n.get('Build_Upgrade_Close_Button')}
      </Button>
    }
  >
    <ul className={styles.lines}>
      {LINES.map(line => (
        <li key={line}>{i18n.get(line)}</li>
      ))}
    </ul>
  </DialogContent>
)
