import type { FileName, Folder, StoredFile, TraceId, UploadType } from '#/foundation/api/records'
import type { Reply } from '#/foundation/api/reply'
import type { RoomType, ServerEvent, ServerEvents, SocketMessage } from '#/foundation/realtime/serverEvents'
import { socketClient } from '#/foundation/realtime/socketClient'
import { httpClient } from './httpClient'
import type { VideoPart } from './uploadTypes'

const UPLOAD_TIMEOUT_MS = 30_000
const ANSWER_TIMEOUT_MS = 120_000
const ID_LENGTH = 12
/** Stands for an app that is not stored yet. */
const NO_APP = '-1'

interface ImageUpload {
  files: File[]
  appId?: string
  type: UploadType
  /** False keeps the files out of the user's recent pictures. */
  recent?: boolean
  md5?: string
}

export const uploadApi = {
  uploadImages({ files, appId, type, recent, md5 }: ImageUpload): Reply<{
    fileNames: FileName[]
    path: Folder
  }> {
    return httpClient.post({
      url: '/api/common/v1/upload/images',
      data: toForm({
        appId: appId === NO_APP ? undefined : appId,
        files,
        type,
        recent: recent === false ? 'false' : undefined,
        md5,
      }),
      config: { timeout: UPLOAD_TIMEOUT_MS },
    })
  },

  /** A motion video: the server answers over the realtime connection when it has cut it. */
  uploadImageAsync({
    file,
    type,
    md5,
    motionVideoParams,
  }: {
    file: File
    type: UploadType
    md5: string
    motionVideoParams?: VideoPart
  }): Promise<SocketMessage<StoredFile>> {
    const asyncId = `image_async_${crypto.randomUUID().replaceAll('-', '').slice(0, ID_LENGTH)}`
    return waitForAnswer('cut_video', 'media_task', async () => asyncId, async () => {
      const { code } = await httpClient.post({
        url: '/api/common/v1/upload/image-async',
        data: toForm({ asyncId, type, files: [file], md5, ...motionVideoParams }),
        config: { timeout: UPLOAD_TIMEOUT_MS },
      })
      if (code !== 0) throw new Error(String(code))
    })
  },
}
