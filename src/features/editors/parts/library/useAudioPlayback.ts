import { useEffect, useState } from 'react'
import type { AudioTemplate } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { Toast } from '#/foundation/util/Toast'

/** Plays one sound of a library at a time, until the library closes. */
export function useAudioPlayback() {
  const [player] = useState(() => new Audio())
  const [playingId, setPlayingId] = useState('')
  /** Of the sound that plays, or did last. */
  const [progress, setProgress] = useState({ id: '', share: 0 })

  useEffect(() => {
    const stop = new AbortController()
    const rest = () => {
      setPlayingId('')
      setProgress({ id: '', share: 0 })
    }
    player.addEventListener('ended', rest, stop)
    player.addEventListener(
      'timeupdate',
      () =>
        setProgress(({ id }) => ({ id, share: player.duration ? player.currentTime / player.duration : 0 })),
      stop,
    )
    return () => {
      stop.abort()
      player.pause()
    }
  }, [player])

  function toggle({ id, name, filePath }: AudioTemplate) {
    if (playingId === id) {
      player.pause()
      setPlayingId('')
      return
    }
    // One that was paused goes on where it was.
    if (progress.id !== id) {
      player.setAttribute('src', joinStaticBase(filePath))
      setProgress({ id, share: 0 })
    }
    setPlayingId(id)
    player.play().catch(error => {
      // Another one was pressed before this one had come.
      if (error instanceof DOMException && error.name === 'AbortError') return
      logger.error(LogCategory.APP_BUILD, `"${name}" does not play`, error)
      setPlayingId('')
      Toast.error(i18n.get('Module_Loading_Failed_Toast'))
    })
  }

  return { playingId, toggle, shareOf: (id: string) => (progress.id === id ? progress.share : 0) }
}
