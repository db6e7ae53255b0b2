/*
 * Hands `requireLogin` a callback that summons the keyboard first and then puts the search popup
 * on the stack.
 */
import { requireLogin } from '#/account/requireLogin'
import { PopupId } from '#/foundation/popupIds'
import { summonKeyboard } from '#/foundation/util/summonKeyboard'
import { openStack } from './popupStack'

/** To be called during the tap. */
export const openSearch = (): void =>
  requireLogin('search_click', () => {
    summonKeyboard()
    openStack(PopupId.SearchWrapper)
  })
