/*
 * Builds the zustand store of one profile: whom it shows, their banner, and five parts, each made
 * by its own factory. A factory gets a PartAccess from partOf, through which it reads and patches
 * its own slice and reaches the shared initInfo. Both fetches send nothing while userIdParam is
 * blank. fetchUserInfo then decides whether the viewer is a visitor, and until it has an answer
 * NOBODY makes them one unless the caller said otherwise.
 */
import { createStore } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import { userMarketApi } from '#/foundation/api/userMarketApi'
import { errorText } from '#/foundation/net/errorText'
import { watchUser } from '#/foundation/state/currentUser'
import { createDraftImages } from './createDraftImages'
import { createLikedApps } from './createLikedApps'
import type { PartAccess, PersonalState, ProfileInfo } from './PersonalState'
import { createLikedPosts, createPosts } from './postLists'
import { createPublishedApps } from './publishedApps'

const NOBODY: ProfileInfo = { isVisitor: true, userIdParam: '', currentUserInfo: {} }

type Part = 'postApp' | 'likeApp' | 'likePost' | 'posts' | 'draftImage'

type ProfileInit = Partial<ProfileInfo> & {
  /** As the address names it. */
  tab?: string
}

/** All that a profile shows of one person. */
export function createPersonalStore({ tab, ...info }: ProfileInit) {
  return createStore<PersonalState>()((set, get) => {
    const partOf = <Name extends Part>(name: Name): PartAccess<PersonalState[Name]> => ({
      read: () => get()[name],
      // Merges over the slice as it stands now, so writing only a list keeps the actions that live
      // beside it.
      change: patch => set({ [name]: { ...get()[name], ...patch } } as Pick<PersonalState, Name>),
      getStore: get,
    })

    return {
      initInfo: { ...NOBODY, ...info },
      dataBanner: undefined,
      isBannerFailed: false,
      userInfoLoading: false,
      userInfoProblem: undefined,
      postApp: createPublishedApps(partOf('postApp')),
      likeApp: createLikedApps(partOf('likeApp')),
      likePost: createLikedPosts(partOf('likePost')),
      showsLikedPosts: tab === 'favorite-post',
      posts: createPosts(partOf('posts')),
      draftImage: createDraftImages(partOf('draftImage')),

      fetchBanner: async () => {
        const { userIdParam } = get().initInfo
        if (!userIdParam) return
        set({ isBannerFailed: false })
        const reply = await userMarketApi.getUserBanner(userIdParam).catch(() => undefined)
        // A rejected call and an answer without data end alike: the flag is set for the retry, and
        // an earlier banner stays.
        set(reply?.data ? { dataBanner: reply.data } : { isBannerFailed: true })
      },

      fetchUserInfo: async () => {
        const { userIdParam } = get().initInfo
        if (!userIdParam) return
        const isSameUser = watchUser()
        set({ userInfoLoading: true, userInfoProblem: undefined })
        const reply = await userMarketApi.getAccounts(userIdParam).catch(() => undefined)
        // Who has just signed in may follow them already.
        if (!isSameUser()) return get().fetchUserInfo()
        // A rejected call left reply undefined, whose code is not 0 either, so it ends here too.
        if (reply?.code !== 0 || !reply.data) {
          set({ userInfoLoading: false, userInfoProblem: errorText(reply) })
          return
        }
        set({ userInfoLoading: false })
        const { getIsMyself, userState } = useUserStore.getState()
        const isVisitor = !getIsMyself(userIdParam)
        // On their own profile the viewer gets userState from the user store, not the reply.
        // currentUserInfo is replaced whole; updateUserInfo is the one that merges into it.
        get().setInitInfo({ isVisitor, currentUserInfo: isVisitor ? reply.data : userState })
      },

      updateUserInfo: patch =>
        get().setInitInfo({ currentUserInfo: { ...get().initInfo.currentUserInfo, ...patch } }),
      setInitInfo: patch => set(({ initInfo }) => ({ initInfo: { ...initInfo, ...patch } })),
    }
  })
}
