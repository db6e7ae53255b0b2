export interface Size {
  width: number
  height: number
}
export interface Point {
  x: number
  y: number
}
export type Box = Point & Size

/** How far the picture follows a finger that has left its range. */
const RUBBER = 0.2

/** Where a picture lies in the middle of its place, as large as it goes with this much room beside it. */
export function fitPicture(place: Size, picture: Size, free: Size = { width: 0, height: 0 }): Box {
  const room = {
    width: place.width - free.width > 0 ? place.width - free.width : place.width,
    height: place.height - free.height > 0 ? place.height - free.height : place.height,
  }
  const scale = Math.min(room.width / picture.width, room.height / picture.height)
  const width = picture.width * scale
  const height = picture.height * scale
  return { x: (place.width - width) / 2, y: (place.height - height) / 2, width, height }
}

/** The largest frame of a shape (width by height; 0 for the whole picture) in the middle of a picture. */
export function cropFrame(ratio: number, { x, y, width, height }: Box): Box {
  if (!ratio) return { x, y, width, height }
  const isWide = width / ratio <= height
  const frame = isWide ? { width, height: width / ratio } : { width: height * ratio, height }
  return { ...frame, x: x + (width - frame.width) / 2, y: y + (height - frame.height) / 2 }
}

/** Positions at which the picture still covers the frame. */
const rangeOf = (frame: Box, picture: Size) => ({
  x: [frame.x + frame.width - picture.width, frame.x],
  y: [frame.y + frame.height - picture.height, frame.y],
})

const clamp = (value: number, [least, most]: number[]) => Math.min(most, Math.max(least, value))

/** Where the picture comes to rest: it always covers the frame. */
export function settle({ x, y }: Point, picture: Size, frame: Box): Point {
  const range = rangeOf(frame, picture)
  return { x: clamp(x, range.x), y: clamp(y, range.y) }
}

/** Where the picture is while a finger pulls it: beyond its range it gives way less and less willingly. */
export function resist(wanted: Point, picture: Size, frame: Box): Point {
  const rest = settle(wanted, picture, frame)
  return { x: rest.x + (wanted.x - rest.x) * RUBBER, y: rest.y + (wanted.y - rest.y) * RUBBER }
}

/** The part of the file, in its own pixels, that lies in the frame. */
export function cutOf(file: Size, picture: Box, frame: Box): Box {
  const scale = file.width / picture.width
  return {
    x: (frame.x - picture.x) * scale,
    y: (frame.y - picture.y) * scale,
    width: frame.width * scale,
    height: frame.height * scale,
  }
}
