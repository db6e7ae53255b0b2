import { create } from 'zustand'
import { persist } from 'zustand/middleware'
import type { Id, UserId } from '#/foundation/api/records/common'
import type { DigitalAvatar } from '#/foundation/api/records/files'
import type { UserInfo } from '#/foundation/api/records/people'
import { authEvents } from '#/foundation/events/authEvents'
import { errorReporter } from '#/foundation/log/errorReporter'
import { renewConnection } from '#/foundation/realtime/renewConnection'
import { currentUser } from '#/foundation/state/currentUser'
import { layOver } from '#/foundation/state/layOver'
import { loadLocal } from '#/foundation/storage/plainStorage'

export enum TouristLoginStatus {
  Init = 'init',
  Success = 'success',
  DeviceIdError = 'deviceIdError',
  LoginError = 'loginError',
  BlackList = 'blackList',
}

const CHECK_USER = 70
const FACE_SWAP_CREATOR = 101
const LONG_VIDEO_CREATOR = 106

/** Nobody is signed in while the record has no `userId`. */
export type UserState = Partial<UserInfo>

type UserStore = {
  userState: UserState
  touristLoginStatus: TouristLoginStatus
  digitalAvatars: DigitalAvatar[]
  getUserId: () => Id
  getIsLogin: () => boolean
  getIsTourist: () => boolean
  getIsMyself: (id: Id | undefined) => boolean
  getIsCheckUser: () => boolean
  getIsFaceSwapCreatable: () => boolean
  getIsLVNodeCreatable: () => boolean
  /** Resolves once the store holds the user: a new one waits for the realtime connection of the new session. */
  updateUserInfo: (user: UserState) => Promise<void>
  clearUserInfo: () => void
}

const STORE_NAME = 'userInfoWeb'

/** A new user who is stored as soon as the realtime connection stands. */
let arriving: { user: UserState; stored: Promise<void> } | null = null

export const useUserStore = create<UserStore>()(
  persist(
    (set, get) => {
      const storeUser = (user: UserState) => {
        const isSameUser = user.userId === get().userState.userId
        set(isSameUser ? { userState: user } : { userState: user, digitalAvatars: [] })
        errorReporter.setUser(user)
      }
      const hasGrant = (grant: number) =>
        (get().userState.whiteType as number[] | undefined)?.includes(grant) ?? false

      return {
        userState: {},
        touristLoginStatus: TouristLoginStatus.Init,
        digitalAvatars: [],

        getUserId: () => get().userState.userId ?? '',
        getIsLogin: () => !!get().userState.userId,
        getIsTourist: () => get().userState.tourist === true,
        getIsMyself: id => !!id && id === get().userState.userId,
        getIsCheckUser: () => hasGrant(CHECK_USER),
        getIsFaceSwapCreatable: () => hasGrant(FACE_SWAP_CREATOR),
        getIsLVNodeCreatable: () => hasGrant(LONG_VIDEO_CREATOR),

        updateUserInfo: async user => {
          if (arriving && arriving.user.userId === user.userId) {
            arriving.user = user
            return arriving.stored
          }
          arriving = null
          const { userState } = get()
          if (user.userId && user.userId === userState.userId) {
            if (JSON.stringify(user) !== JSON.stringify(userState)) storeUser(user)
            return
          }
          if (!user.userId) return storeUser(user)

          // Rooms are joined when the user changes, so the connection must already belong to the new session.
          const arrival = { user, stored: Promise.resolve() }
          arrival.stored = renewConnection().then(() => {
            if (arriving !== arrival) return
            arriving = null
            storeUser(arrival.user)
          })
          arriving = arrival
          return arrival.stored
        },

        clearUserInfo: () => {
          arriving = null
          storeUser({})
        },
      }
    },
    {
      name: STORE_NAME,
      merge: layOver,
      partialize: ({ userState, touristLoginStatus, digitalAvatars }) => ({
        userState,
        touristLoginStatus,
        digitalAvatars,
      }),
    },
  ),
)

/** The new user is written into the storage once everybody has been told. */
let isStoring = false

const tellCurrentUser = ({ userState }: UserStore) => {
  const { userId = '' } = userState
  if (userId === currentUser.id) return
  currentUser.id = userId
  isStoring = true
  queueMicrotask(() => {
    isStoring = false
  })
}
// A reload knows the user from the last time.
tellCurrentUser(useUserStore.getState())
errorReporter.setUser(useUserStore.getState().userState)
// Before all others: what they do on a change already belongs to the new user.
useUserStore.subscribe(tellCurrentUser)

/** All tabs share one session: whoever has signed in or out in another one has done so here. Answers if nobody has. */
function followOtherTabs(): boolean {
  const stored = loadLocal<{ state?: Pick<UserStore, 'userState'> }>(STORE_NAME, 'null')?.state
  if (isStoring || !stored) return true
  const { userState } = stored
  if ((userState.userId ?? '') === currentUser.id) return true
  arriving = null
  useUserStore.setState({ userState, digitalAvatars: [] })
  return false
}
currentUser.hasSession = followOtherTabs
window.addEventListener('storage', ({ key }) => key === STORE_NAME && followOtherTabs())

authEvents.on('sessionEnded', () => useUserStore.getState().clearUserInfo())

/** Who is signed in as far as the server has told us, also while their connection is still being made. */
export function getExpectedUserId(): Id {
  return arriving?.user.userId ?? useUserStore.getState().getUserId()
}

export function useIsLogin(): boolean {
  return useUserStore(state => !!state.userState.userId)
}

export function useIsMyself(userId: UserId | undefined): boolean {
  return useUserStore(state => !!userId && userId === state.userState.userId)
}
