import type { FileName, Folder } from '#/foundation/api/records/common'
import type { StoredFile } from '#/foundation/api/records/files'

/** A photo whose face goes into a film. */
export interface Face {
  imageUrl: FileName
  path: Folder
}

export const toFace = ({ filename, path }: StoredFile): Face => ({ imageUrl: filename, path })
