import { audioTemplateApi } from '#/foundation/api/audioTemplateApi'
import { dataOf } from '#/foundation/api/dataOf'
import type { AudioTemplate } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'

/** The music that a film begins with, until its creator chooses another. Without any the user has been told. */
export async function findDefaultAudio(): Promise<AudioTemplate | undefined> {
  try {
    const sound = dataOf(await audioTemplateApi.getAudioTemplateList({})).list.at(0)
    if (!sound) Toast.info(i18n.get('Build_Nostyle_Title'))
    return sound
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'No music was found for a film', error)
    Toast.error(errorText(error))
    return undefined
  }
}
