import { create, createStore } from 'zustand'
import type { Id } from '#/foundation/api/records/common'
import { LogCategory, logger } from '#/foundation/log/logger'
import { useSoundStore } from '#/foundation/pageServices/installMediaControlChannel'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'

/** The next film sounds as the user has left the last one. */
export const useFilmSound = create<{ isMuted: boolean }>(() => ({ isMuted: false }))

/**
 * The films of one feed. The open one plays; its neighbours have loaded and rest on their first picture, so that they
 * can start in the frame in which they arrive. One that leaves the page gives its decoder back at once: browsers have
 * few, and would wait for their garbage collection.
 */
export function createReel() {
  const films = new Map<Id, HTMLVideoElement>()
  let openId: Id | undefined
  /** What the controls are for. */
  const open = createStore<{ film?: HTMLVideoElement }>(() => ({}))

  function show(film: HTMLVideoElement | undefined) {
    for (const other of films.values()) if (other !== film) rest(other)
    open.setState({ film })
    if (film && !wantsLessMotion()) void play(film)
  }

  return {
    open,

    /** Gives back its own undo. */
    attach(id: Id, film: HTMLVideoElement, source: string): () => void {
      film.src = source
      films.set(id, film)
      if (id === openId) show(film)
      return () => {
        films.delete(id)
        if (open.getState().film === film) open.setState({ film: undefined })
        film.pause()
        film.removeAttribute('src')
        film.load()
      }
    },

    /** To be called in the very frame in which a film has arrived. */
    turnTo(id: Id): void {
      if (id === openId) return
      openId = id
      show(films.get(id))
    },
  }
}

export type Reel = ReturnType<typeof createReel>

/** Plays with sound if the user wants it and the browser allows it, else without. */
export async function play(film: HTMLVideoElement): Promise<void> {
  film.muted = useFilmSound.getState().isMuted || !useSoundStore.getState().isAllowed
  try {
    await film.play()
  } catch (error) {
    // Anything else means that the user has gone on meanwhile.
    if ((error as Error).name !== 'NotAllowedError' || film.muted) return
    film.muted = true
    await film
      .play()
      .catch(reason => logger.error(LogCategory.BASIC, 'A film did not start without sound either', reason))
  }
}

function rest(film: HTMLVideoElement) {
  film.pause()
  if (film.currentTime > 0) film.currentTime = 0
}
