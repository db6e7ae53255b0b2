import { requireLogin } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { updateLogging } from '#/analytics/context/loggingContext'
import { PopupId } from '#/foundation/popupIds'
import { openStack, replaceAddress } from '#/navigation/popupStack'

/** Our documentation sends developers to "?open=apikey", on whatever page. */
export function openApiKeys(): void {
  // A reload or a shared link asks for nothing.
  replaceAddress(window.location.pathname)
  if (!useUserStore.getState().getIsLogin()) updateLogging({ location: 'use_api' })
  requireLogin('api_page', () => openStack(PopupId.ApiKeys))
}
