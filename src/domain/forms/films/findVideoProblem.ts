import { i18n } from '#/foundation/i18n/i18n'

const KINDS = ['video/mp4', 'video/quicktime']
const ENDINGS = /\.(mp4|mov)$/i

interface FilmLimits {
  mb: number
  /** From and to. */
  seconds: [number, number]
  side?: number
}

/** By what becomes of a film: faces are put into it, its motion is copied, or a face is taken from it. */
const LIMITS = {
  faceSwap: { mb: 50, seconds: [0, 30], side: 1920 },
  animate: { mb: 50, seconds: [5, 30] },
  video: { mb: 5, seconds: [0, 15] },
} satisfies Record<string, FilmLimits>

export type FilmUse = keyof typeof LIMITS

const { mb, seconds, side } = LIMITS.faceSwap
export const VIDEO_LIMITS = {
  formats: 'MP4/MOV',
  duration: `≤${seconds[1]}s`,
  size: `≤${mb}MB`,
  resolution: `≤${side}p`,
}

interface FilmFacts {
  seconds: number
  width: number
  height: number
}

/** Why a video cannot be used and what would help, in words for the user; nothing if it can. Nothing is sent before. */
export const findVideoProblem = async (file: File): Promise<string | undefined> =>
  (await examineFilm(file, 'faceSwap')).problem

/** What a film is like, or why it cannot be used. */
export async function examineFilm(
  file: File,
  use: FilmUse,
): Promise<{ film: FilmFacts; problem?: undefined } | { film?: undefined; problem: string }> {
  const limits: FilmLimits = LIMITS[use]
  const [shortest, longest] = limits.seconds
  if (!KINDS.includes(file.type) || !ENDINGS.test(file.name))
    return { problem: i18n.get('FaceSwap_UploadFormatRestrict_Text') }
  if (file.size > limits.mb * 1024 * 1024)
    return { problem: i18n.get('FaceSwap_Video_Size_Error', { number: limits.mb }) }
  const film = await readMetadata(file).catch(() => undefined)
  // A browser that knows the sound of a file but not its pictures finds no width.
  if (!film?.width) return { problem: i18n.get('FaceSwap_UploadVideo_Error') }
  if (film.seconds > longest || film.seconds < shortest) {
    const text = shortest ? 'Form_MotionImitation_Entrance_Tips2' : 'FaceSwap_Video_Duration_Error'
    return { problem: i18n.get(text, { duration: longest }).replace(/<[^>]+>/g, '') }
  }
  if (limits.side && Math.max(film.width, film.height) > limits.side)
    return { problem: i18n.get('FaceSwap_Video_Height_Error', { number: `${limits.side}p` }) }
  return { film }
}

function readMetadata(file: File) {
  const address = URL.createObjectURL(file)
  const video = document.createElement('video')
  video.preload = 'metadata'
  return new Promise<FilmFacts>((resolve, reject) => {
    video.onloadedmetadata = () =>
      resolve({ seconds: video.duration, width: video.videoWidth, height: video.videoHeight })
    video.onerror = () => reject(new Error(video.error?.message))
    video.src = address
  }).finally(() => {
    video.removeAttribute('src')
    URL.revokeObjectURL(address)
  })
}
