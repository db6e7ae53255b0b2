import type { Rect, Size } from './faceBoxes'

/** Where the faces lie on the shown picture. */
export interface FaceLayout {
  /** In pixels of the full picture, from the corner of its shown part. A face's place here is its `position`. */
  boxes: Rect[]
  /** From those pixels to the screen's. */
  scale: number
  /** The shown picture's corner inside the container. */
  origin: { left: number; top: number }
  container: Size
}

/** A face box in pixels of the container. */
export function placeBox({ scale, origin }: FaceLayout, [x, y, width, height]: Rect) {
  return {
    insetInlineStart: x * scale + origin.left,
    insetBlockStart: y * scale + origin.top,
    width: width * scale,
    height: height * scale,
  }
}
