/*
 * Asks the user to confirm before a follow ends. The popup changes nothing itself: confirming
 * calls the function its opener gave, and both buttons close it.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'

/**
 * Drops the promise, so it can serve as a click handler that returns nothing.
 */
const close = () => void popStack(PopupId.CancelFollowPopup)

export interface CancelFollowPopupProps {
  name: string
  confirmCallback: () => void
}

/** Asks before the user ceases to follow somebody. */
export function CancelFollowPopup({ name, confirmCallback }: CancelFollowPopupProps) {
  // The callback is not waited for. The popup closes at once, whatever becomes of a request it
  // started.
  function confirm() {
    confirmCallback()
    close()
  }

  return (
    <DialogContent
      title={i18n.get('CancelFollowPopup_Content_Text', { name })}
      actions={
        <>
          <Button type="function" size="large" onClick={close}>
            {i18n.get('PostDetails_More_DeletePopup_Cancel_Button')}
          </Button>
          <Button type="secondary" size="large" onClick={confirm}>
            {i18n.get('CancelFollowPopup_Button_Confirm_Text')}
          </Button>
        </>
      }
    />
  )
}
