import type { Reading } from '../words/reading/readPrompt'
import type { Light } from './chooseLight'
import type { Pen } from './Pen'

/** What every drawing function gets: something to draw with, the light, and the words to follow. */
export type Scene = {
  pen: Pen
  width: number
  height: number
  light: Light
  /** The prompt as it was written: titles and names are taken from it. */
  text: string
  /** All words of the prompt in lower case. */
  words: string
  /** What the picture is to become, without what was given as a photo. */
  wish: string
  /** What any words ask for, where somebody has typed them. */
  reading?: Reading
}

export type Draw = (scene: Scene) => void
