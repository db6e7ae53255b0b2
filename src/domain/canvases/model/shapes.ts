import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import type { CanvasSize } from './Drawing'
import { centerPosition } from './place'

/** The shapes to choose from, each with what makes it one. */
export const SHAPES = {
  Rect: { className: 'Rect', attrs: { cornerRadius: 0 } },
  RoundedRect: { className: 'Rect', attrs: { cornerRadius: 10 } },
  Circle: { className: 'VEllipse', attrs: {} },
  Triangle: { className: 'VPolygon', attrs: { count: 3 } },
  SemiCircle: { className: 'VEllipse', attrs: { sweep: -0.5 } },
  Star: { className: 'VStar', attrs: { count: 5 } },
  Hexagon: { className: 'VPolygon', attrs: { count: 6 } },
  EllipseMsg: { className: 'VEllipseMsg', attrs: {} },
  RectMsg: { className: 'VRectMsg', attrs: { cornerRadius: 40 } },
} satisfies Record<string, CanvasNode>

export type ShapeName = keyof typeof SHAPES

const LOOK = {
  width: 100,
  height: 100,
  scaleX: 1,
  scaleY: 1,
  fill: '#e5e5e5',
  stroke: 'rgba(0, 0, 0, 1.00)',
  strokeWidth: 2,
  strokeEnabled: true,
}

/** A new shape with its corner at this place, or else in the middle of the canvas. */
export function createShape(
  name: ShapeName,
  size: CanvasSize,
  place = centerPosition(LOOK, size),
): CanvasNode {
  const { className, attrs } = SHAPES[name]
  return { className, attrs: { id: genUniqueId(), ...LOOK, ...attrs, name, ...place } }
}
