import type { CanvasNode } from '#/foundation/api/records/workflows'
import { ElementName } from './Drawing'
import { patternOf } from './fitPicture'
import type { Box } from './snap'
import { UNNAMED_FONT_SIZE } from './texts'

type Size = Pick<Box, 'width' | 'height'>

const SMALLEST = 20

/**
 * An element after its frame was pulled at one of its handles, such as "middle-left" or "top-right". It gets another size in
 * place of a scale, so that strokes, corners and letters stay as they are. `pulled` is the size that the frame has now,
 * `picture` that of the element's own picture.
 */
export function resizeElement(element: CanvasNode, handle: string, pulled: Size, picture?: Size): CanvasNode {
  const { attrs, children = [] } = element
  const isWider = !handle.endsWith('-center')
  const isHigher = !handle.startsWith('middle-')
  const smallest = smallestSide(element, handle)
  const size = {
    ...(isWider && { width: Math.max(smallest, pulled.width) }),
    ...(isHigher && { height: Math.max(smallest, pulled.height) }),
  }
  // A text that was as wide as its words keeps its lines.
  if (attrs.name === ElementName.Text && attrs.width === undefined)
    size.width ??= Math.max(smallest, pulled.width)
  const box = { width: Number(attrs.width), height: Number(attrs.height), ...size }
  const change = {
    ...size,
    scaleX: 1,
    scaleY: 1,
    ...(attrs.name === ElementName.Image && picture && patternOf(box, picture, attrs.mode)),
  }
  const resized = { ...element, attrs: { ...attrs, ...change } }
  // What stands for another node's result has a ground and a label of its own size.
  return element.children
    ? { ...resized, children: children.map(child => ({ ...child, attrs: { ...child.attrs, ...size } })) }
    : resized
}

/** How short a side may get under this handle. */
export function smallestSide({ attrs, children }: CanvasNode, handle: string): number {
  const isCorner = !/^middle-|-center$/.test(handle)
  if (attrs.name === ElementName.Image) return 0
  if (attrs.name === ElementName.Text) return fontSizeOf(attrs)
  const label = children?.find(({ className }) => className === 'Text')
  return label && !isCorner ? fontSizeOf(label.attrs) : SMALLEST
}

const fontSizeOf = ({ fontSize = UNNAMED_FONT_SIZE }: CanvasNode['attrs']) => Number(fontSize)
