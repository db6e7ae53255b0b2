import { create } from 'zustand'
import { onUserChange } from '#/account/onUserChange'
import type { DigitalAvatar } from '#/foundation/api/records/files'

interface FormAvatarStore {
  /** The avatar that was picked last; marked when the list opens again. */
  formDigitalAvatar?: DigitalAvatar
  setFormDigitalAvatar: (avatar?: DigitalAvatar) => void
}

export const useFormAvatarStore = create<FormAvatarStore>()(set => ({
  formDigitalAvatar: undefined,
  setFormDigitalAvatar: formDigitalAvatar => set({ formDigitalAvatar }),
}))

onUserChange(() => useFormAvatarStore.getState().setFormDigitalAvatar(undefined))
