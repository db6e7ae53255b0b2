/*
 * Takes uploaded files from a signed-in user, stores them under fresh names and remembers them.
 * Both uploading routes send the bytes through `keep`, and only when it succeeds do they write a
 * digest or a recent picture, so a refused file leaves neither. The check route reads the same
 * `world.digests`, so its keys must be spelled exactly as the uploading routes spell them. The
 * list of recent pictures lives on the user, newest first.
 */
import sharp from 'sharp'
import type { RecentImage, StoredFile, UploadType } from '#/foundation/api/records/files'
import type { User } from '../keeping/World'
import type { Platform } from '../Platform'
import { isForbidden } from '../runs/isForbidden'
import type { Api } from '../serving/Api'
import type { SentFile } from '../serving/Call'
import { CODE, Refusal } from '../serving/codes'

/**
 * A file of exactly 104,857,600 bytes still passes, because `keep` refuses only what is larger.
 */
const MAX_FILE_BYTES = 100 * 1024 * 1024
const MAX_RECENT = 200
/** Nobody is recognised in less. */
const LEAST_WIDTH = 32
const CUT_SECONDS = 2
/** Half a picture knows its measures, too. Only drawing tells, and that is quick when it is small. */
const PROOF = { width: 64 }
const IMAGE_FORMATS: Record<string, string> = { jpeg: 'jpg', png: 'png', webp: 'webp', gif: 'gif' }
/**
 * Only with these types does `keep` store a video. Other bytes sent under them still go on to the
 * picture checks.
 */
const VIDEO_TYPES = new Set<UploadType>([104, 301, 305])
const RECENT_TYPES = new Set<UploadType>([101, 12])

const FOLDERS: Partial<Record<UploadType, string>> = {
  5: 'assets/user/image/',
  106: 'assets/canvas/cover_image/',
  301: 'assets/template/video/rs/',
  302: 'assets/template/video/rs/',
}

/** Files that people give, and the list of their latest pictures. */
export function answerUploads({ get, post, patch }: Api, platform: Platform) {
  const { world, files } = platform
  // The user's id comes first, so the same file from two people makes two entries. `extra` brings
  // its own leading space, as in `7 abc 0-2000`.
  const digestKey = (user: User, md5: string, extra = '') => `${user.id} ${md5}${extra}`

  post('/api/common/v1/upload/check', call => {
    // For type 305 the cut belongs to the key: the same video with another start or length counts
    // as another file.
    const part = call.number('type') === 305 ? ` ${call.text('startMs')}-${call.text('durationMs')}` : ''
    const keys = call.texts('md5').map(md5 => digestKey(call.user, md5, part))
    // An unknown digest adds nothing to the list, so the answer can be shorter than the question
    // and its positions need not match.
    return { list: keys.flatMap(key => (Object.hasOwn(world.digests, key) ? world.digests[key] : [])) }
  })

  post('/api/common/v1/upload/images', async call => {
    if (!call.files.length) throw new Refusal(CODE.BAD_FILE, 'There was no file')
    const type = call.number('type', 101) as UploadType
    // This value becomes a part of the storage path, so anything but 1 to 20 digits is dropped.
    // `42` leads to `assets/application/app_42/form/`, and `a/b` to `assets/application/form/`.
    const appId = /^\d{1,20}$/.test(call.text('appId')) ? call.text('appId') : ''
    const folder = FOLDERS[type] ?? `assets/application/${appId ? `app_${appId}/` : ''}form/`
    const fileNames: string[] = []
    // One after another, so that the names come back in the order of the files. The first refusal
    // ends the request, and the files after it are not stored.
    for (const file of call.files) fileNames.push(await keep(file, folder, type))
    const md5 = call.text('md5')
    const stored: StoredFile = { filename: fileNames[0], path: folder }
    // The first file stands for the whole request, here and in the recent list. A digest that is
    // already known keeps its earlier file.
    if (md5) world.digests[digestKey(call.user, md5)] ??= stored
    if (RECENT_TYPES.has(type) && call.text('recent') !== 'false') addRecent(call.user, stored)
    return { fileNames, path: folder }
  })

  /** Looks at what a file really is, whatever its name says, and gives it a name of our own. */
  async function keep(file: SentFile, folder: string, type: UploadType): Promise<string> {
    if (file.bytes.length > MAX_FILE_BYTES) throw new Refusal(CODE.BAD_FILE, 'This file is too large')
    if (isForbidden(file.name)) {
      throw new Refusal(
        CODE.FORBIDDEN_PICTURE,
        'This image may violate our guidelines. Please try a different one.',
      )
    }
    const id = platform.createId()
    if (VIDEO_TYPES.has(type) && isVideo(file.bytes)) {
      await files.keepUpload(`${folder}${id}.mp4`, file.bytes, 'video/mp4')
      return `${id}.mp4`
    }
    // Bytes that sharp cannot read end up with an empty format, and so get the same refusal as a
    // picture of an unlisted kind.
    const { format = '', width = 0 } = await sharp(file.bytes)
      .metadata()
      .catch(() => ({ format: undefined, width: undefined }))
    const extension = IMAGE_FORMATS[format]
    if (!extension) throw new Refusal(CODE.BAD_SUFFIX, 'This kind of file cannot be used')
    // The small drawing is thrown away. What gets stored are the bytes as they came.
    const proof = sharp(file.bytes, { failOn: 'truncated' }).resize(PROOF).raw().toBuffer()
    await proof.catch(() => {
      throw new Refusal(CODE.BAD_FILE, 'This picture has not arrived whole')
    })
    const path = `${folder}${id}.${extension}`
    await files.keepUpload(path, file.bytes, `image/${format}`)
    // Not awaited: the upload is answered without it, and a failure is only logged.
    if (width >= LEAST_WIDTH) files.lookAhead(path).catch(console.error)
    return `${id}.${extension}`
  }

  function addRecent(user: User, { filename, path }: StoredFile) {
    const record: RecentImage = { id: platform.createId(), filename, path }
    // A picture with the same file name is replaced rather than listed twice. The cut to 200 then
    // drops the oldest.
    const others = user.recentImages.filter(image => image.filename !== filename)
    user.recentImages = [record, ...others].slice(0, MAX_RECENT)
  }

  post('/api/common/v1/upload/image-async', async call => {
    const asyncId = call.text('asyncId')
    const [file] = call.files
    if (!asyncId || !file) throw new Refusal(CODE.BAD_PARAMETER, 'There was no file')
    // The first user to send an `asyncId` owns it and may send it again; the message below goes
    // out under that id.
    world.jobs[asyncId] ??= call.user.id
    if (world.jobs[asyncId] !== call.user.id)
      throw new Refusal(CODE.NOT_YOURS, 'This upload belongs to somebody else')
    if (!isVideo(file.bytes)) throw new Refusal(520000, 'This video cannot be used')
    const path = 'assets/application/form/'
    // The check above has found a video and 305 is among VIDEO_TYPES, so `keep` takes its MP4
    // branch here.
    const filename = await keep(file, path, 305)
    const part = ` ${call.text('startMs')}-${call.text('durationMs')}`
    world.digests[digestKey(call.user, call.text('md5'), part)] ??= { filename, path }
    platform.later(CUT_SECONDS, () => {
      platform.realtime.send('media_task', asyncId, 'cut_video', { filename, path })
    })
  })

  get('/api/resources/v1/images/recent', call => call.page(call.user.recentImages, image => image))

  patch('/api/resources/v1/images/recent/:id/reset', call => {
    const { user } = call
    const image = user.recentImages.find(({ id }) => id === call.text('id'))
    if (!image) throw new Refusal(CODE.NOT_YOURS, 'This picture is not among yours')
    // Moves the very same record to the front, so it keeps its id and the list its length.
    user.recentImages = [image, ...user.recentImages.filter(other => other !== image)]
  })

  post('/api/resources/v1/images/recent/delete', call => {
    const ids = call.texts('recentIds')
    call.user.recentImages = call.user.recentImages.filter(({ id }) => !ids.includes(id))
  })
}

/** MP4 and MOV name their kind in the second word, WebM begins with the mark of its container. */
function isVideo(bytes: Buffer): boolean {
  // Without this, `readUInt32BE` would throw on a file of fewer than four bytes.
  if (bytes.length < 12) return false
  return bytes.subarray(4, 8).toString('latin1') === 'ftyp' || bytes.readUInt32BE(0) === 0x1a45dfa3
}
