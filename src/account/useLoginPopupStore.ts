import { create } from 'zustand'
import type { UserInfo } from '#/foundation/api/records/people'

export enum LoginAlertType {
  register = 'register',
  invite = 'invitation',
  /** Also the name of the address parameter that carries an invitation. */
  newInvitation = 'share_token',
}

type LoginStep = 'login' | 'verify' | 'reset'

type LoginFlow = {
  currentAction: LoginStep
  inputEmail?: string
  inputPassword?: string
  alertType?: LoginAlertType
  method: string
  /** The action that asked for the login. */
  onSuccess: (user: UserInfo) => void
}

type LoginPopupStore = LoginFlow & {
  onChangeSet: (changes: Partial<LoginFlow>) => void
  resetData: () => void
  /** Hands the pending action out once. */
  takePendingAction: () => LoginFlow['onSuccess']
}

const doNothing = () => {}

const NEW_FLOW: LoginFlow = {
  currentAction: 'login',
  inputEmail: undefined,
  inputPassword: undefined,
  alertType: undefined,
  method: 'email',
  onSuccess: doNothing,
}

/** The sign-in under way: it spans several screens. Never persisted, it holds the typed password. */
export const useLoginPopupStore = create<LoginPopupStore>()((set, get) => ({
  ...NEW_FLOW,
  onChangeSet: changes => set(changes),
  resetData: () => set(NEW_FLOW),
  takePendingAction: () => {
    const { onSuccess } = get()
    set({ onSuccess: doNothing })
    return onSuccess
  },
}))
