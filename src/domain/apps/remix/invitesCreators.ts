import { brandConfig } from '#/foundation/config/brandConfig'
import { feConfig } from '#/foundation/config/feConfig'

/** Whether this brand lets its users make apps of their own. */
export const invitesCreators = (): boolean =>
  !feConfig.appSpec[brandConfig.productKey]?.isHiddenCreatorEntrance
