import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import type { CanvasNode, CanvasTemplate, FlowPort } from '#/foundation/api/records/workflows'
import { LogCategory, logger } from '#/foundation/log/logger'
import { isRecord } from '#/foundation/state/layOver'
import { CANVAS_SIZES } from './canvasSizes'
import { type CanvasInfo, type CanvasSize, ElementName } from './Drawing'
import { artboardOf, elementsOf, withElements } from './elements'
import { readDrawing } from './readDrawing'

/** A canvas with its inputs, which alone know the files of its pictures. */
interface Canvas {
  canvasInfo: CanvasInfo
  input: FlowPort[]
}

/** What was taken from a template bears this in its id, once for each time. */
const TEMPLATE_ID_MARKER = '_template@'
const PORT_TYPES = ['10', '20', '30']
const WHITE = /^#f{3}(?:f{3})?$/i

/**
 * Lays a template's elements over those that are there. Its coloured ground comes as an element, too. Nothing where there is
 * nothing to lay, or where it can't be read.
 */
export function applyTemplate<Present extends Canvas>(canvas: Present, content = ''): Present | undefined {
  const template = readTemplate(content)
  if (!template?.elements.length || typeof canvas.canvasInfo.drawing === 'string') return undefined
  const ids = new Map(
    template.input.map(({ id }) => [id, `${id}${TEMPLATE_ID_MARKER}${genUniqueId()}`] as const),
  )
  // The same template can come twice: no two elements may share an id.
  const rename = ({ attrs, children, ...element }: CanvasNode): CanvasNode => ({
    ...element,
    attrs: { ...attrs, id: ids.get(String(attrs.id)) ?? genUniqueId() },
    ...(children && { children: children.map(rename) }),
  })
  const elements = [...elementsOf(canvas.canvasInfo.drawing), ...template.elements.map(rename)]
  const input = template.input.map(port => ({ ...port, id: ids.get(port.id) ?? port.id }))
  return {
    ...canvas,
    canvasInfo: withElements(canvas.canvasInfo, elements),
    input: [...canvas.input, ...input],
  }
}

function readTemplate(content: string): { elements: CanvasNode[]; input: FlowPort[] } | undefined {
  try {
    const { json, input } = JSON.parse(content)
    const drawing = readDrawing(json)
    if (typeof drawing === 'string' || !Array.isArray(input) || !input.every(isPort)) return undefined
    return { elements: drawing.children ?? [], input }
  } catch {
    return undefined
  }
}

const isPort = (value: unknown): value is FlowPort =>
  isRecord(value) && typeof value.id === 'string' && PORT_TYPES.includes(String(value.type))

/**
 * What others get of a canvas: all but the places for what other nodes give. It isn't `complete` while a picture or text has no
 * input yet, as when it is still on its way to the server.
 */
export function exportCanvasTemplate({ canvasInfo: { drawing }, input }: Canvas) {
  if (typeof drawing === 'string') return undefined
  const artboard = artboardOf(drawing)
  const elements = elementsOf(drawing).filter(
    ({ attrs }) => attrs['data-source'] === undefined && attrs['data-sourceHandler'] === undefined,
  )
  const ground = artboard && !WHITE.test(String(artboard.attrs.fill ?? '#fff')) ? [artboard] : []
  const children = [
    ...ground.map(({ attrs, ...rest }) => ({ ...rest, attrs: { ...attrs, listening: true } })),
    ...elements,
  ]
  const ports = new Map(input.map(port => [port.id, port]))
  const filled = elements.filter(
    ({ attrs }) => attrs.name === ElementName.Image || attrs.name === ElementName.Text,
  )
  const kept = filled.flatMap(({ attrs }) => ports.get(String(attrs.id)) ?? [])
  return {
    content: JSON.stringify({ json: JSON.stringify({ ...drawing, children }), input: kept }),
    isComplete: kept.length === filled.length,
  }
}

/** How a template names the size of its canvas. */
export function getCanvasSizeId({ w, h }: CanvasSize): CanvasTemplate['size'] {
  const found = Object.entries(CANVAS_SIZES).find(([, size]) => size.w === w && size.h === h)
  if (!found) logger.error(LogCategory.APP_BUILD_FLOW, `no size id for a canvas of ${w} × ${h}`)
  return found ? (Number(found[0]) as CanvasTemplate['size']) : 1
}
