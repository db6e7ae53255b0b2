import { PopupId } from '#/foundation/popupIds'
import type { MaskOptions, ScreenRows } from '#/navigation/screenRow'
import type { OnboardingApp } from './fetchOnboardingApps'
import type { OnboardingGenerateLoadingProps } from './OnboardingGenerateLoading'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.OnBoardingPopupV2]: { onboardingApps: OnboardingApp[] }
    [PopupId.OnboardingGenerateLoading]: OnboardingGenerateLoadingProps
  }
}

const WHOLE_SCREEN: MaskOptions = {
  disableMaskClose: true,
  maskStyle: { background: 'white' },
  contentStyle: { top: 0, bottom: 'auto' },
}

export const onboardingScreens: ScreenRows = {
  [PopupId.OnBoardingPopupV2]: {
    load: () => import('./OnBoardingPopupV2').then(m => m.OnBoardingPopupV2),
    container: 'mask',
    options: WHOLE_SCREEN,
    opensOverOffers: true,
    tracked: { page: 'onboarding' },
  },
  [PopupId.OnboardingGenerateLoading]: {
    load: () => import('./OnboardingGenerateLoading').then(m => m.OnboardingGenerateLoading),
    container: 'mask',
    options: WHOLE_SCREEN,
  },
}
