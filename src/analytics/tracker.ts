import { searchContext, tagIdForTab } from './context/searchTrackingContext'
import { trackRecorder } from './context/trackRecorder'
import { defineEventGroup } from './defineEventGroup'
import type { ActionEvents } from './events/ActionEvents'
import type { BigDataEvents } from './events/BigDataEvents'
import type { CommercialEvents } from './events/CommercialEvents'
import type { ExposureEvents } from './events/ExposureEvents'
import { fillLocations } from './events/fillLocations'
import type { VisitEvents } from './events/VisitEvents'
import { exposureRegistry } from './exposureRegistry'
import { commercialEventCache } from './purchases/commercialEventCache'

/**
 * Reports what users do and see: `tracker.action.join_topic({ topic_id })`. Never throws and never waits;
 * events without properties take an empty object.
 */
export const tracker = {
  visit: defineEventGroup<VisitEvents>('behaviour'),
  action: defineEventGroup<ActionEvents>('behaviour', fillLocations),
  commercial: defineEventGroup<CommercialEvents>('commercial', commercialEventCache.postProcessor),
  exposure: defineEventGroup<ExposureEvents>('behaviour', fillLocations),
  bigData: defineEventGroup<BigDataEvents>('behaviour'),
  autoReport: exposureRegistry,
}

function listContext() {
  const { basePage } = trackRecorder.source
  return { location: basePage, ...searchContext(), tag_id: tagIdForTab(basePage) }
}

exposureRegistry.setSender('app', exposureList =>
  tracker.exposure.app_exposure_direct({ exposureList, ...listContext() }),
)
exposureRegistry.setSender('post', exposureList =>
  tracker.exposure.post_exposure({ exposureList, ...listContext() }),
)
exposureRegistry.setSender('gallery', exposureList => tracker.exposure.appgallery_exposure({ exposureList }))
