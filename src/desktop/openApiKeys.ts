import { requireLogin } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { updateLogging } from '#/analytics/context/loggingContext'
import { PopupId } from '#/foundation/popupIds'
import { openStack, replaceAddress } from '#/navigation/popupStack'
import { loaderOf } from './screenViews'

/** Our documentation sends developers to "?open=apikey", on whatever page. */
export function openApiKeys(): void {
  // A reload or a shared link asks for nothing.
  replaceAddress(window.location.pathname)
  if (!useUserStore.getState().getIsLogin()) updateLogging({ location: 'use_api' })
  // Without its code the dialog would open as a small box, and grow.
  const code = loaderOf(PopupId.ApiKeys).preload()
  requireLogin('api_page', () => void code.then(() => openStack(PopupId.ApiKeys)))
}
