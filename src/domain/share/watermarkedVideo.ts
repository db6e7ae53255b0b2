import { dataOf } from '#/foundation/api/dataOf'
import type { FileName, Id } from '#/foundation/api/records/common'
import { resultApi } from '#/foundation/api/resultApi'
import { brandConfig } from '#/foundation/config/brandConfig'
import { socketClient } from '#/foundation/realtime/socketClient'

/** The server marks a video in a minute or two. */
const WAIT_LIMIT_MS = 300_000

/** The copy lies beside the video. */
const besideVideo = (videoUrl: string, file: FileName) =>
  `${videoUrl.slice(0, videoUrl.lastIndexOf('/') + 1)}${file}`

/** The address of a video's marked copy, as soon as there is one. Fails when the server refuses or says nothing. */
export async function prepareWatermarkedVideo(videoUrl: string, imageId: Id) {
  const { watermark, submissionId } = dataOf(await resultApi.requestMarkedVideo(imageId))
  const file = watermark || (await waitInTurn(submissionId ?? ''))
  return besideVideo(videoUrl, file)
}

/** The address of a marked copy that is ready; else the empty text. */
export async function getWatermarkedVideoUrl(videoUrl: string, imageId: Id) {
  const reply = await resultApi.requestMarkedVideo(imageId).catch(() => undefined)
  return reply?.code === 0 && reply.data.watermark ? besideVideo(videoUrl, reply.data.watermark) : ''
}

let lastWait: Promise<unknown> = Promise.resolve()

/** The message does not say which video it is about, so one is waited for at a time. */
function waitInTurn(submissionId: string) {
  const wait = lastWait.then(() => waitForCopy(submissionId))
  lastWait = wait.catch(() => {})
  return wait
}

function waitForCopy(submissionId: string) {
  return new Promise<FileName>((resolve, reject) => {
    const end = () => {
      clearTimeout(limit)
      leave()
    }
    const limit = setTimeout(() => {
      end()
      reject(new Error('No marked copy came in time'))
    }, WAIT_LIMIT_MS)
    const leave = socketClient
      .join(`${submissionId}_${brandConfig.appOrigin}`, 'media_task', 'video_watermark')
      .listen(({ code, msg, data }) => {
        if (code === 0 && data?.type !== 'VIDEO_WATERMARK') return
        end()
        if (code === 0) resolve(data.watermark)
        else reject(new Error(msg))
      })
  })
}
