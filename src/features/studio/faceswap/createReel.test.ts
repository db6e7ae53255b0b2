// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { useSoundStore } from '#/foundation/pageServices/installMediaControlChannel'
import { createReel, useFilmSound } from './createReel'

/** A video as a browser has it, without pictures. */
function makeFilm() {
  const film = document.createElement('video')
  let isPaused = true
  // The paused property of a media element is read-only, so a getter over a local variable
  // replaces it.
  Object.defineProperty(film, 'paused', { get: () => isPaused })
  // Refuses sound as browsers do. With no await inside, the state has changed by the time the call
  // returns, so the tests can look right after turnTo.
  film.play = async () => {
    if (!film.muted && !useSoundStore.getState().isAllowed) throw new DOMException('', 'NotAllowedError')
    isPaused = false
  }
  film.pause = () => {
    isPaused = true
  }
  film.load = vi.fn()
  return film
}

// Both stores belong to their modules and outlive a test; the mute set in the last one would leak
// otherwise.
beforeEach(() => {
  useSoundStore.setState({ isAllowed: true })
  useFilmSound.setState({ isMuted: false })
})

test('the film that has arrived plays, its neighbours rest, and one that leaves gives up its file', () => {
  const reel = createReel()
  const films = ['a', 'b', 'c'].map(id => {
    const film = makeFilm()
    return { film, leave: reel.attach(id, film, `/${id}.mp4`) }
  })
  const playing = () => films.map(({ film }) => !film.paused)
  reel.turnTo('a')
  expect(playing()).toEqual([true, false, false])
  reel.turnTo('b')
  expect(playing()).toEqual([false, true, false])
  expect(reel.open.getState().film).toBe(films[1].film)

  // The open film leaves, and no neighbour takes its place before the next turnTo.
  films[1].leave()
  expect(playing()).toEqual([false, false, false])
  expect(films[1].film.hasAttribute('src')).toBe(false)
  expect(films[1].film.load).toHaveBeenCalled()
})

test('a film that comes late plays as soon as it is there, as loud as the last one', () => {
  const reel = createReel()
  useFilmSound.setState({ isMuted: true })
  // Nothing is attached yet, so the reel just remembers the id; attach recognises it and starts
  // the film.
  reel.turnTo('a')
  const film = makeFilm()
  reel.attach('a', film, '/a.mp4')
  expect([film.paused, film.muted]).toEqual([false, true])
})
