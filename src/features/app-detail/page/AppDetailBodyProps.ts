import type { AppCardData } from '#/domain/apps/model/appCards'
import type { Publication } from '#/foundation/api/records/apps'
import type { TrackInfo } from './useRunButton'

/** What the page of an app hands to the layout that draws it. */
export interface AppDetailBodyProps {
  appDetail: Publication
  card: AppCardData
  goBack: () => void
  trackInfo?: TrackInfo
  aiRecTraceInfo?: string
  /** For a test group: the result fills the top of the screen, and the header lies on it. */
  isPictureFirst?: boolean
}
