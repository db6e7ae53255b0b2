/**
 * Calculates corner points for shapes that are drawn as closed lines, scaled to the width and
 * height in their attributes. The tails of the two message shapes reach below the box.
 */
const TURN = Math.PI * 2
const STAR_WAIST = 0.382
const TAIL = 25
const CIRCLE_STEPS = 72

/** The corners of the editor's own shapes, within their box; nothing for those that the library knows. */
export function outlineOf(name: string, attributes: Record<string, unknown>): [number, number][] | undefined {
  const [width, height] = [Number(attributes.width) || 0, Number(attributes.height) || 0]
  // Starts at the top and goes clockwise. In a 100×100 box with four corners, index 1 lies at
  // [100, 50].
  const around = (count: number, reach = (_: number) => 1): [number, number][] =>
    Array.from({ length: count }, (_, index) => {
      const angle = (index / count) * TURN
      const size = reach(index) / 2
      return [width * (0.5 + Math.sin(angle) * size), height * (0.5 - Math.cos(angle) * size)]
    })
  // A missing or zero count gives five for a star and three otherwise; less than three is raised
  // to three.
  const corners = Math.max(3, Math.trunc(Number(attributes.count)) || (name === 'VStar' ? 5 : 3))
  const waist = Number(attributes.ratio ?? STAR_WAIST)
  switch (name) {
    case 'VStar':
      return around(corners * 2, index => (index % 2 ? waist : 1))
    case 'VPolygon':
      return around(corners)
    case 'VEllipse':
    case 'Ellipse':
      return around(CIRCLE_STEPS)
    case 'VEllipseMsg':
      // 25.2 is cut to 25, so points 25 to 27, at the lower right, give way to one tip 10 below
      // the box.
      return around(CIRCLE_STEPS).toSpliced(CIRCLE_STEPS * 0.35, 3, [width * 0.94, height + TAIL * 0.4])
    case 'VRectMsg':
      return [
        [0, 0],
        [width, 0],
        [width, height],
        [width * 0.75, height],
        [width * 0.75 + 5, height + TAIL],
        [width * 0.75 - 50, height],
        [0, height],
      ]
    default:
      return undefined
  }
}
