import { drawImage } from '#/foundation/media/drawImage'

const LIMIT_MS = 10_000
/** Some browsers show nothing at the very beginning. */
const FIRST_S = 0.001
const QUALITY = 0.9

/** The first picture of a video, in its own size. Fails when the browser cannot show it in time. */
export async function takeFirstFrame(file: File): Promise<File> {
  const address = URL.createObjectURL(file)
  const video = document.createElement('video')
  let timer: ReturnType<typeof setTimeout> | undefined
  // Safari draws only what is on the page and plays.
  Object.assign(video, { muted: true, playsInline: true })
  Object.assign(video.style, { position: 'fixed', width: '1px', height: '1px', opacity: 0 })
  document.body.append(video)
  try {
    await new Promise((resolve, reject) => {
      timer = setTimeout(() => reject(new Error('The first picture did not come in time')), LIMIT_MS)
      video.onerror = () => reject(new Error(`The video could not be read: ${video.error?.message}`))
      video.onplaying = () => {
        video.onplaying = null
        video.onseeked = resolve
        video.currentTime = FIRST_S
      }
      video.src = address
      video.play().catch(reject)
    })
    const picture = await drawImage(video, video.videoWidth, video.videoHeight, 'image/jpeg', QUALITY)
    return new File([picture], 'firstFrame.jpg', { type: 'image/jpeg' })
  } finally {
    clearTimeout(timer)
    video.remove()
    video.removeAttribute('src')
    URL.revokeObjectURL(address)
  }
}
