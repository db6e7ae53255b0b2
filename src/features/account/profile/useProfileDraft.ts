/*
 * Holds the edited name, introduction and picture in state and compares them with the given
 * `userInfo` on each render. What differs becomes the request: `save` checks it, `sendChanges`
 * posts it, refreshes the user, closes the popup and tells listeners through `contentEvents`. A
 * refused or failed request ends as a toast, and the draft keeps its values for another try.
 */
import { useState } from 'react'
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

/** Only what has changed; the names are those of the request's fields. */
type ProfileChanges = { name?: string; introduce?: string; image?: File }

/** What somebody changes in their profile, until it is saved. Then its screen closes. */
export function useProfileDraft(userInfo: Partial<UserInfo>) {
  const popupKey = useInPopup()
  const savedIntroduction = userInfo.introduce ?? ''
  const [name, setName] = useState(userInfo.userName ?? '')
  const [introduction, setIntroduction] = useState(savedIntroduction)
  const [image, setImage] = useState<File>()
  const [isSaving, setIsSaving] = useState(false)

  // Spreading `false` or `undefined` adds no field, so equal values stay out. With the
  // introduction changed from 'Hi' to '', this is `{ introduce: '' }`: emptying it is a change
  // too. A picked image counts without any comparison.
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
    // The `catch` turns a rejection into a toast, so the next line also runs after a failure and
    // the button doesn't stay busy.
    await sendChanges(changes, popupKey).catch(error => Toast.error(errorText(error)))
    setIsSaving(false)
  }

  return {
    userInfo,
    name,
    introduction,
    setName,
    setIntroduction,
    setImage,
    isNamed,
    hasChanged,
    isSaving,
    save,
  }
}

export type ProfileDraft = ReturnType<typeof useProfileDraft>

async function sendChanges(changes: ProfileChanges, popupKey: string | boolean): Promise<void> {
  const form = new FormData()
  for (const [field, value] of Object.entries(changes)) form.append(field, value)
  const reply = await userMarketApi.editAccounts(form)
  if (reply.code !== 0) throw reply

  // The profile is saved by now; a failed refresh must not show up as a failed save.
  refreshUserInfo().catch(() => {})
  Toast.success(reply.msg)
  const { stack } = usePopupStackStore.getState()
  // The user may have gone back before the answer, and be editing anew by now.
  if (stack.some(({ key }) => key === popupKey)) popStack(PopupId.UserInfoEditPopup)
  contentEvents.emit('profileSaved', reply.data)
}
