import { clamp } from '#/foundation/util/clamp'
import { coverScale, type Rect, type Size } from '../groupPhoto/faceBoxes'

/** What shows in a frame over a picture. */
export interface CropView {
  /** 1: as much as fits. */
  zoom: number
  /** The part's middle, from 0 to 1 across the picture. */
  x: number
  y: number
}

export const MAX_ZOOM = 4
export const WHOLE_VIEW: CropView = { zoom: 1, x: 0.5, y: 0.5 }

/** How large the picture is drawn for the view. */
export const viewScale = ({ zoom }: CropView, picture: Size, frame: Size) => coverScale(picture, frame) * zoom

/** The nearest view that leaves no gap in the frame. */
export function fillFrame({ zoom, x, y }: CropView, picture: Size, frame: Size): CropView {
  const allowed = clamp(zoom, 1, MAX_ZOOM)
  const scale = viewScale({ zoom: allowed, x, y }, picture, frame)
  const halfWidth = frame.width / scale / picture.width / 2
  const halfHeight = frame.height / scale / picture.height / 2
  return { zoom: allowed, x: clamp(x, halfWidth, 1 - halfWidth), y: clamp(y, halfHeight, 1 - halfHeight) }
}

/** The view moved with the finger, by pixels of the screen. */
export function moveView(view: CropView, byX: number, byY: number, picture: Size, frame: Size): CropView {
  const scale = viewScale(view, picture, frame)
  return fillFrame(
    { ...view, x: view.x - byX / scale / picture.width, y: view.y - byY / scale / picture.height },
    picture,
    frame,
  )
}

/** The shown part in pixels of the picture. */
export function cropRectOf(view: CropView, picture: Size, frame: Size): Rect {
  const scale = viewScale(view, picture, frame)
  const width = frame.width / scale
  const height = frame.height / scale
  return [view.x * picture.width - width / 2, view.y * picture.height - height / 2, width, height]
}
