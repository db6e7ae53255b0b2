import { accountHooks } from '#/account/accountHooks'
import { screenNames } from '#/analytics/pages/screenNames'
import { networkHooks } from '#/foundation/net/networkHooks'
import { pageHistory } from '#/foundation/platform/pageHistory'
import { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import {
  clearStack,
  holdBack,
  isPopupOpen,
  openStack,
  popStack,
  replaceAddress,
  usePopupStackStore,
} from '#/navigation/popupStack'
import { screens } from '#/navigation/screens'
import { SCREEN_REGISTRY, SCREEN_ROWS } from './screenRegistry'

screens.inject({ rows: SCREEN_ROWS, viewOf: id => SCREEN_REGISTRY[id].Component })
screenNames.inject({ of: id => screens.rows[id]?.tracked ?? {} })
popupStackRef.inject({
  getStack: () => usePopupStackStore.getState().stack,
  close: id => void popStack(id).catch(() => {}),
  closeAll: clearStack,
  holdBack,
})
// On the phone only popups have places of their own in the history.
pageHistory.inject({ push: replaceAddress, replace: replaceAddress })
networkHooks.inject({
  blackListHandle: () => {
    if (!isPopupOpen(PopupId.AccountSuspensionPopup)) openStack(PopupId.AccountSuspensionPopup)
  },
})
accountHooks.inject({ askToSignIn: reason => openStack(PopupId.LoginPopup, { reason }) })
