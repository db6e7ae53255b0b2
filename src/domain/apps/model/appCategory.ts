type Playback = { playbackRate: number /** Seconds until the preview starts over. */; maxDuration?: number }

// The category travels as text: the number 1 is not a video category.
export const isVideoCategory = (category?: string) => category === '1' || category === '3'
export const isFaceSwapCategory = (category?: string) => category === '2'
export const isShortFilm = (category?: string) => category === '3'
export const isVideoLikeCategory = (category?: string) =>
  isVideoCategory(category) || isFaceSwapCategory(category)

/** How the looping preview of an app's sample plays. */
export function previewPlayback(category?: string): Playback {
  if (category === '1') return { playbackRate: 1.5 }
  if (category === '2') return { playbackRate: 1, maxDuration: 2.5 }
  if (category === '3') return { playbackRate: 1.5, maxDuration: 5 }
  return { playbackRate: 1 }
}
