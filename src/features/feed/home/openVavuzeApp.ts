import type { MouseEvent } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { updateLogging } from '#/analytics/loggingContext'
import type { Publication } from '#/foundation/api/records'
import { PopupId } from '#/foundation/popupIds'
import { usePopupStackStore } from '#/mobile/navigation/usePopupStackStore'
import { singleUnmuteCollector } from '#/ui-kit/media/singleUnmuteCollector'

/** Opens an app from the home page; its page grows out of the picture that was tapped. */
export function openVavuzeApp(app: Publication, origin: 'banner' | 'topic', { currentTarget }: MouseEvent) {
  const { x, y, width, height } = currentTarget.getBoundingClientRect()
  const { shortId } = app.resource
  singleUnmuteCollector.emitCollect()
  updateLogging({ location: 'app_visit', origin })
  requireLogin('create_click', () =>
    usePopupStackStore
      .getState()
      .openStack(
        PopupId.AppDetailPage,
        { appId: shortId, preloadData: app, wrapperAnim: { rect: { x, y, width, height } } },
        `/${shortId}`,
      ),
  )
}
