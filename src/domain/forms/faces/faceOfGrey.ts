const FIRST_GREY = 100
const GREY_STEP = 17
/** A picture may have been compressed on its way. */
const TOLERANCE = 2

export const MOST_GREYS = 10

/** In the server's annotation each face has a grey of its own: which face a grey stands for, from 1; for the rest 0. */
export const FACE_OF_GREY = Uint8Array.from({ length: 256 }, (_, grey) => {
  const index = Math.round((grey - FIRST_GREY) / GREY_STEP)
  const isFace = index >= 0 && index < MOST_GREYS
  return isFace && Math.abs(grey - FIRST_GREY - index * GREY_STEP) <= TOLERANCE ? index + 1 : 0
})
