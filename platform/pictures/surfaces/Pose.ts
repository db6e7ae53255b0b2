export type Way = [number, number, number]

/** How something is turned: what in the picture is to the right, up and towards the viewer, seen from the thing itself. */
export type Pose = {
  right: Way
  up: Way
  near: Way
  /** Where its own middle lies, in pixels. */
  x: number
  y: number
  /** Pixels in a millimetre. */
  scale: number
}

/** How something looks that stands upright, seen from so far above, in radians. */
export function seeFromAbove(angle: number, place: { scale: number; x?: number; y?: number }): Pose {
  const [sin, cos] = [Math.sin(angle), Math.cos(angle)]
  return { right: [1, 0, 0], up: [0, cos, -sin], near: [0, sin, cos], x: 0, y: 0, ...place }
}

export const dot = (one: number[], other: number[]) =>
  one[0] * other[0] + one[1] * other[1] + one[2] * other[2]

export const cross = (one: number[], other: number[]): Way => [
  one[1] * other[2] - one[2] * other[1],
  one[2] * other[0] - one[0] * other[2],
  one[0] * other[1] - one[1] * other[0],
]

export function normalise(way: number[]): Way {
  const length = Math.hypot(...way) || 1
  return [way[0] / length, way[1] / length, way[2] / length]
}
