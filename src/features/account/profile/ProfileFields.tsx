/*
 * Lays out the form for a profile on top of a `ProfileDraft`, which holds the values and takes the
 * changes. Edits go straight to the draft's setters, so the form itself has no state and does not
 * save. The phone number or e-mail address is shown for information and cannot be edited. `Field`
 * ties each label to its input.
 */
import { type ReactNode, useId } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { TextArea } from '#/ui-kit/controls/TextArea'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { AvatarPicker } from './AvatarPicker'
import styles from './ProfileFields.module.css'
import type { ProfileDraft } from './useProfileDraft'

/**
 * Handed to the input as its limit; the draft separately says through `isNamed` whether the name
 * will do.
 */
const NAME_MAX_LENGTH = 20
const INTRODUCTION_MAX_LENGTH = 200

/** The picture, the name and a few words. */
export function ProfileFields({ draft, avatarSize }: { draft: ProfileDraft; avatarSize: number }) {
  // The picture, the ids and the contact come from `userInfo`, while the name and introduction
  // come from the draft itself. The contact's label and value both depend on `phone`: with a
  // number the phone shows, otherwise the e-mail address.
  const { userInfo } = draft
  return (
    <>
      <div className={styles.avatar}>
        <AvatarPicker
          avatarSrc={userInfo.userImage}
          userName={userInfo.userName}
          userId={userInfo.userId}
          size={avatarSize}
          disabled={draft.isSaving}
          onChange={draft.setImage}
        />
      </div>
      <Field label={i18n.get('UserSettingModal_Name_Label')}>
        {id => (
          <TextInput
            id={id}
            value={draft.name}
            maxLength={NAME_MAX_LENGTH}
            autoComplete="nickname"
            verifyFn={() => draft.isNamed}
            verifyText={i18n.get('UserSettingModal_NoEmpty_Toast')}
            onChange={event => draft.setName(event.target.value)}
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
            value={draft.introduction}
            rows={5}
            maxLength={INTRODUCTION_MAX_LENGTH}
            placeholder={i18n.get('PersonalCenter_Profile_Introduction')}
            onChange={event => draft.setIntroduction(event.target.value)}
          />
        )}
      </Field>
    </>
  )
}

/**
 * Takes a function as its child, because the id is made in here and the input needs the same one
 * as the label.
 */
function Field({ label, children }: { label: string; children: (id: string) => ReactNode }) {
  // Differs for each field on the page, so a tap on a label focuses its own input even if the form
  // is shown twice.
  const id = useId()
  return (
    <div className={styles.field}>
      <label htmlFor={id}>{label}</label>
      {children(id)}
    </div>
  )
}
