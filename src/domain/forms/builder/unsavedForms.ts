import type { SaveBody } from '#/foundation/api/records/apps'
import type { ApplicationId } from '#/foundation/api/records/common'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'

const KEPT_S = 7 * 24 * 3600

const keyOf = (appId: ApplicationId) => `unsavedForm_${appId}`

/** Forms that the server has not got yet. They outlive the page, and are sent when their app is opened again. */
export const unsavedForms = {
  /** A full or forbidden storage must not stop anybody's work. */
  keep(body: SaveBody): void {
    try {
      encryptedLocalStorage.setItem(keyOf(body.appId), body, KEPT_S)
    } catch {}
  },
  find: (appId: ApplicationId) => encryptedLocalStorage.getItem<SaveBody>(keyOf(appId)),
  drop: (appId: ApplicationId) => encryptedLocalStorage.removeItem(keyOf(appId)),
}
