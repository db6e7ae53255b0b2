/*
 * Draws the page for editing a profile and leaves the work to the draft. `useProfileDraft` holds
 * the edited values, `ProfileFields` gets the whole draft to show and change them, and the button
 * calls `draft.save`. The button counts as disabled while nothing differs from `userInfo`. No
 * closing after a save happens here, because the draft takes the popup off the stack itself.
 */
import type { UserInfo } from '#/foundation/api/records/people'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { ProfileFields } from './ProfileFields'
import styles from './UserInfoEditPopup.module.css'
import { useProfileDraft } from './useProfileDraft'

const AVATAR_PX = 160

export function UserInfoEditPopup({ userInfo }: { userInfo: Partial<UserInfo> }) {
  const closePage = usePopupBack(PopupId.UserInfoEditPopup, '/user')
  const draft = useProfileDraft(userInfo)
  return (
    <main className={styles.page}>
      <Header title={i18n.get('Profile_Editprofile_Button')} onBack={closePage} />
      <div className={styles.form}>
        <ProfileFields draft={draft} avatarSize={AVATAR_PX} />
      </div>
      <footer className={styles.footer}>
        <Button
          size="large"
          block
          disabled={!draft.hasChanged}
          interactiveDisabled
          loading={draft.isSaving}
          onClick={draft.save}
        >
          {i18n.get('Common_Save_Action')}
        </Button>
      </footer>
    </main>
  )
}
