import type { FormItem } from '#/domain/forms/model/FormItem'
import type { FormItemChange } from '#/domain/forms/run/useRunForm'
import type { Publication } from '#/foundation/api/records/apps'
import type { PublicationId, ShortId } from '#/foundation/api/records/common'
import type { GenerateParams, NodeParams } from '#/foundation/api/records/runs'
import type { VideoResolution } from '#/foundation/config/formConstants'

type LoadOptions = {
  needBigDataTag?: boolean
  showCommentTotalNum?: boolean
  /** Stored parameters of a creation, to fill the form with. */
  initParam?: string
  needReplaceParam?: boolean
}

export type AppDetailFields = {
  appDetail?: Publication
  /** Every item of the form, locked ones included. */
  completeFormNode: FormItem[]
  /** A load has finished, with or without success. */
  inited: boolean
  isLoading: boolean
  /** Why there is no app although there may be one: the server could not be asked. */
  problem?: string
  /** Items that a run found unfilled. */
  emptyIds: string[]
  /** The app was found by a search. */
  isSearch: boolean
  activeResolution?: VideoResolution
  /** Picture inputs that unmount leave the recent pictures alone: in a feed they come and go all the time. */
  disableCNetUnmountHistoryUpdate: boolean
  /** Results that one press of Create asks for. */
  resultCount: number
}

export type AppDetailState = AppDetailFields & {
  /** What the user sees and fills in; follows from `completeFormNode`. */
  formNode: FormItem[]
  initStore: (fields: Partial<AppDetailFields>) => void
  loadData: (pubId: PublicationId | ShortId, options?: LoadOptions) => Promise<void>
  likeApp: () => void
  setEmptyIds: (ids: string[]) => void
  setActiveResolution: (resolution?: VideoResolution) => void
  setResultCount: (count: number) => void
  changeFormNode: (change: FormItemChange) => void
  /** The body of a run; nothing while no app is loaded. */
  makeGenerateParams: (wordArtImage?: string) => GenerateParams | NodeParams | undefined
  /** Credits of one press of Create. */
  getCost: () => number
  /** Back to an empty screen; the chosen number of results stays. */
  resetStore: (fields?: Partial<AppDetailFields>) => void
}
