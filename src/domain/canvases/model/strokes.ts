/*
 * Turns a stroke style into attributes of a canvas node and reads it back from them. The way back
 * rests on the dash: without one the stroke is solid, and a first length of 0 means dotted.
 */
import type { CanvasNode } from '#/foundation/api/records/workflows'

type StrokeStyle = 'solid' | 'dashed' | 'dotted' | 'none'

/** Dashes and dots grow with the width. */
export function strokeStyleAttrs(style: StrokeStyle, width: number): CanvasNode['attrs'] {
  switch (style) {
    case 'none':
      return { strokeEnabled: false }
    case 'solid':
      // Spread over older attributes, the undefined replaces their dash, which would otherwise
      // still read as dashed.
      return { strokeEnabled: true, lineJoin: 'miter', lineCap: 'butt', dash: undefined }
    case 'dashed':
      return { strokeEnabled: true, lineJoin: 'round', lineCap: 'butt', dash: [2 * width, width] }
    case 'dotted':
      return { strokeEnabled: true, lineJoin: 'round', lineCap: 'round', dash: [0, 1.75 * width] }
  }
}

export function strokeStyleOf({ strokeEnabled, dash }: CanvasNode['attrs']): StrokeStyle {
  if (strokeEnabled === false) return 'none'
  if (!Array.isArray(dash) || !dash.length) return 'solid'
  return dash[0] === 0 ? 'dotted' : 'dashed'
}
