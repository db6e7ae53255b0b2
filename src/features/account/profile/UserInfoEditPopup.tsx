import { type ReactNode, useId, useState } from 'react'
import { refreshUserInfo } from '#/account/refreshUserInfo'
import type { UserInfo } from '#/foundation/api/records/people'
import { userMarketApi } from '#/foundation/api/userMarketApi'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { Toast } from '#/foundation/util/Toast'
import { popStack, usePopupStackStore } from '#/navigation/popupStack'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { TextArea } from '#/ui-kit/controls/TextArea'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { AvatarPicker } from './AvatarPicker'
import styles from './UserInfoEditPopup.module.css'

const NAME_MAX_LENGTH = 20
const INTRODUCTION_MAX_LENGTH = 200
const AVATAR_PX = 160

/** Only what has changed; the names are those of the request's fields. */
type ProfileChanges = { name?: string; introduce?: string; image?: File }

export function UserInfoEditPopup({ userInfo }: { userInfo: Partial<UserInfo> }) {
  const popupKey = useInPopup()
  const closePage = usePopupBack(PopupId.UserInfoEditPopup, '/user')
  const savedIntroduction = userInfo.introduce ?? ''
  const [name, setName] = useState(userInfo.userName ?? '')
  const [introduction, setIntroduction] = useState(savedIntroduction)
  const [image, setImage] = useState<File>()
  const [isSaving, setIsSaving] = useState(false)

  const changes: ProfileChanges = {
    ...(name !== userInfo.userName && { name }),
    ...(introduction !== savedIntroduction && { introduce: introduction }),
    ...(image && { image }),
  }
  const hasChanged = Object.keys(changes).length > 0
  const isNamed = name.trim() !== ''

  async function save() {
    if (!hasChanged) return
    if (!isNamed) {
      Toast.error(i18n.get('UserSettingModal_NoEmpty_Toast'))
      return
    }
    setIsSaving(true)
    await sendChanges(changes, popupKey).catch(error => Toast.error(errorText(error)))
    setIsSaving(false)
  }

  return (
    <main className={styles.page}>
      <Header title={i18n.get('Profile_Editprofile_Button')} onBack={closePage} />
      <div className={styles.form}>
        <div className={styles.avatar}>
          <AvatarPicker
            avatarSrc={userInfo.userImage}
            userName={userInfo.userName}
            userId={userInfo.userId}
            size={AVATAR_PX}
            disabled={isSaving}
            onChange={setImage}
          />
        </div>
        <Field label={i18n.get('UserSettingModal_Name_Label')}>
          {id => (
            <TextInput
              id={id}
              value={name}
              maxLength={NAME_MAX_LENGTH}
              autoComplete="nickname"
              verifyFn={() => isNamed}
              verifyText={i18n.get('UserSettingModal_NoEmpty_Toast')}
              onChange={event => setName(event.target.value)}
            />
          )}
        </Field>
        <Field label={i18n.get(userInfo.phone ? 'Login_Phone_Tab' : 'Login_Email_Tab')}>
          {id => <TextInput id={id} value={userInfo.phone || userInfo.email} disabled />}
        </Field>
        <Field label={i18n.get('UserSettingModal_Introduction_Label')}>
          {id => (
            <TextArea
              id={id}
              value={introduction}
              rows={5}
              maxLength={INTRODUCTION_MAX_LENGTH}
              placeholder={i18n.get('PersonalCenter_Profile_Introduction')}
              onChange={event => setIntroduction(event.target.value)}
            />
          )}
        </Field>
      </div>
      <footer className={styles.footer}>
        <Button
          size="large"
          block
          disabled={!hasChanged}
          interactiveDisabled
          loading={isSaving}
          onClick={save}
        >
          {i18n.get('Common_Save_Action')}
        </Button>
      </footer>
    </main>
  )
}

function Field({ label, children }: { label: string; children: (id: string) => ReactNode }) {
  const id = useId()
  return (
    <div className={styles.field}>
      <label htmlFor={id}>{label}</label>
      {children(id)}
    </div>
  )
}

async function sendChanges(changes: ProfileChanges, popupKey: string | boolean): Promise<void> {
  const form = new FormData()
  for (const [field, value] of Object.entries(changes)) form.append(field, value)
  const reply = await userMarketApi.editAccounts(form)
  if (reply.code !== 0) throw reply

  refreshUserInfo().catch(() => {})
  Toast.success(reply.msg)
  const { stack } = usePopupStackStore.getState()
  // The user may have gone back before the answer, and be editing anew by now.
  if (stack.some(({ key }) => key === popupKey)) popStack(PopupId.UserInfoEditPopup)
  contentEvents.emit('profileSaved', reply.data)
}
