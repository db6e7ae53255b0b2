import { createInjectable } from '#/foundation/util/createInjectable'
import type { AppQuery, Gallery, Publication } from './records/apps'
import type { Id } from './records/common'
import type { DigitalAvatar } from './records/files'

/** What the services need of higher layers. Each of them injects its own part when its code loads. */
export const serviceHooks = createInjectable({
  // analytics
  logEvent: (_name: string, _properties?: Record<string, unknown>): void => {},
  /** Stands for a visitor who is not signed in. */
  getUniqueId: (): string => '',
  /** The host app's id of this device; empty in a browser. */
  getDeviceId: (): string => '',
  /** The next detail of this publication is not counted as a visit. */
  skipVisitReport: (_publicationId: Id): void => {},
  /** Counts how often these collections are seen. */
  watchGalleryExposure: (_galleries: Gallery[]): void => {},

  // account
  isVip: (): boolean => false,
  /** The label that visitors with restricted content are kept to; empty for all others. */
  getDefaultLabelId: (): string => '',
  storeDigitalAvatars: (_avatars: DigitalAvatar[]): void => {},

  // features
  reportAppVisit: (_publication: Publication): void => {},
  refreshRecentImages: (): void => {},
  /** Filter of the desktop's app list. */
  getAppListFilter: (): { filter: Partial<AppQuery>; pageNum: number } => ({ filter: {}, pageNum: 0 }),
  setAppListLoading: (_isLoading: boolean): void => {},
})
