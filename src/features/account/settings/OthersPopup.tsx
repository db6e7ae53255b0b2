/*
 * Shows whose account it is and, below, the row that leads to deleting it. A tap deletes nothing
 * yet: it puts `DeleteNoticePopup` on top of this page, where the user confirms, or cancels and is
 * back here.
 */
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import styles from './OthersPopup.module.css'
import { Person } from './Person'
import { SettingMenuRow } from './SettingMenuRow'

export function OthersPopup() {
  const closePage = usePopupBack(PopupId.OthersPopup, '/')

  function openDeletion() {
    openStack(PopupId.DeleteNoticePopup)
    tracker.action.account_delete_button_click({})
  }

  return (
    <main className={styles.page}>
      <Header title={i18n.get('Commercial_Others')} onBack={closePage} />
      <Person />
      <SettingMenuRow
        icon="base-delete"
        title={i18n.get('Commercial_Delete_Account')}
        onClick={openDeletion}
      />
    </main>
  )
}
