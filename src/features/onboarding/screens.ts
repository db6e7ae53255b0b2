import { PopupId } from '#/foundation/popupIds'
import type { MaskOptions, ScreenRows } from '#/navigation/screenRow'
import type { OnboardingApp } from './fetchOnboardingApps'
import type { OnboardingGenerateLoadingProps } from './OnboardingGenerateLoading'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.Onboarding]: { onboardingApps: OnboardingApp[] }
    [PopupId.OnboardingGenerateLoading]: OnboardingGenerateLoadingProps
  }
}

const WHOLE_SCREEN: MaskOptions = {
  disableMaskClose: true,
  maskStyle: { background: 'white' },
  contentStyle: { top: 0, bottom: 'auto' },
}

export const onboardingScreens: ScreenRows = {
  [PopupId.Onboarding]: {
    load: () => import('./Onboarding').then(m => m.Onboarding),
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
