import type { AppSampleView } from '#/domain/apps/model/appCards'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import { dataOf } from '#/foundation/api/dataOf'
import type { PublicationId } from '#/foundation/api/records/common'
import { LogCategory, logger } from '#/foundation/log/logger'
import { loadImage } from '#/foundation/media/drawImage'
import { isVideoUrl } from '#/foundation/media/mediaInfo'

const MOST_TEXTS = 5
const MOST_INPUTS = 4

/**
 * Gives an app the picture that stands for it where a link to it is shown. There is none of a film, or without pictures
 * among the inputs. Its creator doesn't wait for it, and hears of no failure: the app is published.
 */
export async function uploadLinkPicture(id: PublicationId, sample: AppSampleView): Promise<void> {
  const { sampleImg, digitalAvatar, artisticWordImg, cNetImg = [], description = [] } = sample
  const inputs = [digitalAvatar, artisticWordImg, ...cNetImg].flatMap(url => url || []).slice(0, MOST_INPUTS)
  if (inputs.length === 0 || isVideoUrl(sampleImg)) return
  try {
    const { composePublicationCover } = await import('#/domain/apps/cover/composePublicationCover')
    const [result, ...pictures] = await Promise.all([sampleImg, ...inputs].map(loadImage))
    const file = await composePublicationCover(pictures, result, description.slice(0, MOST_TEXTS))
    dataOf(await appBuildApi.uploadLinkPicture(id, file))
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, `The app ${id} has no picture for links`, error)
  }
}
