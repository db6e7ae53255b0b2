/*
 * Tells the phone shell how to load and frame the film popups. The components come through dynamic
 * imports, so their code is fetched when load() is called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

const CLEAR_MASK = { background: 'transparent' }

export const filmPhoneViews: PhoneViews = {
  [PopupId.AiVideoCustomPopup]: {
    load: () => import('./AiVideoSheet').then(m => m.AiVideoCustomPopup),
    container: 'mask',
    options: { disableMaskClose: true, maskStyle: CLEAR_MASK },
  },
  [PopupId.ReVideoPopup]: {
    // Same module as the popup above, so it is evaluated once for both.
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
