import { findFaces, LEAST_FACES } from '#/domain/forms/faces/findFaces'
import { matchFaceItems } from '#/domain/forms/faces/matchFaceItems'
import { resultShape } from '#/domain/forms/model/resultShape'
import type { FileName, Folder } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { waitMediaLoaded } from '#/foundation/media/preloadMedia'
import { Toast } from '#/foundation/util/Toast'
import type { BatchOperation } from './changeForm'
import { itemPictureUrl, type PictureItem } from './itemPictureUrl'
import { useBuildStore } from './useBuildStore'

type StoredPicture = { imgData: FileName; path: Folder }

interface NewPicture {
  /** Shows it until the item has it. */
  address: string
  /** Brings it to the server. Nothing if that fails: the user knows then. */
  store: () => Promise<StoredPicture | undefined>
}

type PictureOutcome =
  | 'changed'
  | 'failed'
  /** A group photo without a group. */
  | 'tooFewFaces'
  /** Another picture was chosen meanwhile, or the app is closed. */
  | 'outdated'

/**
 * Gives an image or the group photo of the open app another picture. Until the new one is whole, the item keeps the old one
 * and carries the address of the new: whoever saves or leaves meanwhile has nothing half done. The last picture chosen wins.
 */
export async function changePicture(id: string, { address, store }: NewPicture): Promise<PictureOutcome> {
  const { appId, buildBatchOperate } = useBuildStore.getState()
  const isAwaited = () => findPicture(id)?.newPicture === address
  mark(id, address)
  try {
    const picture = await store()
    if (!isAwaited()) return 'outdated'
    if (!picture) return 'failed'
    const [faces] = await Promise.all([
      findPicture(id)?.type === 'groupPhoto'
        ? findFaces(picture, appId, resultShape(useBuildStore.getState().buildData))
        : undefined,
      // Nobody shall see the old picture once more.
      waitMediaLoaded(itemPictureUrl(picture, appId)).catch(() => {}),
    ])
    if (!isAwaited()) return 'outdated'
    if (faces && faces.maskBox.length < LEAST_FACES) {
      Toast.error(i18n.get('Remix_Upload_Group_Photo_Error'))
      return 'tooFewFaces'
    }
    const payload = { id, ...picture, newPicture: undefined }
    const changes: BatchOperation[] = faces
      ? [
          { type: 'update', payload: { ...payload, ...faces, enableFaceChange: 0, isProcessing: false } },
          ...matchFaceItems(useBuildStore.getState().buildData, faces.maskBox.length),
        ]
      : [{ type: 'update', payload: { ...payload, isUploading: false } }]
    buildBatchOperate(changes)
    return 'changed'
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'A picture could not be changed', error)
    if (!isAwaited()) return 'outdated'
    Toast.error(i18n.get('Build_Image_Upload_Error_Toast'))
    return 'failed'
  } finally {
    if (isAwaited()) mark(id, undefined)
  }
}

function findPicture(id: string): PictureItem | undefined {
  const item = useBuildStore.getState().buildData.find(other => other.id === id)
  return item?.type === 'cnet' || item?.type === 'groupPhoto' ? item : undefined
}

/** Nothing of this is saved. */
function mark(id: string, newPicture?: string): void {
  const { buildData, changeState } = useBuildStore.getState()
  const isComing = newPicture !== undefined
  changeState({
    buildData: buildData.map(item => {
      if (item.id !== id) return item
      if (item.type === 'cnet') return { ...item, newPicture, isUploading: isComing }
      return item.type === 'groupPhoto' ? { ...item, newPicture, isProcessing: isComing } : item
    }),
  })
}
