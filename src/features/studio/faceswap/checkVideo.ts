import { i18n } from '#/foundation/i18n/i18n'

const KINDS = ['video/mp4', 'video/quicktime']
const ENDINGS = /\.(mp4|mov)$/i
const MAX_MB = 50
const MAX_SECONDS = 30
const MAX_SIDE_PX = 1920

export const VIDEO_LIMITS = {
  formats: 'MP4/MOV',
  duration: `≤${MAX_SECONDS}s`,
  size: `≤${MAX_MB}MB`,
  resolution: `≤${MAX_SIDE_PX}p`,
}

/** Why a video cannot be used and what would help, in words for the user; nothing if it can. Nothing is sent before. */
export async function findVideoProblem(file: File): Promise<string | undefined> {
  if (!KINDS.includes(file.type) || !ENDINGS.test(file.name))
    return i18n.get('FaceSwap_UploadFormatRestrict_Text')
  if (file.size > MAX_MB * 1024 * 1024) return i18n.get('FaceSwap_Video_Size_Error', { number: MAX_MB })
  const video = await readMetadata(file).catch(() => undefined)
  // A browser that knows the sound of a file but not its pictures finds no width.
  if (!video?.width) return i18n.get('FaceSwap_UploadVideo_Error')
  if (video.seconds > MAX_SECONDS) return i18n.get('FaceSwap_Video_Duration_Error', { duration: MAX_SECONDS })
  if (Math.max(video.width, video.height) > MAX_SIDE_PX)
    return i18n.get('FaceSwap_Video_Height_Error', { number: `${MAX_SIDE_PX}p` })
}

function readMetadata(file: File) {
  const address = URL.createObjectURL(file)
  const video = document.createElement('video')
  video.preload = 'metadata'
  return new Promise<{ seconds: number; width: number; height: number }>((resolve, reject) => {
    video.onloadedmetadata = () =>
      resolve({ seconds: video.duration, width: video.videoWidth, height: video.videoHeight })
    video.onerror = () => reject(new Error(video.error?.message))
    video.src = address
  }).finally(() => {
    video.removeAttribute('src')
    URL.revokeObjectURL(address)
  })
}
