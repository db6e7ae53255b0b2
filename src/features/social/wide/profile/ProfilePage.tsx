/*
 * Works out whose profile is opened and on which tab, sets up the stores for it, and shows the
 * person beside their works. `ProfilePage` reads the entrance once and passes it to two providers;
 * `Profile` below them gets the owner's record and sets title and description; `Works` mounts a
 * panel for each tab opened so far. The hooks in `Profile` and `Works` read those stores, so both
 * have to stay inside the providers.
 */
import { Activity, useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { loggingEvent } from '#/analytics/loggingEvent'
import {
  isTabOpen,
  type ProfileTabPath,
  parseProfileAddress,
} from '#/features/social/profile/model/profileAddress'
import type { PersonalPopupProps } from '#/features/social/profile/page/PersonalPopup'
import { useOwnerRecord } from '#/features/social/profile/store/useOwnerRecord'
import { PersonalProvider, usePersonalStore } from '#/features/social/profile/store/usePersonalStore'
import type { Id } from '#/foundation/api/records/common'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { loadPage } from '#/navigation/history/historySync'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { usePageDescription, usePageTitle } from '#/ui-kit/feedback/ScreenName'
import { readAppFilter } from './appFilter'
import { DraftsPanel } from './DraftsPanel'
import { EveningCover } from './EveningCover'
import { PersonCard } from './PersonCard'
import { ProfileAppsPanel } from './ProfileAppsPanel'
import styles from './ProfilePage.module.css'
import { ProfileTabs } from './ProfileTabs'
import { LikedAppsPanel, LikedPostsPanel, PostsPanel } from './panels'
import { useOpenTab } from './useOpenTab'
import { ProfilePageProvider, useProfilePageStore } from './useProfilePageStore'
import { useTabPlaces } from './useTabPlaces'

/**
 * Stands outside the component so that the provider gets the same object in every render and its
 * readers aren't rendered again for nothing.
 */
const TRACKING = { location: 'profile' }

/** What the browser's tab and search engines call each part. */
const TITLES: { [tab in ProfileTabPath]?: TextKey } = {
  post: 'Profile_Posts_Title',
  app: 'Profile_Apps_Title',
  'favorite-post': 'Profile_LikedPosts_Title',
  'favorite-app': 'Profile_LikedApps_Title',
}

const PANELS = [
  { tab: 'post', Panel: PostsPanel },
  { tab: 'app', Panel: ProfileAppsPanel },
  { tab: 'favorite-post', Panel: LikedPostsPanel },
  { tab: 'favorite-app', Panel: LikedAppsPanel },
  { tab: 'drafts', Panel: DraftsPanel },
] as const

/** Whose profile it is, and which part of it opens. Addresses that name none lead to the posts. */
function readEntrance({ user, tab, userId: id, '*': end }: PersonalPopupProps, viewerId: Id) {
  // Puts the path together again so that one parser serves here too: the id "x" with the end "app"
  // is read as "/user/x/app".
  const address = id ? parseProfileAddress(`/user/${id}/${end ?? ''}`) : undefined
  // A given tab comes first, then the apps if a user record was handed over, and only then the
  // address.
  const named = tab ?? (user ? 'app' : address?.tab)
  const userId = user?.userId ?? address?.userId
  // The second argument says whether the viewer is a visitor. A tab that isn't open to them falls
  // back to the posts, just as no tab does.
  const isShown = named && isTabOpen(named, userId !== viewerId)
  return {
    userId,
    tab: isShown ? (named as ProfileTabPath) : 'post',
  }
}

/** One person: who they are, and what they have made, published and liked. */
export function ProfilePage(props: PersonalPopupProps) {
  const viewerId = useUserStore(state => state.userState.userId ?? '')
  // Read only on the first render. Later props change neither the person nor the starting tab; the
  // stores take over from here.
  const [{ userId, tab }] = useState(() => readEntrance(props, viewerId))
  const isVisitor = userId !== viewerId

  useEffect(() => {
    // Without a person there is nothing to show, so the posts page is loaded instead and `null`
    // below fills the time until then.
    if (userId) void loggingEvent('profile_enter', { userId })
    else void loadPage('/post')
  }, [userId])

  if (!userId) return null
  // A change of viewer gives a new key, which drops both stores and starts them again with
  // `isVisitor` and the filter worked out anew.
  return (
    // Another viewer has other likes, and owners see more.
    <PersonalProvider
      key={viewerId}
      init={{ isVisitor, userIdParam: userId, currentUserInfo: props.user ?? {}, tab }}
    >
      <ProfilePageProvider init={{ userId, tab, filter: readAppFilter(props, !isVisitor) }}>
        <TrackingParamsProvider value={TRACKING}>
          <Profile />
        </TrackingParamsProvider>
      </ProfilePageProvider>
    </PersonalProvider>
  )
}

function Profile() {
  const retry = useOwnerRecord()
  const problem = usePersonalStore(state => state.userInfoProblem)
  const isKnown = usePersonalStore(state => state.initInfo.currentUserInfo.userId !== undefined)
  const username = usePersonalStore(state => state.initInfo.currentUserInfo.userName)
  const introduction = usePersonalStore(state => state.initInfo.currentUserInfo.introduce)
  // Drafts have no entry in `TITLES`, so no title is passed on for them, nor for any tab while the
  // name isn't known.
  const title = TITLES[useProfilePageStore(state => state.tab)]
  const { correctAddress } = useOpenTab()
  usePageTitle(username && title && i18n.get(title, { username }))
  usePageDescription(introduction)

  // Once on mount, since `readEntrance` may have settled on another tab than the address named.
  useEffect(correctAddress, [])

  // The problem takes over the page only while the owner is unknown. If a user record came with
  // the props, the columns stay in spite of it.
  return (
    <div className={styles.page}>
      <EveningCover />
      {problem && !isKnown ? (
        <div className={styles.missing}>
          <ErrorView
            type={ErrorViewType.FromCode}
            imageSize="large"
            propTitle={problem}
            propButtonText={i18n.get('Chatbot_Message_Try_Again')}
            propAction={retry}
          />
        </div>
      ) : (
        <div className={styles.columns}>
          <PersonCard />
          <Works />
        </div>
      )}
    </div>
  )
}

/** What the person has made and liked, part by part. Those that were open stay as they are. */
function Works() {
  const tab = useProfilePageStore(state => state.tab)
  const opened = useProfilePageStore(state => state.opened)
  const { worksRef, scrollRef } = useTabPlaces(tab)
  // A tab never opened isn't mounted and so asks for nothing. One that was opened keeps its state
  // and its elements while hidden; its effects are undone then and run again when it is shown,
  // which is why a panel has to check for items before it loads.
  return (
    <div ref={worksRef} className={styles.works}>
      <ProfileTabs />
      {PANELS.map(
        ({ tab: own, Panel }) =>
          opened.includes(own) && (
            <Activity key={own} mode={own === tab ? 'visible' : 'hidden'}>
              <Panel scrollRef={scrollRef} />
            </Activity>
          ),
      )}
    </div>
  )
}
