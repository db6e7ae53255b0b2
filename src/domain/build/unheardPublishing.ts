import { ANYONE } from '#/domain/apps/model/appAudience'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { PublishBody } from '#/foundation/api/records/apps'
import type { Id, Ms, PublicationId, UserId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { currentUser } from '#/foundation/state/currentUser'
import { loadLocal, removeLocal, saveLocal } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { wait } from '#/foundation/util/wait'

/** A page that was left doesn't take back what it has sent. */
const UNDER_WAY_MS = 15_000

type Publishing = Pick<PublishBody, 'appId' | 'visibility'> & { versionId: Id }
type Noted = Publishing & { userId: UserId; sentAt: Ms }

/** The publication of an app, if people can see it as it was sent. */
export async function findPublication(publishing: Publishing): Promise<PublicationId | undefined> {
  const { appId, versionId, visibility = ANYONE } = publishing
  const { code, data } = await publicationApi.getPubAppByAppId(appId)
  const isThere = code === 0 && data.visibility === visibility && data.resource.versionId === versionId
  return isThere ? data.id : undefined
}

const KEY = STORAGE_KEYS.UNHEARD_PUBLISHING

/** To be called before an app is published. The result forgets it, once the user has heard how that went. */
export function notePublishing(publishing: Publishing): () => void {
  saveLocal(KEY, { ...publishing, userId: currentUser.id, sentAt: Date.now() })
  return () => removeLocal(KEY)
}

/** Whoever has left the page while their app was being published learns on the next one if it wasn't. */
export async function tellOfPublishing(userId: UserId): Promise<void> {
  const read = () => loadLocal<Noted>(KEY)
  const noted = read()
  if (noted?.userId !== userId) return
  await wait(Math.max(0, noted.sentAt + UNDER_WAY_MS - Date.now()))
  // Another tab may be waiting for the answer, and have heard it.
  if (read()?.sentAt !== noted.sentAt || currentUser.id !== userId) return
  const id = await findPublication(noted)
  removeLocal(KEY)
  if (!id) Toast.error(i18n.get('Common_Publish_Failed_Toast'))
}
