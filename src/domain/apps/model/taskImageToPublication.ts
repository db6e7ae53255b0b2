import type { Application, Publication } from '#/foundation/api/records/apps'
import type { ResultImage } from '#/foundation/api/records/tasks'

/** As much of a publication as create-the-same needs to open the app of a result. */
export type MinimalPublication = Pick<Publication, 'id' | 'name' | 'resource'>

export function taskImageToPublication({
  pubId,
  appId,
  appVersionId,
  appInfo,
}: ResultImage): MinimalPublication {
  const resource = { ...appInfo, id: appId, versionId: appVersionId } as Application
  return { id: pubId, name: appInfo?.name ?? '', resource }
}
