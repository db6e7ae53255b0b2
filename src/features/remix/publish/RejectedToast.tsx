import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'

/** Says that something may not be published. */
export const RejectedToast = () => (
  <DialogContent
    title={i18n.get('Profile_Rejected')}
    actions={
      <Button type="danger" size="large" block onClick={() => popStack(PopupId.RejectedToast)}>
        {i18n.get('Profile_Confirm')}
      </Button>
    }
  >
    {i18n.get('Profile_Rejected_Reason')}
  </DialogContent>
)
