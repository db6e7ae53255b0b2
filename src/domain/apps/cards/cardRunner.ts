import type { TrackingParams } from '#/analytics/context/TrackingParamsProvider'
import type { Publication } from '#/foundation/api/records/apps'
import { createHandle } from '#/foundation/util/createHandle'

interface CardRun {
  /** Where the card stands, for events. */
  place: TrackingParams & { isSearch?: boolean }
  /** For apps that ask for more than one photo, and for users who have earlier photos to choose from. */
  openForm: (app: Publication) => void
  onEnd: () => void
}

/** Runs an app from its card. Cards are on the first screen; what runs an app need not be. */
export const cardRunner = createHandle<{
  load: () => Promise<(app: Publication, run: CardRun) => void>
}>('cardRunner')
