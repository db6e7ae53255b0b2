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

const _WHOLE_SCREEN: MaskOptions = {
  disableMaskClose: true,
  maskStyle: { background: 'white' },
  contentStyle: { top: 0, bottom: 'auto' },
}

export const onboardingScreens: ScreenRows = {
  [PopupId.Onboarding]: {
    tracked: { page: 'onboarding' },
  },
}
