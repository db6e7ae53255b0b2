/*
 * Frames the profile fields as a dialog with cancel and save. Cancel only pops the popup and never
 * calls the draft's save.
 */
import type { UserInfo } from '#/foundation/api/records/people'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { ProfileFields } from '../profile/ProfileFields'
import { useProfileDraft } from '../profile/useProfileDraft'
import styles from './ProfileEditDialog.module.css'

const AVATAR_PX = 120

export function ProfileEditDialog({ userInfo }: { userInfo: Partial<UserInfo> }) {
  // The fields and the save button share this one draft: what is edited above decides through
  // hasChanged whether saving is possible, and isSaving shows the button as loading meanwhile. A
  // second draft for the footer wouldn't see the edits.
  const draft = useProfileDraft(userInfo)
  return (
    <section className={styles.card}>
      <h1 className={styles.title}>{i18n.get('Profile_Editprofile_Text')}</h1>
      <div className={styles.fields}>
        <ProfileFields draft={draft} avatarSize={AVATAR_PX} />
      </div>
      <footer className={styles.footer}>
        <Button type="function" onClick={() => void popStack(PopupId.UserInfoEditPopup)}>
          {i18n.get('Common_Cancel_Action')}
        </Button>
        <Button disabled={!draft.hasChanged} loading={draft.isSaving} onClick={draft.save}>
          {i18n.get('Common_Save_Action')}
        </Button>
      </footer>
    </section>
  )
}
