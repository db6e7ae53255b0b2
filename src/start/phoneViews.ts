import { accountPhoneViews } from '#/features/account/phoneViews'
import { appDetailPhoneViews } from '#/features/app-detail/phoneViews'
import { blogPhoneViews } from '#/features/blog/phoneViews'
import { chatbotPhoneViews } from '#/features/chatbot/phoneViews'
import { offerPhoneViews } from '#/features/commerce/offers/phoneViews'
import { creditPackPhoneViews } from '#/features/commerce/packs/phoneViews'
import { paywallPhoneViews } from '#/features/commerce/paywall/phoneViews'
import { rewardPhoneViews } from '#/features/commerce/rewards/phoneViews'
import { subscriptionPhoneViews } from '#/features/commerce/subscription/phoneViews'
import { developerPhoneViews } from '#/features/developers/phoneViews'
import { galleryPhoneViews } from '#/features/feed/galleryPhoneViews'
import { feedPhoneViews } from '#/features/feed/phoneViews'
import { generationPhoneViews } from '#/features/generation/phoneViews'
import { guidePhoneViews } from '#/features/guides/phoneViews'
import { onboardingPhoneViews } from '#/features/onboarding/phoneViews'
import { remixPhoneViews } from '#/features/remix/phoneViews'
import { searchPhoneViews } from '#/features/search/phoneViews'
import { sharePhoneViews } from '#/features/share/phoneViews'
import { commentPhoneViews } from '#/features/social/commentPhoneViews'
import { socialPhoneViews } from '#/features/social/phoneViews'
import { faceSwapPhoneViews } from '#/features/studio/faceswap/phoneViews'
import { filmPhoneViews } from '#/features/studio/film/phoneViews'
import { studioPhoneViews } from '#/features/studio/phoneViews'
import { supportPhoneViews } from '#/features/support/phoneViews'
import { testingPhoneViews } from '#/features/testing/screens'
import { viewerPhoneViews } from '#/features/viewer/phoneViews'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/** How the phone shows the screens of all features. Wide windows show them in a narrow drawer until they have their own. */
export const PHONE_VIEWS: PhoneViews = {
  ...accountPhoneViews,
  ...appDetailPhoneViews,
  ...blogPhoneViews,
  ...chatbotPhoneViews,
  ...developerPhoneViews,
  ...galleryPhoneViews,
  ...feedPhoneViews,
  ...generationPhoneViews,
  ...guidePhoneViews,
  ...onboardingPhoneViews,
  ...remixPhoneViews,
  ...searchPhoneViews,
  ...sharePhoneViews,
  ...commentPhoneViews,
  ...socialPhoneViews,
  ...studioPhoneViews,
  ...supportPhoneViews,
  ...testingPhoneViews,
  ...viewerPhoneViews,
  ...offerPhoneViews,
  ...creditPackPhoneViews,
  ...paywallPhoneViews,
  ...rewardPhoneViews,
  ...subscriptionPhoneViews,
  ...faceSwapPhoneViews,
  ...filmPhoneViews,
}
