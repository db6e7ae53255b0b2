import type { ApplicationId } from '#/foundation/api/records/common'
import type { StoredFile } from '#/foundation/api/records/files'
import { uploadFile } from '#/foundation/net/uploadFile'

/** Brings a picture of a node to the server. The node learns of it through `done`, also when another one is open by then. */
export async function uploadNodePicture(
  file: File,
  appId: ApplicationId,
  done: (stored: StoredFile) => void,
): Promise<void> {
  const { file: stored } = await uploadFile(file, appId)
  if (stored) done(stored)
}
