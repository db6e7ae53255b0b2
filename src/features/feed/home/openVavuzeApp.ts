import type { MouseEvent } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { keepOrigin, updateLogging } from '#/analytics/context/loggingContext'
import type { Publication, VavuzeBlock } from '#/foundation/api/records/apps'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { singleUnmuteCollector } from '#/ui-kit/media/singleUnmuteCollector'
import { BANNERS } from './arrangeBlocks'

const NONE = 'none'

/** How events tell from where on the home page an app was opened. */
const placeOf = ({ id, name, type }: VavuzeBlock) =>
  type === BANNERS
    ? { origin: 'banner', bannerId: id || NONE, topicId: NONE, topicName: NONE }
    : { origin: 'topic', bannerId: NONE, topicId: id || NONE, topicName: name || NONE }

/** Opens an app from the home page; its page grows out of the picture that was tapped. */
export function openVavuzeApp(app: Publication, block: VavuzeBlock, { currentTarget }: MouseEvent) {
  const rect = currentTarget.getBoundingClientRect()
  const { shortId } = app.resource
  singleUnmuteCollector.emitCollect()
  const place = placeOf(block)
  updateLogging({ location: 'app_visit', ...place })
  keepOrigin(place.origin)
  requireLogin('create_click', () =>
    openStack(PopupId.AppDetailPage, {
      pubId: shortId,
      preloadData: app,
      wrapperAnim: { rect },
    }),
  )
}
