/*
 * Registers two popups with the loader and the frame for each. The components arrive through
 * dynamic imports, and then() picks the named export, since the modules are not read through a
 * default one.
 */
import { PopupId } from '#/foundation/popupIds'
import type { MaskOptions, PopupRows } from '#/navigation/popupRow'

const WHOLE_SCREEN: MaskOptions = {
  disableMaskClose: true,
  maskStyle: { background: 'white' },
  contentStyle: { top: 0, bottom: 'auto' },
}

export const onboardingPopups: PopupRows = {
  [PopupId.OnBoardingPopupV2]: {
    load: () => import('./OnBoardingPopupV2').then(m => m.OnBoardingPopupV2),
    container: 'mask',
    options: WHOLE_SCREEN,
  },
  [PopupId.OnboardingGenerateLoading]: {
    load: () => import('./OnboardingGenerateLoading').then(m => m.OnboardingGenerateLoading),
    container: 'mask',
    options: WHOLE_SCREEN,
  },
}
