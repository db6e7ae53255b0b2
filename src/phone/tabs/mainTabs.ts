import type { ComponentType } from 'react'
import { tracker } from '#/analytics/tracker'
import { DiscoverSkeleton } from '#/features/feed/discover/DiscoverSkeleton'
import { HomeTab } from '#/features/feed/home/HomeTab'
import { useHomeListStore } from '#/features/feed/home/useHomeListStore'
import type { BrandAnimation } from '#/foundation/config/BrandAnimation'
import { brandResources } from '#/foundation/config/brandResources'
import type { TextKey } from '#/foundation/i18n/i18n'
import { PageGroup, PageKey } from '#/foundation/pageKeys'
import { createScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import { createTabView } from './createTabView'
import { noteProfileTap } from './noteProfileTap'

export interface MainTab {
  /** As events and red dots name it. */
  key: string
  title: TextKey
  icon: BrandAnimation
  View: ComponentType
  onTap?: () => void
  needsLogin?: boolean
}

/** With or without a language. */
const HOME_PATH = /^(\/[a-z]{2}(-[a-z]+)?)?(\/home)?\/?$/i

const notBuiltTab = createScreenLoader(() => import('../NotBuiltPage').then(m => m.NotBuiltPage))
export const ownProfile = createScreenLoader(() =>
  import('#/features/social/profile/page/OwnProfile').then(m => m.OwnProfile),
)
/** What most people open after Home. */
export const discoverPage = createScreenLoader(() =>
  import('#/features/feed/discover/DiscoverPage').then(m => m.DiscoverPage),
)

// Most visits begin here: the content of the home page travels while the shell is being put together.
if (HOME_PATH.test(window.location.pathname)) void useHomeListStore.getState().load()

/** How the children of the Home group are shown. One without a row has no tab. */
export const MAIN_TABS: Record<string, MainTab | undefined> = {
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
    View: createTabView(discoverPage, DiscoverSkeleton),
  },
  [PageGroup.Message]: {
    key: 'chat-message',
    title: 'Message_MessageList_Title',
    icon: brandResources.json.Message_Tab_lottie,
    View: createTabView(notBuiltTab),
    onTap: () => tracker.action.is_read({ scene: 'chatbot_message_exposure' }),
  },
  [PageGroup.Profile]: {
    key: 'profile',
    title: 'Tab_Profile_Action',
    icon: brandResources.json.Profile_Tab_Lottie,
    View: createTabView(ownProfile),
    onTap: noteProfileTap,
    needsLogin: true,
  },
}
