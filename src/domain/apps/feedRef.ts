import type { PublicationId } from '#/foundation/api/records/common'
import { createInjectable } from '#/foundation/util/createInjectable'

/** The feed injects how an app leaves the list on the screen. */
export const feedRef = createInjectable({ removeApp(_pubId: PublicationId): void {} })
