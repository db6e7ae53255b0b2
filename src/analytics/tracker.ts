import type { ActionEvents } from './catalogue/ActionEvents'
import type { BigDataEvents } from './catalogue/BigDataEvents'
import type { CommercialEvents } from './catalogue/CommercialEvents'
import type { ExposureEvents } from './catalogue/ExposureEvents'
import type { VisitEvents } from './catalogue/VisitEvents'
import { commercialEventCache } from './commercialEventCache'
import { defineEventGroup } from './defineEventGroup'
import { exposureRegistry } from './exposureRegistry'
import { fillLocations } from './fillLocations'
import { searchContext, tagIdForTab } from './searchTrackingContext'
import { trackRecorder } from './trackRecorder'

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
