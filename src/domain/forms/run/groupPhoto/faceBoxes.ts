/** [x, y, width, height] in pixels. */
export type Rect = number[]
export type Size = { width: number; height: number }

/** Pixels that a box pulled in from the edge keeps to it. */
const EDGE = 4

/** The part of a picture that shows when it covers an area. */
export function coverCropRect(picture: Size, area: Size): Rect {
  const ratio = area.width / area.height
  if (picture.width / picture.height > ratio) {
    const width = picture.height * ratio
    return [(picture.width - width) / 2, 0, width, picture.height]
  }
  const height = picture.width / ratio
  return [0, (picture.height - height) / 2, picture.width, height]
}

/** How much larger or smaller than the picture it is drawn when it covers the area. */
export const coverScale = (picture: Size, area: Size) =>
  Math.max(area.width / picture.width, area.height / picture.height)

/**
 * The faces that show in the area, in pixels of the shown part.
 * A face's `position` is its place in this list: the app builder and the run form must crop alike.
 */
export function keepFaceBoxes(faces: Rect[], picture: Size, area: Size): Rect[] {
  const [left, top, width, height] = coverCropRect(picture, area)
  return faces
    .map(([x, y, w, h]): Rect => [x - left, y - top, w, h])
    .filter(([x, y, w, h]) => {
      const margin = w / 10
      return x + w > margin && y + h > margin && y + margin < height && x + margin < width
    })
    .map(box => pullIn(box, width, height))
}

/** Brings in the first side that sticks out. */
function pullIn([x, y, w, h]: Rect, width: number, height: number): Rect {
  if (x < 0) return [EDGE, y, w + x - EDGE, h]
  if (y < 0) return [x, EDGE, w, h + y - EDGE]
  if (x + w > width) return [x, y, width - x - EDGE, h]
  if (y + h > height) return [x, y, w, height - y - EDGE]
  return [x, y, w, h]
}
