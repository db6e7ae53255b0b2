import { createHandle } from '#/foundation/util/createHandle'
import type { Publication } from './records/apps'

/** What requests and services ask of higher layers. */
export const serviceHooks = createHandle<{
  /** Whether the user can pay for the next run. */
  hasCredits: () => boolean
  logEvent: (name: string, properties?: Record<string, unknown>) => void
  /** The host app's id of this device; empty in a browser. */
  getDeviceId: () => string
  /** The label that visitors with restricted content are kept to; empty for all others. */
  getDefaultLabelId: () => string
  reportAppVisit: (publication: Publication) => void
}>('serviceHooks')
