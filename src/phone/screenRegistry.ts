import type { ComponentType } from 'react'
import { accountScreens } from '#/features/account/screens'
import { appDetailScreens } from '#/features/app-detail/screens'
import { blogScreens } from '#/features/blog/screens'
import { chatbotScreens } from '#/features/chatbot/screens'
import { offerScreens } from '#/features/commerce/offers/screens'
import { creditPackScreens } from '#/features/commerce/packs/screens'
import { paywallScreens } from '#/features/commerce/paywall/screens'
import { rewardScreens } from '#/features/commerce/rewards/screens'
import { subscriptionScreens } from '#/features/commerce/subscription/screens'
import { developerScreens } from '#/features/developers/screens'
import { galleryScreens } from '#/features/feed/galleryScreens'
import { feedScreens } from '#/features/feed/screens'
import { generationScreens } from '#/features/generation/screens'
import { guideScreens } from '#/features/guides/screens'
import { onboardingScreens } from '#/features/onboarding/screens'
import { remixScreens } from '#/features/remix/screens'
import { searchScreens } from '#/features/search/screens'
import { shareScreens } from '#/features/share/screens'
import { commentScreens } from '#/features/social/commentScreens'
import { socialScreens } from '#/features/social/screens'
import { faceSwapScreens } from '#/features/studio/faceswap/screens'
import { filmScreens } from '#/features/studio/film/screens'
import { studioScreens } from '#/features/studio/screens'
import { supportScreens } from '#/features/support/screens'
import { testingScreens } from '#/features/testing/screens'
import { viewerScreens } from '#/features/viewer/screens'
import type { PopupId } from '#/foundation/popupIds'
import type { ScreenPlacement, ScreenRow, ScreenRows } from '#/navigation/screenRow'
import { createScreenLoader, type ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import type { PopupViewProps } from './containers/PopupEntryView'
import { wrapScreen } from './containers/wrapScreen'

/** The rows of all features, by their ids. */
export const SCREEN_ROWS: ScreenRows = {
  ...guideScreens,
  ...accountScreens,
  ...appDetailScreens,
  ...generationScreens,
  ...shareScreens,
  ...onboardingScreens,
  ...socialScreens,
  ...commentScreens,
  ...supportScreens,
  ...viewerScreens,
  ...feedScreens,
  ...galleryScreens,
  ...searchScreens,
  ...paywallScreens,
  ...offerScreens,
  ...creditPackScreens,
  ...subscriptionScreens,
  ...rewardScreens,
  ...studioScreens,
  ...faceSwapScreens,
  ...filmScreens,
  ...chatbotScreens,
  ...blogScreens,
  ...developerScreens,
  ...remixScreens,
  ...testingScreens,
}

const loadNotBuilt = () => import('./NotBuiltPage').then(m => m.NotBuiltPage)

interface RegisteredScreen {
  loader: ScreenLoader
  Component: ComponentType<PopupViewProps>
}

function register(id: PopupId): RegisteredScreen {
  const row = (SCREEN_ROWS as Partial<Record<PopupId, ScreenRow>>)[id]
  const loader = createScreenLoader(row?.load ?? loadNotBuilt)
  const placement: ScreenPlacement = row?.load ? row : { container: 'fullPage' }
  return { loader, Component: wrapScreen(loader, placement) }
}

const registered = new Map<PopupId, RegisteredScreen>()

/** The screen of an id in its container. What is still to come opens a plain page that says so. */
export function findScreen(id: PopupId): RegisteredScreen {
  const screen = registered.get(id) ?? register(id)
  registered.set(id, screen)
  return screen
}
