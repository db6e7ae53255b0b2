import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { throttle } from '#/ui-kit/hooks/throttle'
import { followCover, isCovered } from './popupCover'

const VISIBLE_SHARE = 0.8
const RUN_PERIOD_MS = 200
/** The `readyState` from which a video can go on playing. */
const HAS_ENOUGH = 3
/** The feed rests for this long before its videos play. */
const REST_MS = 200

/** The videos of cards in view, with their places in the feed. */
const inView = new Map<HTMLVideoElement, number>()
let areAllPaused = true
let playTimer: ReturnType<typeof setTimeout> | undefined

const schedule = throttle(() => {
  clearTimeout(playTimer)
  if (!areAllPaused) {
    areAllPaused = true
    for (const video of inView.keys()) video.pause()
  }
  playTimer = setTimeout(playTogether, REST_MS)
}, RUN_PERIOD_MS)
followCover(schedule)

function playTogether(): void {
  if (wantsLessMotion()) return
  areAllPaused = false
  // A card that has left the page with its list was not seen leaving.
  for (const video of inView.keys()) if (!video.isConnected) leave(video)
  // A broken one must not keep the others still.
  const videos = [...inView]
    .filter(([video]) => !video.error && !isCovered(video))
    .sort(([, one], [, other]) => one - other)
  if (videos.some(([video]) => video.readyState < HAS_ENOUGH)) return
  // Refused only where the browser saves power; the poster stays.
  for (const [video] of videos) video.play().catch(() => {})
}

function enter(video: HTMLVideoElement, position: number): void {
  inView.set(video, position)
  video.addEventListener('canplay', schedule)
  video.addEventListener('error', schedule)
  // With its metadata alone a video would never have enough to play.
  video.preload = 'auto'
  if (!video.src && video.dataset.src) video.src = video.dataset.src
  schedule()
}

function leave(video: HTMLVideoElement): void {
  if (!inView.delete(video)) return
  video.pause()
  video.removeEventListener('canplay', schedule)
  video.removeEventListener('error', schedule)
}

function follow(entries: IntersectionObserverEntry[]): void {
  for (const { target, isIntersecting } of entries) {
    const card = target as HTMLElement
    const video = card.querySelector('video')
    if (!video) continue
    if (isIntersecting) enter(video, Number(card.dataset.idx))
    else leave(video)
  }
}

/**
 * Plays the videos of a feed: they rest while it scrolls and start together soon after. Give each card element to
 * `observer`, with its place in the list as `data-idx`, and call `schedule` whenever the feed scrolls.
 */
export const feedVideoAutoplay = {
  observer: new IntersectionObserver(follow, { threshold: VISIBLE_SHARE }),
  schedule,
}
