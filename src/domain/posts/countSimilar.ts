/*
 * Tells the server that a picture was used as a model, and raises its live total by one only when
 * the reply has code 0. Visitors without a login are not counted.
 */
import { useUserStore } from '#/account/useUserStore'
import { livePictures } from '#/domain/runs/livePictures'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Id } from '#/foundation/api/records/common'
import { LogCategory, logger } from '#/foundation/log/logger'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'

const HOUR_S = 3600

/** Somebody makes their own of a picture. Within an hour that counts once. */
export async function countSimilar(pictureId: Id): Promise<void> {
  const flag = `Gallery_Same_${pictureId}`
  if (!useUserStore.getState().getIsLogin() || !encryptedLocalStorage.getFlag(flag)) return
  encryptedLocalStorage.setFlag(flag, HOUR_S)
  // A rejection becomes an ordinary value here, so a thrown error and a refused reply take the
  // same way down: both are logged, and the flag is set again with 0.
  const reply = await publicationApi.postImagesSame(pictureId).catch((problem: unknown) => problem)
  if ((reply as { code?: number } | undefined)?.code === 0) {
    livePictures.add(pictureId, { sameTotal: 1 })
    return
  }
  logger.error(LogCategory.APP_DETAIL, 'Something similar was not counted', reply)
  encryptedLocalStorage.setFlag(flag, 0)
}
