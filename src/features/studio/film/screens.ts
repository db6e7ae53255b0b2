import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { AiVideoSheetProps } from './AiVideoSheet'
import type { SoundPickerProps } from './SoundPicker'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.AiVideoCustomPopup]: AiVideoSheetProps
    [PopupId.ReVideoPopup]: AiVideoSheetProps
    [PopupId.SoundPickerPopup]: SoundPickerProps
  }
}

const CLEAR_MASK = { background: 'transparent' }

export const filmScreens: ScreenRows = {
  [PopupId.AiVideoCustomPopup]: {
    load: () => import('./AiVideoSheet').then(m => m.AiVideoCustomPopup),
    container: 'mask',
    options: { disableMaskClose: true, maskStyle: CLEAR_MASK },
  },
  [PopupId.ReVideoPopup]: {
    load: () => import('./AiVideoSheet').then(m => m.ReVideoPopup),
    container: 'mask',
    options: { disableMaskClose: true },
  },
  [PopupId.SoundPickerPopup]: {
    load: () => import('./SoundPicker').then(m => m.SoundPicker),
    container: 'bottomSheet',
    options: { autoHeight: true, maskStyle: CLEAR_MASK },
  },
}
