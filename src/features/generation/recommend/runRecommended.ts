import { parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import type { AppRun } from '#/domain/runs/start/AppRun'
import type { PressPlace } from '#/domain/runs/start/pressPlace'
import { runApp } from '#/domain/runs/start/runApp'
import { uploadPhoto } from '#/domain/runs/start/uploadPhoto'
import type { Publication } from '#/foundation/api/records/apps'
import type { StoredFile } from '#/foundation/api/records/files'
import { serviceHooks } from '#/foundation/api/serviceHooks'
import { VideoResolution } from '#/foundation/config/formConstants'

/**
 * Runs an app that wants nothing but a photo: the newest of the user's own, else one that they pick now. Done when
 * the server has answered, or when no photo was picked.
 */
export function runRecommended(
  app: Publication,
  { place, animateStartPos }: Pick<AppRun, 'place' | 'animateStartPos'>,
): Promise<void> {
  serviceHooks.reportAppVisit(app)
  const { appDetailData, completeFormNode } = parseAppDetail(app)

  async function run(photo: StoredFile, pressedAt?: PressPlace) {
    const formNode = deriveConsumeItems(completeFormNode).map(item =>
      item.type === 'cnet' ? { ...item, imgData: photo.filename, path: photo.path } : item,
    )
    void imageHistoryStore.getState().updateImageHistory()
    const cost = Number(app.resource.cost) || 1
    const videoResolution = VideoResolution.SD
    const start = { place, pressedAt, animateStartPos }
    await runApp({ app: appDetailData, formNode, ...start, cost, videoResolution })
  }

  const [newest] = imageHistoryStore.getState().data
  if (newest) return run(newest)
  return new Promise(resolve => uploadPhoto(app.id, run, resolve))
}
