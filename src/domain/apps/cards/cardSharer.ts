import type { TrackingParams } from '#/analytics/context/TrackingParamsProvider'
import type { Publication } from '#/foundation/api/records/apps'
import { createHandle } from '#/foundation/util/createHandle'

/** Shares an app from its card. Cards are on the first screen; what shares them need not be. */
export const cardSharer = createHandle<{
  share: (app: Publication, entryPoint: TrackingParams['generatePlace']) => Promise<void>
}>('cardSharer')
