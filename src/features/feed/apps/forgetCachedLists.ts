import { contentEvents } from '#/foundation/events/contentEvents'
import { requestCache } from '#/foundation/net/requestCache'

const forget = () => void requestCache.clear()

// Lists are kept for a few minutes, with the user's likes and runs as they were then.
contentEvents.on('appLiked', forget)
contentEvents.on('appRun', forget)
contentEvents.on('appDownloaded', forget)
contentEvents.on('appDeleted', forget)
