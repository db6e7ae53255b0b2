import { contentEvents } from '#/foundation/events/contentEvents'
import { requestCache } from '#/foundation/net/requestCache'

const forget = () => void requestCache.clear()

// Lists are kept for a few minutes, with the user's likes and runs as they were then.
contentEvents.addAppLikeListener(forget)
contentEvents.addincGenerateTotalNumListener(forget)
contentEvents.addincDownloadTotalNumListener(forget)
contentEvents.addAppDeleteListener(forget)
