import { appDetailScreens } from '#/features/app-detail/screens'
import { blogScreens } from '#/features/blog/screens'
import { chatbotScreens } from '#/features/chatbot/screens'
import { offerScreens } from '#/features/commerce/offers/screens'
import { paywallScreens } from '#/features/commerce/paywall/screens'
import { rewardScreens } from '#/features/commerce/rewards/screens'
import { subscriptionScreens } from '#/features/commerce/subscription/screens'
import { developerScreens } from '#/features/developers/screens'
import { canvasScreens } from '#/features/editors/canvas/screens'
import { buildEntranceScreens } from '#/features/editors/entrance/screens'
import { formBuilderScreens } from '#/features/editors/form/screens'
import { editorPartScreens } from '#/features/editors/parts/screens'
import { workflowBuilderScreens } from '#/features/editors/workflow/screens'
import { galleryScreens } from '#/features/feed/galleryScreens'
import { feedScreens } from '#/features/feed/screens'
import { generationScreens } from '#/features/generation/screens'
import { guideScreens } from '#/features/guides/screens'
import { onboardingScreens } from '#/features/onboarding/screens'
import { remixScreens } from '#/features/remix/screens'
import { searchScreens } from '#/features/search/screens'
import { socialScreens } from '#/features/social/screens'
import { faceSwapScreens } from '#/features/studio/faceswap/screens'
import { studioScreens } from '#/features/studio/screens'
import { supportScreens } from '#/features/support/screens'
import { testingScreens } from '#/features/testing/screens'
import type { ScreenRows } from '#/navigation/screenRow'

/** The facts of all screens, by their ids. */
export const SCREEN_ROWS: ScreenRows = {
  ...appDetailScreens,
  ...chatbotScreens,
  ...galleryScreens,
  ...feedScreens,
  ...generationScreens,
  ...guideScreens,
  ...offerScreens,
  ...onboardingScreens,
  ...testingScreens,
  ...remixScreens,
  ...searchScreens,
  ...socialScreens,
  ...studioScreens,
  ...paywallScreens,
  ...rewardScreens,
  ...subscriptionScreens,
  ...faceSwapScreens,
  ...blogScreens,
  ...developerScreens,
  ...supportScreens,
  ...buildEntranceScreens,
  ...formBuilderScreens,
  ...workflowBuilderScreens,
  ...editorPartScreens,
  ...canvasScreens,
}
