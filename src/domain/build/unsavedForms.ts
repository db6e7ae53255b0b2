import type { SaveBody } from '#/foundation/api/records/apps'
import type { ApplicationId } from '#/foundation/api/records/common'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'

const KEPT_S = 7 * 24 * 3600

const keyOf = (appId: ApplicationId) => `unsavedForm_${appId}`

interface UnsavedForm {
  body: SaveBody
  /** Digests of what the server can hold if nobody has changed the app elsewhere. */
  savedForms: string[]
}

/** Forms that the server has not got yet. They outlive the page, and are sent when their app is opened again. */
export const unsavedForms = {
  /** A full or forbidden storage must not stop anybody's work. */
  keep(unsaved: UnsavedForm): void {
    try {
      encryptedLocalStorage.setItem(keyOf(unsaved.body.appId), unsaved, KEPT_S)
    } catch {}
  },
  find: (appId: ApplicationId) => encryptedLocalStorage.getItem<UnsavedForm>(keyOf(appId)),
  drop: (appId: ApplicationId) => encryptedLocalStorage.removeItem(keyOf(appId)),
}
