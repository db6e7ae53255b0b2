/*
 * Runs a video element that the caller renders, and mirrors it in React state. Listeners put on
 * the element at mount carry its events into that state, while the handlers given back act on the
 * element and mostly leave the state to those events. Autoplay waits a moment after mount or a new
 * `src`, then tries with sound if the page may and falls back to muted. The element must be in
 * `videoRef` when the effects run, for the listeners are attached once.
 */
import { type MouseEvent, type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { useSoundStore } from '#/foundation/pageServices/installMediaControlChannel'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { announceSound } from './announceSound'
import { playWhileVisible } from './playWhileVisible'

const AUTOPLAY_DELAY_MS = 450
const CONTROLLER_MS = 3000
const NOTICE_MS = 1000

/** Safari on phones has no other full screen for videos. */
interface FullscreenVideo extends HTMLVideoElement {
  webkitEnterFullscreen?: () => void
}

export interface TouchVideoCallbacks {
  /** The user has played or paused. */
  onPlayStatusChange?: (isPlaying: boolean) => void
  /** The user has switched the sound. */
  onMuteStatusChange?: (isMuted: boolean) => void
  onFullscreenChange?: (isFullscreen: boolean) => void
  /** The first frame is there. */
  onReady?: () => void
  onDragStatusChange?: (isDragging: boolean) => void
}

interface Options extends TouchVideoCallbacks {
  videoRef: RefObject<HTMLVideoElement | null>
  /** What fills the screen in full screen. */
  containerRef: RefObject<HTMLElement | null>
  src?: string
  isAutoPlay?: boolean
}

/**
 * Without the check for null, a missing container would equal a missing full screen element and
 * count as filling the screen.
 */
const isFilling = (element: HTMLElement | null) => element !== null && document.fullscreenElement === element

/**
 * `play()` rejects with this name when the browser does not permit the start, and with others when
 * it was interrupted or the source fails.
 */
const isRefused = (error: unknown): boolean => (error as Error | undefined)?.name === 'NotAllowedError'

/** Says once on each device why a video plays without sound. */
function explainSilence(): void {
  if (localStorage.getItem(STORAGE_KEYS.HAS_MUTED_TOAST)) return
  Toast.error(i18n.get('FaceSwap_Videosound_Toast'), NOTICE_MS)
  localStorage.setItem(STORAGE_KEYS.HAS_MUTED_TOAST, 'true')
}

/** Plays with sound if the page may, else muted. */
async function start(video: HTMLVideoElement): Promise<void> {
  try {
    // Set anew at each start, so a choice the user made on this element before does not last
    // through `playFromStart`.
    video.muted = !useSoundStore.getState().isAllowed
    await video.play()
  } catch (error) {
    // Paused or replaced meanwhile.
    if (!isRefused(error)) return
    video.muted = true
    // The failure is caught here, so the line below still runs; `paused` then tells whether
    // anything plays.
    await video.play().catch(reason => logger.error(LogCategory.BASIC, 'Muted auto play also failed', reason))
  }
  // Also true when the page was not allowed to sound from the beginning, not just after a refusal.
  if (video.muted && !video.paused) explainSilence()
}

/** The phone's video player without its looks, for views that bring a video element of their own. */
export function useTouchVideoPlayer({
  videoRef,
  containerRef,
  src,
  isAutoPlay = true,
  onPlayStatusChange,
  onMuteStatusChange,
  onFullscreenChange,
  onReady,
  onDragStatusChange,
}: Options) {
  const [isPlaying, setIsPlaying] = useState(false)
  const [currentTime, setCurrentTime] = useState(0)
  const [duration, setDuration] = useState(0)
  const [isMuted, setIsMuted] = useState(false)
  const [isShowController, setIsShowController] = useState(false)
  const [isFullscreen, setIsFullscreen] = useState(false)
  const [isReady, setIsReady] = useState(false)
  const [isDragging, setIsDragging] = useState(false)
  // The last volume above zero that the user chose, to come back to after muting.
  const lastVolume = useRef(1)
  const controllerTimer = useRef(0)

  // An effect event, so the listeners attached once at mount still reach the `onReady` of the
  // latest render.
  const tellReady = useEffectEvent(() => {
    setIsReady(true)
    onReady?.()
  })
  const tellFullscreen = useEffectEvent((isNow: boolean) => {
    // The page tells all players of a change that concerns one.
    if (isNow === isFullscreen) return
    setIsFullscreen(isNow)
    onFullscreenChange?.(isNow)
  })

  useEffect(() => {
    const video = videoRef.current
    if (!video) return
    const stop = new AbortController()
    // All listeners share one signal, so a single `abort` removes them, the one on the document
    // included.
    const on = (type: string, listener: () => void, target: EventTarget = video) =>
      target.addEventListener(type, listener, { signal: stop.signal })
    on('play', () => setIsPlaying(true))
    on('pause', () => setIsPlaying(false))
    on('timeupdate', () => setCurrentTime(video.currentTime))
    on('ended', () => setCurrentTime(0))
    // The duration is NaN until the metadata is there, and 0 stands for it.
    on('durationchange', () => setDuration(video.duration || 0))
    on('volumechange', () => setIsMuted(video.muted))
    on('loadeddata', () => tellReady())
    on('webkitbeginfullscreen', () => tellFullscreen(true))
    on('webkitendfullscreen', () => tellFullscreen(false))
    // This event is heard on the document, and the container may be missing by then, which
    // `isFilling` takes as no.
    on('fullscreenchange', () => tellFullscreen(isFilling(containerRef.current)), document)
    // A video from the cache may have said all of it already.
    setIsPlaying(!video.paused)
    setIsMuted(video.muted)
    setDuration(video.duration || 0)
    // `loadeddata` does not come again for a frame that is already there, so readiness is told
    // here.
    if (video.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA) tellReady()
    const stopWatching = playWhileVisible(video)
    return () => {
      stop.abort()
      stopWatching()
      clearTimeout(controllerTimer.current)
    }
  }, [])

  useEffect(() => {
    const video = videoRef.current
    if (!video || !src || !isAutoPlay || wantsLessMotion()) return
    // A new `src` or an unmount within the delay cancels the start, so `start` is not called for a
    // source already replaced.
    const timer = setTimeout(() => start(video), AUTOPLAY_DELAY_MS)
    return () => clearTimeout(timer)
  }, [src, isAutoPlay])

  function changeMuted(video: HTMLVideoElement, isNowMuted: boolean) {
    // With the slider pulled from 0.6 to 0, `lastVolume` stays 0.6 and unmuting returns there. If
    // 0 was stored here, unmuting goes to 1, or the video would stay silent.
    if (isNowMuted) lastVolume.current = video.volume
    else video.volume = lastVolume.current || 1
    video.muted = isNowMuted
    onMuteStatusChange?.(isNowMuted)
  }

  function handlePlayPause() {
    const video = videoRef.current
    if (!video) return
    // Told before anything changes: a paused video is about to play, so `paused` is the new
    // playing state.
    onPlayStatusChange?.(video.paused)
    if (!video.paused) {
      // When the user pauses with a button, the controls stay up instead of vanishing with the
      // running timer.
      clearTimeout(controllerTimer.current)
      video.pause()
      return
    }
    // A tap to play asks for the sound as well.
    if (video.muted) changeMuted(video, false)
    video.play().catch(error => logger.error(LogCategory.BASIC, 'A video did not start', error))
  }

  function toggleMute() {
    const video = videoRef.current
    if (!video) return
    changeMuted(video, !video.muted)
    announceSound(video)
  }

  function handleVolumeChange(volume: number) {
    const video = videoRef.current
    if (!video) return
    video.volume = volume
    // Zero counts as muted, and any volume above it unmutes. `isMuted` follows through
    // `volumechange`.
    video.muted = volume === 0
    if (volume > 0) lastVolume.current = volume
  }

  /** For taps anywhere on the player. Those on the free part of the bar count, those on buttons do not. */
  function toggleController({ target }: MouseEvent) {
    // The attribute's mere presence counts; its value may be empty.
    const isOnBar = (target as HTMLElement).dataset.videoControls !== undefined
    if (target !== videoRef.current && !isOnBar) return
    clearTimeout(controllerTimer.current)
    handlePlayPause()
    // One tap does both: it plays or pauses, and it turns the controls over.
    setIsShowController(!isShowController)
    // Holds the value from before this tap: controls that were shown are now hidden and need no
    // timer.
    if (isShowController) return
    controllerTimer.current = window.setTimeout(() => setIsShowController(false), CONTROLLER_MS)
  }

  function toggleFullscreen() {
    // Any element in full screen is closed first, even if it is not this player's.
    if (document.fullscreenElement) {
      document.exitFullscreen()
      return
    }
    const video = videoRef.current as FullscreenVideo | null
    // The video's own full screen is taken only where the page cannot enlarge elements; elsewhere
    // the container grows, with all that lies in it.
    if (video?.webkitEnterFullscreen && !document.fullscreenEnabled) video.webkitEnterFullscreen()
    else containerRef.current?.requestFullscreen()
  }

  async function playFromStart() {
    const video = videoRef.current
    if (!video) return
    video.currentTime = 0
    await start(video)
  }

  function pauseFromStart() {
    const video = videoRef.current
    if (!video) return
    video.pause()
    video.currentTime = 0
  }

  function setDragging(isNowDragging: boolean) {
    setIsDragging(isNowDragging)
    onDragStatusChange?.(isNowDragging)
  }

  return {
    isPlaying,
    currentTime,
    duration,
    isMuted,
    isShowController,
    isFullscreen,
    isReady,
    isDragging,
    handlePlayPause,
    toggleMute,
    handleVolumeChange,
    toggleController,
    toggleFullscreen,
    playFromStart,
    pauseFromStart,
    setDragging,
  }
}
