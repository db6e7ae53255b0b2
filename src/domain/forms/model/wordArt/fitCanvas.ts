import { FRAME } from './wordArtGeometry'

/** Gives a canvas the size of the word-art frame, with as many real pixels for each of its own. */
export function fitCanvas(canvas: HTMLCanvasElement, pixelRatio: number) {
  canvas.width = FRAME * pixelRatio
  canvas.height = FRAME * pixelRatio
  const context = canvas.getContext('2d')
  context?.scale(pixelRatio, pixelRatio)
  return context
}
