/*
 * Asks once more before the account is deleted, and reports either answer to the tracker.
 * Cancelling only takes this dialog off the stack. Confirming runs `deleteAccount`, which touches
 * local state only after the server has agreed, and then leaves for the start page.
 */
import { useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { userMarketApi } from '#/foundation/api/userMarketApi'
import { authEvents } from '#/foundation/events/authEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { redirectTo } from '#/foundation/i18n/localeNavigation'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import styles from './DeleteNoticePopup.module.css'

export function DeleteNoticePopup() {
  const [isBusy, setIsBusy] = useState(false)

  function keepAccount() {
    tracker.action.account_delete_confirm({ is_confirm: false })
    popStack(PopupId.DeleteNoticePopup)
  }

  async function confirm() {
    tracker.action.account_delete_confirm({ is_confirm: true })
    // The button shows as loading until the request is answered. A refusal ends in a toast with
    // the dialog still open, so the user can try again or cancel.
    setIsBusy(true)
    await deleteAccount().catch(error => Toast.error(errorText(error)))
    setIsBusy(false)
  }

  return (
    <DialogContent
      title={i18n.get('Delete_Notice_Title')}
      isStacked
      actions={
        <>
          <Button type="danger" size="large" loading={isBusy} onClick={confirm}>
            {i18n.get('Delete_Notice_Confirm_Button')}
          </Button>
          <Button size="large" onClick={keepAccount}>
            {i18n.get('Common_Cancel_Action')}
          </Button>
        </>
      }
    >
      <ul className={styles.consequences}>
        <li>{i18n.getHtml('Delete_Notice_Tip1')}</li>
        <li>{i18n.get('Delete_Notice_Tip2')}</li>
      </ul>
    </DialogContent>
  )
}

/** Deletes the signed-in account and starts anew. Rejects with the reply when the server refuses. */
async function deleteAccount(): Promise<void> {
  const reply = await userMarketApi.deleteAccount()
  // A refusal arrives as a reply with a code other than 0, not as a rejection. Throwing here,
  // before the lines below, keeps the user signed in when the account still exists.
  if (reply.code !== 0) throw reply
  // Listeners hear of the logout while the store still holds the user; only then is it emptied and
  // the page left.
  authEvents.emit('loggedOut', { tabIndex: 0 })
  useUserStore.getState().clearUserInfo()
  redirectTo('/')
}
