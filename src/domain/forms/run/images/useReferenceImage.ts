import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { type FormItem, type FormItemOf, itemsOf, type OwnUpload } from '#/domain/forms/model/FormItem'
import type { FileName, Folder, Id } from '#/foundation/api/records/common'
import type { RecentImage } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { REFUSED_FILE_CODE } from '#/foundation/net/errorText'
import type { UploadAnswer } from '#/foundation/net/uploadFile'
import { Toast } from '#/foundation/util/Toast'
import { useRunForm } from '../useRunForm'
import type { UploadReports } from './uploadReports'
import { useFormFiles } from './useFormFiles'

const SHOWN_WIDTH = '300'

export interface ReferenceImageOptions extends UploadReports {
  /** Has an upload join the recent pictures at once. */
  refreshesHistory?: boolean
}

/**
 * The picture of one input. Beside the present picture the item keeps the user's own upload, so that one can go
 * back to it from a recent picture. Without an id (no face is chosen) nothing happens.
 */
export function useReferenceImage(
  itemId: string | undefined,
  { refreshesHistory = false, onUploadComplete, onUploadResult }: ReferenceImageOptions,
) {
  const store = useRunForm()
  const files = useFormFiles()
  const item = useRunForm(state => findCnet(state.formNode, itemId))

  const addressOf = (name?: FileName, folder?: Folder) =>
    cdnImageUrl(files.addressOf(name, folder), { resize: SHOWN_WIDTH })

  /** The item as it is now, also after a wait. */
  const getItem = () => findCnet(store.getState().formNode, itemId)

  function change(fields: Partial<FormItemOf<'cnet'>>) {
    if (itemId) store.getState().changeFormNode({ id: itemId, ...fields })
  }

  function setImage(imgData: FileName, path: Folder, ownUpload?: OwnUpload) {
    const dummyNode = ownUpload ?? {
      ...createOwnUpload(itemId),
      ...getItem()?.dummyNode,
      recentSelected: true,
      isSuggested: false,
    }
    change({ imgData, path, isUploading: false, dummyNode })
  }

  async function moveToTop(recentId: Id) {
    const { resetImageHistory, updateImageHistory } = imageHistoryStore.getState()
    if ((await resetImageHistory(recentId, true)) !== REFUSED_FILE_CODE) return
    Toast.error(i18n.get('Upload_ReferenceImage_Toast'))
    void updateImageHistory()
  }

  return {
    item,
    getItem,

    /** The own upload as it is shown; empty when there is none. */
    ownImageUrl: addressOf(item?.dummyNode?.imageData, item?.dummyNode?.path),
    imageUrl: addressOf(item?.imgData, item?.path),
    isOwnUploadCurrent: Boolean(item?.imgData && item.path && !item.dummyNode?.recentSelected),
    canRestoreOwnUpload: Boolean(item?.dummyNode?.imageData && item.dummyNode.recentSelected),

    pickRecent({ filename, path }: Omit<RecentImage, 'id'>, tappedId?: Id) {
      setImage(filename, path)
      if (tappedId) void moveToTop(tappedId)
    },

    /** Fills an empty input with a picture that the user has not asked for. */
    suggest({ filename, path }: RecentImage) {
      setImage(filename, path, { ...createOwnUpload(itemId), recentSelected: true, isSuggested: true })
    },

    restoreOwnUpload() {
      const ownUpload = getItem()?.dummyNode
      if (ownUpload) setImage(ownUpload.imageData, ownUpload.path, { ...ownUpload, recentSelected: false })
    },

    /** A picture that came with the form counts as the user's own. */
    adoptImage() {
      const { imgData = '', path = '' } = getItem() ?? {}
      change({ dummyNode: { ...createOwnUpload(itemId), imageData: imgData, path } })
    },

    /** `onStored` hears of it when the picture is there. */
    async upload(file: File, onStored?: () => void): Promise<UploadAnswer | undefined> {
      if (!itemId) return undefined
      change({ isUploading: true })
      const answer = await files.upload(file, {
        withoutResetRecent: !refreshesHistory,
        onUploadComplete,
        onUploadResult,
      })
      if (answer.refused) {
        onUploadResult?.(answer.refused.reason)
        return answer
      }
      const { filename, path } = answer.file
      const ownUpload = { ...createOwnUpload(itemId), imageData: filename, path }
      // A recent picture that was picked meanwhile stays.
      if (getItem()?.isUploading) setImage(filename, path, ownUpload)
      else change({ dummyNode: { ...ownUpload, recentSelected: true } })
      onStored?.()
      return answer
    },

    endUpload: () => change({ isUploading: false }),
  }
}

function findCnet(items: FormItem[], itemId?: string) {
  return itemsOf(items, 'cnet').find(({ id }) => id === itemId)
}

const createOwnUpload = (id = ''): OwnUpload => ({ id, imageData: '', path: '', recentSelected: false })
