import { findFaces, LEAST_FACES } from '#/domain/forms/faces/findFaces'
import { matchFaceItems } from '#/domain/forms/faces/matchFaceItems'
import { changeItem } from '#/domain/forms/model/changeItems'
import { resultShape } from '#/domain/forms/model/resultShape'
import type { StoredFile } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { waitMediaLoaded } from '#/foundation/media/waitMediaLoaded'
import { Toast } from '#/foundation/util/Toast'
import { whileComing } from '../whileComing'
import { CARDS, type FormDraft } from './formDraft'
import { itemPictureUrl } from './itemPictureUrl'

interface NewPicture {
  /** Shows it until the item has it. */
  address: string
  /** Brings it to the server. Nothing if that fails: the user knows then. */
  store: () => Promise<StoredFile | undefined>
}

type PictureOutcome =
  | 'changed'
  | 'failed'
  /** A group photo without a group. */
  | 'tooFewFaces'
  /** Another picture was chosen meanwhile, the item deleted, or the app closed. */
  | 'outdated'

/**
 * Gives an image or the group photo of the open app another picture. Until the new one is whole, the item keeps the old one,
 * and the new one is `coming`: whoever saves or leaves meanwhile has nothing half done. The last picture chosen wins.
 */
export const changePicture = (
  draft: FormDraft,
  id: string,
  { address, store }: NewPicture,
): Promise<PictureOutcome> =>
  whileComing(draft, id, address, async isAwaited => {
    try {
      const stored = await store()
      if (!isAwaited()) return 'outdated'
      if (!stored) return 'failed'
      const picture = { imgData: stored.filename, path: stored.path }
      const { app, content } = draft.getState()
      const isGroup = content.some(item => item.id === id && item.type === 'groupPhoto')
      const [faces] = await Promise.all([
        isGroup ? findFaces(picture, app.id, resultShape(content)) : undefined,
        // Nobody shall see the old picture once more.
        waitMediaLoaded(itemPictureUrl(picture, app.id)).catch(() => {}),
      ])
      const isThere = draft.getState().content.some(item => item.id === id)
      if (!isAwaited() || !isThere) return 'outdated'
      if (faces && faces.maskBox.length < LEAST_FACES) {
        Toast.error(i18n.get('Remix_Upload_Group_Photo_Error'))
        return 'tooFewFaces'
      }
      draft.change(
        items =>
          faces
            ? matchFaceItems(
                changeItem(items, { id, ...picture, ...faces, enableFaceChange: 0 }),
                faces.maskBox.length,
              )
            : changeItem(items, { id, ...picture }),
        'step',
        CARDS,
      )
      return 'changed'
    } catch (error) {
      logger.error(LogCategory.APP_BUILD, 'A picture could not be changed', error)
      if (!isAwaited()) return 'outdated'
      Toast.error(i18n.get('Build_Image_Upload_Error_Toast'))
      return 'failed'
    }
  })
