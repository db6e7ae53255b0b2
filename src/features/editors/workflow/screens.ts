/*
 * Makes the workflow builder a screen: its parameters join the shared ScreenParams type, and its
 * row matches /build-flow with or without an app id.
 */
import type { Id, ShortId } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /** Without an app it begins a new one. */
    [PopupId.WorkflowBuilder]: { appId?: Id | ShortId }
  }
}

export const workflowBuilderScreens: ScreenRows = {
  [PopupId.WorkflowBuilder]: { path: '/build-flow/:appId?', isWideOnly: true },
}
