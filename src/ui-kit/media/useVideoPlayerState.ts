import { useEffect, useState } from 'react'

/** Not known before the video has played, 1 without a sound track, 0 with one. */
type Silence = -1 | 0 | 1

export interface HoverProps {
  /** The video plays while the pointer is over it. */
  trigger?: boolean
  /** It goes back to its start when the pointer leaves. */
  reset?: boolean
}

const START = {
  /** Whole seconds. */
  currentTime: 0,
  firstFrame: false,
  firstPlay: false,
  metaData: { videoWidth: 0, videoHeight: 0, duration: 0 },
  playing: false,
  silent: -1 as Silence,
}

interface SoundFacts {
  webkitAudioDecodedByteCount?: number
  audioTracks?: { length: number }
  mozHasAudio?: boolean
}

/** Each browser tells it in its own way. */
function findSilence(video: HTMLVideoElement): Silence {
  const { webkitAudioDecodedByteCount, audioTracks, mozHasAudio } = video as SoundFacts
  if (webkitAudioDecodedByteCount !== undefined) return webkitAudioDecodedByteCount > 0 ? 0 : 1
  if (audioTracks) return audioTracks.length > 0 ? 0 : 1
  return mozHasAudio === false ? 1 : 0
}

function rewind(video: HTMLVideoElement): void {
  video.currentTime = 0
}

/** What a video is doing, and the ways to steer it. */
export function useVideoPlayerState(player: HTMLVideoElement | null, hoverProps: HoverProps = {}) {
  const [state, setState] = useState(START)
  const [mouseEnter, setMouseEnter] = useState(false)
  const { firstFrame } = state

  useEffect(() => {
    if (!player) return
    const stop = new AbortController()
    const on = (type: string, change: (known: typeof START) => Partial<typeof START>) =>
      player.addEventListener(type, () => setState(known => ({ ...known, ...change(known) })), {
        signal: stop.signal,
      })
    const readMetaData = () => ({
      metaData: {
        videoWidth: player.videoWidth,
        videoHeight: player.videoHeight,
        duration: Math.round(player.duration),
      },
      playing: !player.paused,
      firstPlay: !player.paused,
    })

    setState(known => ({
      ...known,
      firstFrame: player.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA,
      ...(player.readyState >= HTMLMediaElement.HAVE_METADATA && readMetaData()),
    }))
    on('loadeddata', () => ({ firstFrame: true }))
    on('loadedmetadata', readMetaData)
    on('play', () => ({ playing: true, firstPlay: true }))
    on('pause', () => ({ playing: false }))
    on('timeupdate', ({ firstPlay, currentTime, silent }) => {
      const seconds = Math.floor(player.currentTime)
      if (seconds === currentTime && silent >= 0) return {}
      return { currentTime: seconds, silent: firstPlay ? findSilence(player) : -1 }
    })
    return () => stop.abort()
  }, [player])

  function play() {
    // A refused start leaves the player as it is.
    if (firstFrame) player?.play().catch(() => {})
  }

  function pause() {
    if (firstFrame) player?.pause()
  }

  function reset() {
    if (firstFrame && player) rewind(player)
  }

  function hover(isInside: boolean) {
    setMouseEnter(isInside)
    if (hoverProps.trigger) {
      if (isInside) play()
      else pause()
    }
    if (hoverProps.reset && !isInside) reset()
  }

  return { ...state, mouseEnter, play, pause, reset, hover }
}

export type VideoPlayerState = ReturnType<typeof useVideoPlayerState>
