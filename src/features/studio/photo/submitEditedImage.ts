import type { Id } from '#/foundation/api/records/common'
import { userSceneApi } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { digestFile } from '#/foundation/media/digestFile'
import { Toast } from '#/foundation/util/Toast'

/** Sends an edited picture as a new result beside the one it was made from. Says so if that fails. */
export async function submitEditedImage(id: Id, render: () => Promise<File>): Promise<boolean> {
  try {
    const file = await render()
    const [md5, { width, height }] = await Promise.all([digestFile(file), createImageBitmap(file)])
    const { code, msg } = await userSceneApi.compositeGenerate({ id, file, md5, width, height })
    if (code === 0) return true
    throw new Error(msg)
  } catch (error) {
    logger.error(LogCategory.RESULT, 'An edited picture could not be saved', error)
    Toast.error(i18n.get('Common_Please_Retry_Toast'))
    return false
  }
}
