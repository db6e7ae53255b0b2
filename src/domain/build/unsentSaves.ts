import type { SaveBody } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { createAppShelf } from './createAppShelf'

interface UnsentSave {
  body: SaveBody
  /** Earlier ones that may have arrived. */
  sent: Id[]
}

/** What the server has not got yet of the apps that somebody builds. It is sent when its app is opened again. */
export const unsentSaves = createAppShelf<UnsentSave>('apps', 'unsent_saves')
