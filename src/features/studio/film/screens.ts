/*
 * Extends the shared ScreenParams interface by declaration merging, so the film popup ids are
 * typed with their components' props.
 */
import { PopupId } from '#/foundation/popupIds'
import type { AiVideoSheetProps } from './AiVideoSheet'
import type { SoundPickerProps } from './SoundPicker'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.AiVideoCustomPopup]: AiVideoSheetProps
    [PopupId.ReVideoPopup]: AiVideoSheetProps
    [PopupId.SoundPickerPopup]: SoundPickerProps
  }
}
