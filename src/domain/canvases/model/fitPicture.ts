import type { Box } from './snap'

type Size = Pick<Box, 'width' | 'height'>

/** How a picture lies in its box: wholly visible with "fit", else it covers the box. */
export function fitPicture(box: Size, picture: Size, mode: unknown) {
  const choose = mode === 'fit' ? Math.min : Math.max
  const scale = choose(box.width / picture.width, box.height / picture.height)
  return {
    scale,
    x: (box.width - picture.width * scale) / 2,
    y: (box.height - picture.height * scale) / 2,
  }
}

/** The same in the words of a drawing. */
export function patternOf(box: Size, picture: Size, mode: unknown) {
  const { scale, x, y } = fitPicture(box, picture, mode)
  return { fillPatternScaleX: scale, fillPatternScaleY: scale, fillPatternX: x, fillPatternY: y }
}
