/*
 * Adds the parameter types of two popups to the shared ScreenParams interface by declaration
 * merging, and gives the screen settings of one of them.
 */
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { OnboardingApp } from './fetchOnboardingApps'
import type { OnboardingGenerateLoadingProps } from './OnboardingGenerateLoading'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.Onboarding]: { onboardingApps: OnboardingApp[] }
    [PopupId.OnboardingGenerateLoading]: OnboardingGenerateLoadingProps
  }
}

/**
 * The loading popup has parameters above but no row here.
 */
export const onboardingScreens: ScreenRows = {
  [PopupId.Onboarding]: {
    opensOverOffers: true,
    tracked: { page: 'onboarding' },
  },
}
