import { currentLocations, type Locations } from '../context/trackRecorder'

/** What the user wanted when a limit or a price came in between. */
interface Reason {
  app_id: string
  short_id: string
  ability_name: string
  tag_id: string
  user_scene: string
  entry_point: string
}

const NOTHING: Reason = {
  app_id: '',
  short_id: '',
  ability_name: '',
  tag_id: '',
  user_scene: '',
  entry_point: '',
}

/** What a purchase was made for. It goes with the order, since the store may answer when the user has long gone on. */
export type PurchaseWish = { reason: Reason; traceInfo: string; locations: Locations }

let reason = NOTHING
let traceInfo = ''
let place: Locations | undefined

/** The latest wish of the user's: purchases count as made for it, until their paywall has closed. */
export const purchaseReason = {
  get: (): Reason => reason,
  /** Why the recommendations showed its app. */
  getTraceInfo: () => traceInfo,
  /** Where the user is, or where they pressed if the address doesn't tell. */
  getLocations: (): Locations => place ?? currentLocations(),
  getWish: (): PurchaseWish => ({ reason, traceInfo, locations: place ?? currentLocations() }),

  note(wish: Partial<Reason>, trace_info = traceInfo): void {
    reason = { ...NOTHING, ...wish }
    traceInfo = trace_info
    place = undefined
  },
  noteTraceInfo(trace_info: string): void {
    traceInfo = trace_info
  },
  notePlace(locations: Omit<Locations, 'location'>): void {
    place = { location: '', ...locations }
  },

  /** The prices are out of sight. */
  forget(): void {
    reason = NOTHING
    place = undefined
  },
}
