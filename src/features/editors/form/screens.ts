import type { Id, ShortId } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /** Without an app it begins a new one. */
    [PopupId.FormBuilder]: { appBuildId?: Id | ShortId }
    /** What is new in the builder, until somebody has read it. */
    [PopupId.BuildUpgrade]: object
  }
}

export const formBuilderScreens: ScreenRows = {
  [PopupId.FormBuilder]: { path: '/build/:appBuildId?', isWideOnly: true },
  [PopupId.BuildUpgrade]: { isWideOnly: true },
}
