import type { ComponentType } from 'react'
import type { PopupId } from '#/foundation/popupIds'
import type { ScreenId, ScreenParams } from '#/navigation/ScreenParams'

export type Outlines = { [Id in ScreenId]?: ComponentType<ScreenParams[Id]> }

/** Filled by `drawOutlines`, which the home page does without at first. */
export const outlines: Outlines = {}

/** What stands there while a screen's code is on its way. Without it, a ring does. */
export const outlineOf = (id: PopupId) => outlines[id as ScreenId] as ComponentType<object> | undefined
