type SoundingCard = HTMLVideoElement | (() => void)

let sounding: SoundingCard[] = []

function add(card: SoundingCard): void {
  singleUnmuteCollector.emitCollect()
  sounding = [card]
}

/** Remembers which card sounds, so that it falls silent when another one begins or the user goes elsewhere. */
export const singleUnmuteCollector = {
  collect: (video: HTMLVideoElement): void => add(video),
  /** For cards that know themselves how to be muted. */
  collectCallBack: (mute: () => void): void => add(mute),
  /** Mutes what was remembered. */
  emitCollect(): void {
    const cards = sounding
    sounding = []
    for (const card of cards) {
      if (typeof card === 'function') card()
      else card.muted = true
    }
  },
  /** Forgets without muting. */
  clearCollect(): void {
    sounding = []
  },
}
