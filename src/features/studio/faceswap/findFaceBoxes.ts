import { FACE_OF_GREY, MOST_GREYS } from '#/domain/forms/faces/faceOfGrey'

/** Part of the picture: less is no face. */
const LEAST_AREA = 0.0004

/** The faces of a mask from left to right: x, y, width and height in parts of the picture's sides. */
export function findFaceBoxes({ data, width, height }: Pick<ImageData, 'data' | 'width' | 'height'>) {
  const edges = Array.from({ length: MOST_GREYS }, () => ({ left: width, top: height, right: 0, bottom: 0 }))
  for (let pixel = 0; pixel < width * height; pixel++) {
    const face = edges[FACE_OF_GREY[data[pixel * 4]] - 1]
    if (!face) continue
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
