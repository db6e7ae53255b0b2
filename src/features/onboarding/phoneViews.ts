/*
 * Tells the phone layout how to load and frame two popups. Each import runs only when load is
 * called, which keeps their code out of the first bundle.
 */
import { PopupId } from '#/foundation/popupIds'
import type { MaskOptions, PhoneViews } from '#/phone-kit/PhoneViews'

/**
 * Shared by both rows, so a change affects both.
 */
const WHOLE_SCREEN: MaskOptions = {
  disableMaskClose: true,
  maskStyle: { background: 'white' },
  contentStyle: { top: 0, bottom: 'auto' },
}

export const onboardingPhoneViews: PhoneViews = {
  [PopupId.Onboarding]: {
    load: () => import('./Onboarding').then(m => m.Onboarding),
    container: 'mask',
    options: WHOLE_SCREEN,
  },
  [PopupId.OnboardingGenerateLoading]: {
    load: () => import('./OnboardingGenerateLoading').then(m => m.OnboardingGenerateLoading),
    container: 'mask',
    options: WHOLE_SCREEN,
  },
}
