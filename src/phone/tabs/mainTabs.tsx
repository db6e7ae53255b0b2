import { type ComponentType, use } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { tracker } from '#/analytics/tracker'
import { getUserLevel } from '#/domain/apps/remix/getUserLevel'
import { invitesCreators } from '#/domain/apps/remix/invitesCreators'
import { HomeTab } from '#/features/feed/home/HomeTab'
import { useHomeListStore } from '#/features/feed/home/useHomeListStore'
import type { BrandAnimation } from '#/foundation/config/BrandAnimation'
import { brandResources } from '#/foundation/config/brandResources'
import type { TextKey } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PageGroup, PageKey } from '#/foundation/pageKeys'
import { isReleaseGone } from '#/foundation/pageServices/importPart'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { clearRemixRedDot, hasRedDot } from '#/navigation/redDotRegistry'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { ResetBoundaryContext } from '#/ui-kit/feedback/ResetBoundaryContext'
import { createScreenLoader, type ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import { InSmallSteps } from '#/ui-kit/lazy/InSmallSteps'
import { LazyScreen } from '#/ui-kit/lazy/LazyScreen'
import { type OutlinedTab, TabOutline } from './TabOutline'

/** How events know that the creator's tools were looked for from the tab bar. */
const FROM_TAB_BAR = 1

const logFailure = (error: Error) => logger.error(LogCategory.GLOBAL, 'A tab has failed', error)

const IN_THE_MIDDLE = { display: 'grid', height: '90%' }

function TabFailure() {
  const tryAgain = use(ResetBoundaryContext)
  return (
    <div style={IN_THE_MIDDLE}>
      <LoadFailure onRetry={() => (isReleaseGone() ? window.location.reload() : tryAgain?.())} />
    </div>
  )
}

/** A tab whose code comes when it is first opened. If it doesn't come, the tab can be tried again. */
function LazyTab({ loader, outline }: { loader: ScreenLoader; outline: OutlinedTab }) {
  const skeleton = <TabOutline tab={outline} />
  return (
    <ErrorBoundary fallback={<TabFailure />} callback={logFailure}>
      <InSmallSteps placeholder={skeleton}>
        <LazyScreen loader={loader} fallback={skeleton} />
      </InSmallSteps>
    </ErrorBoundary>
  )
}

/** The profile is also the way to the creator's tools. Whoever sees for the first time that they are there is shown them. */
function noteProfileTap(): void {
  const isNews = hasRedDot('profile.remix')
  clearRemixRedDot()
  const behavior = useUserBehaviorStore.getState()
  if (!behavior.remixEnable) return
  const facts = { click_behaviour: FROM_TAB_BAR, user_level: getUserLevel(behavior) }
  tracker.action.creator_center_click(facts)
  if (!isNews) return
  // The server counts these: at the next start there is no dot.
  tracker.action.creator_announcement_click(facts)
  // Who has published an app needs no invitation to make one.
  const isInvited = !behavior.creatorPopupRead && behavior.allCount === 0
  if (isInvited && invitesCreators()) openStack(PopupId.CreatorEntryPopup)
}

export interface MainTab {
  /** As events and red dots name it. */
  key: string
  title: TextKey
  icon: BrandAnimation
  View: ComponentType
  onTap?: () => void
  needsLogin?: boolean
}

const NO_CHILDREN: string[] = []
/** With or without a language. */
const HOME_PATH = /^(\/[a-z]{2}(-[a-z]+)?)?(\/home)?\/?$/i

export const ownProfile = createScreenLoader(() =>
  import('#/features/social/profile/page/OwnProfile').then(m => m.OwnProfile),
)
/** What most people open after Home. */
export const discoverPage = createScreenLoader(() =>
  import('#/features/feed/discover/DiscoverPage').then(m => m.DiscoverPage),
)

const communityTab = createScreenLoader(() =>
  import('#/features/feed/topics/CommunityTab').then(m => m.CommunityTab),
)

export const chatTab = createScreenLoader(() =>
  import('#/features/chatbot/lists/ChatTab').then(m => m.ChatTab),
)

// Most visits begin here: the content of the home page travels while the shell is being put together.
if (HOME_PATH.test(window.location.pathname)) void useHomeListStore.getState().load()

export const studioTab = createScreenLoader(() =>
  import('#/features/studio/tab/StudioPage').then(m => m.StudioPage),
)

/** How the children of the Home group are shown. One without a row has no tab. */
const MAIN_TABS: Record<string, MainTab | undefined> = {
  [PageKey.Home_Page]: {
    key: 'home',
    title: 'Vavuze_Home_Tab',
    icon: brandResources.json.Home_Tab_Lottie,
    View: HomeTab,
  },
  [PageGroup.Discover]: {
    key: 'discover',
    title: 'Tab_Discover_Action',
    icon: brandResources.json.Discover_Tab_Lottie,
    View: () => <LazyTab loader={discoverPage} outline="discover" />,
  },
  [PageKey.Studio]: {
    key: 'studio',
    title: 'Tab_Studio_Action',
    icon: brandResources.json.Studio_Tab_Lottie,
    View: () => <LazyTab loader={studioTab} outline="studio" />,
  },
  [PageGroup.Inspired]: {
    key: 'community',
    title: 'Tab_Community_Action',
    icon: brandResources.json.Community_Tab_Lottie,
    View: () => <LazyTab loader={communityTab} outline="community" />,
  },
  [PageGroup.Message]: {
    key: 'chat-message',
    title: 'Chatbot_Message_New',
    icon: brandResources.json.Message_Tab_lottie,
    View: () => <LazyTab loader={chatTab} outline="chat" />,
    onTap: () => tracker.action.is_read({ scene: 'chatbot_message_exposure' }),
  },
  [PageGroup.Profile]: {
    key: 'profile',
    title: 'Tab_Profile_Action',
    icon: brandResources.json.Profile_Tab_Lottie,
    View: () => <LazyTab loader={ownProfile} outline="profile" />,
    onTap: noteProfileTap,
    needsLogin: true,
  },
}

/** The tabs of this user. `index` is the tab's place among the children of the Home group. */
export function useMainTabs(): (MainTab & { index: number })[] {
  const children = usePageTreeStore(state => state.groups[PageGroup.Home]?.children ?? NO_CHILDREN)
  return children.flatMap((name, index) => {
    const tab = MAIN_TABS[name]
    return tab ? [{ ...tab, index }] : []
  })
}
