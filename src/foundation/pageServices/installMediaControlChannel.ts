/*
 * Keeps sound to one medium at a time and notes when the page is first used. A medium that starts
 * with sound tells the other tabs to pause theirs, then the rest of its own page is paused. Apart
 * from that, the first key, click or touch sets the store's flag, which stays set.
 */
import { create } from 'zustand'

const CHANNEL_NAME = 'media-control-channel'
const PAUSE_OTHERS = 'pause-others'
const INTERACTIONS = ['keydown', 'click', 'touchstart'] as const

const isSounding = (medium: HTMLMediaElement) => !medium.paused && !medium.muted

function pauseSoundingMedia(except?: HTMLMediaElement): void {
  for (const medium of document.querySelectorAll<HTMLMediaElement>('audio, video')) {
    if (medium !== except && isSounding(medium)) medium.pause()
  }
}

/** Lets one medium sound at a time, over all tabs. Muted previews play on. */
function keepOneSounding(): void {
  const channel = new BroadcastChannel(CHANNEL_NAME)
  // A channel object does not get its own messages, so the medium that has just started isn't
  // paused by this.
  channel.addEventListener('message', ({ data }) => {
    if (data === PAUSE_OTHERS) pauseSoundingMedia()
  })
  // `play` does not bubble: only a capturing listener hears it up here.
  document.addEventListener(
    'play',
    ({ target }) => {
      if (!(target instanceof HTMLMediaElement) || target.muted) return
      channel.postMessage(PAUSE_OTHERS)
      pauseSoundingMedia(target)
    },
    { capture: true },
  )
}

/** Browsers allow sound only after the first touch of the page. */
export const useSoundStore = create<{ isAllowed: boolean }>(() => ({ isAllowed: false }))

function watchFirstInteraction(): void {
  const handleInteraction = () => {
    // One touch may raise a click too, so all go at once.
    for (const type of INTERACTIONS) window.removeEventListener(type, handleInteraction, { capture: true })
    // The touch itself is handled first.
    setTimeout(() => useSoundStore.setState({ isAllowed: true }))
  }
  for (const type of INTERACTIONS) {
    window.addEventListener(type, handleInteraction, { capture: true, passive: true })
  }
}

export function installMediaControlChannel(): void {
  if ('BroadcastChannel' in window) keepOneSounding()
  watchFirstInteraction()
}
