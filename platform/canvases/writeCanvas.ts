/*
 * Turns a stored canvas into the JSON text of a template. Each element becomes a node, and
 * pictures and texts also get an input with the same id, which is what ties the two together.
 * Inputs are added while the nodes are made, so both stand in the same order.
 */
import { CANVAS_SIZES } from '#/domain/canvases/model/canvasSizes'
import { SHAPES } from '#/domain/canvases/model/shapes'
import type { CanvasNode, FlowPort } from '#/foundation/api/records/workflows'
import type { StoredCanvas } from '../keeping/Catalogue'

export const CANVAS_PICTURES = 'assets/world/canvases/'

/** The name of an element's picture, below CANVAS_PICTURES. */
export const pictureName = (canvas: StoredCanvas, index: number) => `${canvas.id}-${index}.jpg`

/** A template as the canvas editor takes it: its nodes, and an input for each picture and text. */
export function writeCanvas(canvas: StoredCanvas): string {
  const { background, size } = canvas
  const artboard: CanvasNode = {
    className: 'Rect',
    attrs: {
      name: 'Vindral:background:rect',
      id: 'Vindral:background:rect',
      ...{
        x: 0,
        y: 0,
        scaleX: 1,
        scaleY: 1,
        width: CANVAS_SIZES[size].w,
        height: CANVAS_SIZES[size].h,
        fill: background,
        listening: true,
      },
    },
  }
  const input: FlowPort[] = []
  const nodes = canvas.elements.map((element, index): CanvasNode => {
    // The padded index keeps ids apart within a canvas: element 3 of canvas `12` is `12003`.
    const id = `${canvas.id}${String(index).padStart(3, '0')}`
    // `kind` and `picture` must not end up among the attributes; `text` is put back for text nodes
    // only.
    const { kind, picture: _, text, ...given } = element
    const attrs = { id, scaleX: 1, scaleY: 1, ...given }
    if (kind === 'image') {
      const imageUrl = pictureName(canvas, index)
      // The number counts all inputs so far, not just pictures: an image after two texts is called
      // `image 3`.
      input.push({ id, type: '10', title: `image ${input.length + 1}`, imageUrl, path: CANVAS_PICTURES })
      // The picture has the size of its box.
      const fill = { fillPatternScaleX: 1, fillPatternScaleY: 1, fillPatternX: 0, fillPatternY: 0 }
      const look = { cornerRadius: 0, mode: 'fill', fillPatternRepeat: 'no-repeat', ...fill }
      return { className: 'Rect', attrs: { name: 'image', ...look, ...attrs } }
    }
    if (kind === 'text') {
      input.push({ id, type: '20', title: `text ${input.length + 1}`, text })
      const look = { fontStyle: '400', strokeWidth: 1, stroke: '#fff', strokeEnabled: false, lineHeight: 1.2 }
      return { className: 'Text', attrs: { name: 'text', ...look, ...attrs, text } }
    }
    const shape = SHAPES[kind]
    // `attrs` is spread after the defaults, so whatever the element itself gives wins over them.
    const stroke = { strokeEnabled: element.stroke !== undefined }
    return { className: shape.className, attrs: { name: kind, ...shape.attrs, ...stroke, ...attrs } }
  })
  // The background rectangle is the first child and therefore lies under all elements.
  const layer: CanvasNode = {
    className: 'Layer',
    attrs: { name: 'Vindral:main:layer', x: 0, y: 0, scaleX: 1, scaleY: 1 },
    children: [artboard, ...nodes],
  }
  return JSON.stringify({ json: JSON.stringify(layer), input })
}
