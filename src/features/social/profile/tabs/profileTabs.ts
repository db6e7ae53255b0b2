/*
 * Ties pages of the Profile group to the tabs that show them: title, address, view, and how to
 * reach the tab's list in the store. getList and reload take the state as an argument, so the
 * table holds no store and serves any open profile. For a tab with two lists, both must pick the
 * same one, or a reload would renew a list that is not on screen.
 */
import type { ComponentType } from 'react'
import type { TextKey } from '#/foundation/i18n/i18n'
import { PageGroup, PageKey } from '#/foundation/pageKeys'
import type { PagedList } from '#/foundation/state/pagedList'
import { ProfileDraftsTab } from '../drafts/ProfileDraftsTab'
import type { ProfileTabPath } from '../model/profileAddress'
import type { PersonalState } from '../store/PersonalState'
import { appListOf } from '../store/publishedApps'
import { ProfileAppsTab } from './ProfileAppsTab'
import { ProfileLikesTab } from './ProfileLikesTab'
import { ProfilePostsTab } from './ProfilePostsTab'
import type { ProfileTabViewProps } from './ProfileTabViewProps'

export interface ProfileTab {
  /**
   * Must differ between tabs: PersonalTabs uses it to tell which one is open and to keep its
   * scroll position.
   */
  key: string
  title: TextKey
  /** The page whose view this is. */
  page: PageKey
  /** The end of its address. */
  path: ProfileTabPath
  /** Only the owner has this tab. */
  isOwn?: boolean
  /** Nobody else sees what stands there. */
  isPrivate?: boolean
  View: ComponentType<ProfileTabViewProps>
  /**
   * The list now in view, which can change with the state while the tab stays the same.
   */
  getList: (state: PersonalState) => PagedList<unknown>
  /**
   * Loads that same list again from its beginning.
   */
  reload: (state: PersonalState) => Promise<void>
}

/** How the children of the Profile group are shown. One without a row has no tab. */
export const PROFILE_TABS: Record<string, ProfileTab | undefined> = {
  [PageKey.Draft]: {
    key: 'Drafts',
    title: 'Profile_Creations_Button',
    page: PageKey.Draft,
    path: 'drafts',
    isOwn: true,
    isPrivate: true,
    View: ProfileDraftsTab,
    getList: ({ draftImage }) => draftImage.list,
    reload: ({ draftImage }) => draftImage.fetchDraftImage(true),
  },
  [PageKey.Profile_Post]: {
    key: 'Posts',
    title: 'Profile_Posts_Text',
    page: PageKey.Profile_Post,
    path: 'post',
    isOwn: true,
    View: ProfilePostsTab,
    getList: ({ posts }) => posts.list,
    reload: ({ posts }) => posts.fetchPost(true),
  },
  [PageKey.Profile_App]: {
    key: 'Apps',
    title: 'Tab_Creator_Action',
    page: PageKey.Profile_App,
    path: 'app',
    View: ProfileAppsTab,
    // With currentVisibility 10 this gives the private list, and reload below renews that one and
    // leaves the public one alone.
    getList: ({ postApp }) => appListOf(postApp, postApp.currentVisibility),
    reload: ({ postApp }) => postApp.getPostApp(true, postApp.currentVisibility),
  },
  [PageGroup.Profile_Liked]: {
    key: 'Likes',
    title: 'Profile_Liked_Action',
    page: PageKey.Profile_Liked_App,
    path: 'favorite-app',
    View: ProfileLikesTab,
    // Follows the chip chosen in ProfileLikesTab: showsLikedPosts true gives the posts, false the
    // apps.
    getList: ({ showsLikedPosts, likePost, likeApp }) => (showsLikedPosts ? likePost : likeApp).list,
    reload: ({ showsLikedPosts, likePost, likeApp }) =>
      showsLikedPosts ? likePost.fetchLikePost(true) : likeApp.getLikeApp(true),
  },
}
