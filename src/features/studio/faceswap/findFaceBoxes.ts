/** In the server's mask each face has a grey of its own. */
const FIRST_GREY = 100
const GREY_STEP = 17
const FACE_COUNT = 10
/** Files that were compressed on the way are a little off. */
const TOLERANCE = 3
/** Part of the picture: less is no face. */
const LEAST_AREA = 0.0004

/** The faces of a mask from left to right: x, y, width and height in parts of the picture's sides. */
export function findFaceBoxes({ data, width, height }: Pick<ImageData, 'data' | 'width' | 'height'>) {
  const edges = Array.from({ length: FACE_COUNT }, () => ({ left: width, top: height, right: 0, bottom: 0 }))
  for (let pixel = 0; pixel < width * height; pixel++) {
    const step = (data[pixel * 4] - FIRST_GREY) / GREY_STEP
    const face = edges[Math.round(step)]
    if (!face || Math.abs(step - Math.round(step)) * GREY_STEP > TOLERANCE) continue
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    face.left = Math.min(face.left, x)
    face.right = Math.max(face.right, x + 1)
    face.top = Math.min(face.top, y)
    face.bottom = Math.max(face.bottom, y + 1)
  }
  return edges
    .map(({ left, top, right, bottom }) => [
      left / width,
      top / height,
      (right - left) / width,
      (bottom - top) / height,
    ])
    .filter(([, , across, down]) => across > 0 && across * down > LEAST_AREA)
    .sort(([one], [other]) => one - other)
}
