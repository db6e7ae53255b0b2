import type { PopupId } from '#/foundation/popupIds'
import { createInjectable } from '#/foundation/util/createInjectable'

/** The popup registry fills this before anything is drawn. */
export const screenRegistry = createInjectable<{ hasScreen: (id: PopupId) => boolean }>({
  hasScreen: () => false,
})

/**
 * Whether the screen behind a popup id exists yet. Draw no entrance to one that doesn't; what also shows
 * something itself (a balance, a name) is drawn and does not react.
 */
export const isScreenBuilt = (id: PopupId): boolean => screenRegistry.hasScreen(id)
