import type { FileName, Folder, TraceId } from '#/foundation/api/records/common'
import type { StoredFile, UploadType } from '#/foundation/api/records/files'
import type { ListReply, Reply } from '#/foundation/api/reply'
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

interface VideoUpload {
  file: File
  type: UploadType
  md5: string
  motionVideoParams?: VideoPart
}

/** A file's fingerprint, and the stretch of a film that counts. */
interface StoredQuery {
  md5: string[]
  type?: number
  startMs?: number
  durationMs?: number
}

export const uploadApi = {
  /** Finds files with the same content that are already on the server. */
  findStored: (query: StoredQuery): ListReply<StoredFile> =>
    httpClient.post({ url: '/api/common/v1/upload/check', data: query }),

  uploadImages: ({
    files,
    appId,
    type,
    recent,
    md5,
  }: ImageUpload): Reply<{ fileNames: FileName[]; path: Folder }> =>
    httpClient.post({
      url: '/api/common/v1/upload/images',
      data: toForm({
        appId: appId && appId !== NO_APP ? appId : undefined,
        files,
        type,
        recent: recent === false ? 'false' : undefined,
        md5,
      }),
      config: { timeout: UPLOAD_TIMEOUT_MS },
    }),

  /** The server answers when it has cut the video. */
  uploadImageAsync: ({
    file,
    motionVideoParams,
    ...fields
  }: VideoUpload): Promise<SocketMessage<StoredFile>> =>
    inTurn('cut_video', () => {
      const asyncId = `image_async_${randomId()}`
      return waitForAnswer('cut_video', asyncId, 'media_task', () =>
        httpClient.post<never>({
          url: '/api/common/v1/upload/image-async',
          data: toForm({ asyncId, ...fields, files: [file], ...motionVideoParams }),
          config: { timeout: UPLOAD_TIMEOUT_MS },
        }),
      )
    }),

  /** Finds the faces of an uploaded picture. */
  annotateMask: (body: {
    path: Folder
    imageUrl: FileName
  }): Promise<SocketMessage<ServerEvents['mask_image']>> =>
    inTurn('mask_image', async () => {
      const { data } = await httpClient.post<{ taskId?: TraceId }>({
        url: '/api/resources/v1/images/annotate',
        data: body,
      })
      if (!data?.taskId) throw new Error('No Task ID')
      return waitForAnswer('mask_image', data.taskId, 'task_base')
    }),
}

const lastJobs = new Map<ServerEvent, Promise<unknown>>()

/** The answers do not say which upload they belong to, so the next one starts when the last has its own. */
function inTurn<Result>(event: ServerEvent, job: () => Promise<Result>): Promise<Result> {
  const turn = (lastJobs.get(event) ?? Promise.resolve()).then(job, job)
  lastJobs.set(event, turn)
  return turn
}

/** Listens before `start` sends the job. A refusal of the job is its answer. */
async function waitForAnswer<Event extends ServerEvent>(
  event: Event,
  roomId: string,
  type: RoomType,
  start?: () => Promise<SocketMessage<never>>,
): Promise<SocketMessage<ServerEvents[Event]>> {
  const room = socketClient.join(roomId, type, event)
  let stopListening = () => {}
  let timer: ReturnType<typeof setTimeout> | undefined
  try {
    return await new Promise((resolve, reject) => {
      stopListening = room.listen(resolve)
      timer = setTimeout(() => reject(new Error('timeout')), ANSWER_TIMEOUT_MS)
      room
        .getJoinResult()
        .then(() => start?.())
        .then(reply => {
          if (reply && reply.code !== 0) resolve(reply)
        }, reject)
    })
  } finally {
    stopListening()
    clearTimeout(timer)
  }
}

function randomId(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(ID_LENGTH))
  return Array.from(bytes, byte => (byte % 36).toString(36)).join('')
}

function toForm(fields: Record<string, string | number | File[] | undefined>): FormData {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) {
    if (Array.isArray(value)) for (const file of value) form.append(name, file, file.name)
    else if (value !== undefined) form.append(name, String(value))
  }
  return form
}
