import { colorOf } from '#/domain/forms/model/flowColors'
import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import type { CanvasNode, FlowPort } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import type { PortEntry, RelationMaps } from './buildRelationMaps'
import { createPort } from './createPort'
import type { CanvasInfo, Drawing, FlowNodeOf } from './FlowNode'
import { nextNumber } from './nextNumber'
import { PortType } from './nodeTypes'

// In a canvas, elements of these names stand for what other nodes give. Lines lead to them, and the drawing shows it.

const LINK_TYPES: Record<string, FlowPort['type'] | undefined> = { 3020: PortType.Image, 3010: PortType.Text }
const SIDE = 300
const FONT_SIZE = 60
const LINE_HEIGHT = 1.2
/** Of a letter, beside the size of the font. */
const LETTER_WIDTH = 0.55

/** Pictures, texts and links of the drawing are the node's inputs, from the bottom up. */
export function canvasPorts({ canvasInfo, input }: FlowNodeOf<'2040'>['data']): FlowPort[] {
  const { drawing } = canvasInfo
  if (typeof drawing === 'string') return input
  const ports: FlowPort[] = []
  const titles = input.map(({ title = '' }) => title)
  for (const { attrs } of drawing.children ?? []) {
    const id = String(attrs.id)
    const known = input.find(port => port.id === id)
    const type = LINK_TYPES[String(attrs.name)]
    // Only the port knows the file of a picture.
    if (attrs.name === 'image') ports.push(...(known ? [known] : []))
    else if (attrs.name === 'text')
      ports.push({ ...(known ?? name(PortType.Text, id)), text: String(attrs.text ?? '') })
    else if (type) ports.push(known ?? name(type, id))
  }
  return ports

  function name(type: FlowPort['type'], id: string): FlowPort {
    const kind = type === PortType.Image ? 'image ' : 'text '
    const title = `${kind}${nextNumber(kind, titles)}`
    titles.push(title)
    return createPort(type, id, { title })
  }
}

/** Shows every link as it is: with its source, or open. */
export function drawLinks(info: CanvasInfo, inoutMap: RelationMaps['inoutMap']): CanvasInfo {
  const { drawing } = info
  if (typeof drawing === 'string' || !drawing.children) return info
  const children = drawing.children.map(element => {
    const { id, name, 'data-source': node = '', 'data-sourceHandler': port = '' } = element.attrs
    if (!LINK_TYPES[String(name)]) return element
    const source = inoutMap.get(String(id))
    return node === (source?.nodeId ?? '') && port === (source?.id ?? '')
      ? element
      : showSource(element, source)
  })
  const isSame = children.every((element, index) => element === drawing.children?.[index])
  return isSame ? info : { ...info, drawing: { ...drawing, children } }
}

/** The element keeps its size and its place, and a text its letters. */
function showSource(element: CanvasNode, source?: PortEntry): CanvasNode {
  const isText = element.attrs.name === '3010'
  const open = isText ? 'Workflow_NodeDetail_Text_Variant' : 'Workflow_NodeDetail_Image_Variant'
  const look = {
    Rect: { fill: colorOf(source?.color) },
    Text: {
      text: source?.title ?? i18n.get(open),
      ...((!isText || !source) && { fill: colorOf(source?.color, 'dark') }),
    },
  }
  const change = (child: CanvasNode): CanvasNode => ({
    ...child,
    attrs: { ...child.attrs, ...look[child.className as keyof typeof look] },
  })
  const link = { 'data-source': source?.nodeId ?? '', 'data-sourceHandler': source?.id ?? '' }
  return {
    ...element,
    attrs: { ...element.attrs, ...link },
    children: element.children?.map(change),
  }
}

/** A new link in the middle of the canvas, above all else. It shows its source once a line leads to it. */
export function addLink(info: CanvasInfo, type: FlowPort['type'], id: string, title: string): CanvasInfo {
  const { size, drawing } = info
  if (typeof drawing === 'string') return info
  const element = type === PortType.Image ? createImageLink(id) : createTextLink(id, title, size.w)
  const { width, height } = element.attrs as { width: number; height: number }
  const place = { x: (size.w - width) / 2, y: (size.h - height) / 2 }
  const placed = { ...element, attrs: { ...element.attrs, ...place } }
  const { children = [], ...layer } = drawing.className ? drawing : createDrawing(size)
  return { ...info, drawing: { ...layer, children: [...children, placed] } }
}

export const createLinkId = (type: FlowPort['type']) =>
  `canvas_${type === PortType.Image ? 'image' : 'text'}_link_${genUniqueId()}`

function createDrawing({ w, h }: CanvasInfo['size']): Drawing {
  const plain = { x: 0, y: 0, scaleX: 1, scaleY: 1 }
  const artboard = 'Vindral:background:rect'
  return {
    className: 'Layer',
    attrs: { ...plain, name: 'Vindral:main:layer' },
    children: [
      {
        className: 'Rect',
        attrs: { ...plain, name: artboard, id: artboard, width: w, height: h, fill: '#fff' },
      },
    ],
  }
}

function createImageLink(id: string): CanvasNode {
  const box = { width: SIDE, height: SIDE, cornerRadius: 0, scaleX: 1, scaleY: 1 }
  const inside = { ...box, x: 0, y: 0 }
  const backdrop = { ...inside, fillPatternRepeat: 'no-repeat', mode: 'fill' }
  const label = {
    ...inside,
    listening: false,
    align: 'center',
    verticalAlign: 'middle',
    fontFamily: 'Inter',
    fontSize: 24,
  }
  return createGroup({ ...box, id, name: '3020' }, backdrop, label)
}

function createTextLink(id: string, title: string, room: number): CanvasNode {
  const width = Math.min(room, Math.ceil(title.length * FONT_SIZE * LETTER_WIDTH))
  const box = { width, height: FONT_SIZE * LINE_HEIGHT, scaleX: 1, scaleY: 1 }
  const inside = { ...box, x: 0, y: 0 }
  const letters = { fontSize: FONT_SIZE, fontStyle: '400', fontFamily: 'Inter', lineHeight: LINE_HEIGHT }
  const stroke = { strokeWidth: 1, stroke: '#fff', strokeEnabled: false }
  const label = {
    ...inside,
    ...letters,
    ...stroke,
    name: 'text',
    fill: '#000',
    align: 'left',
    verticalAlign: 'middle',
  }
  return createGroup({ ...box, id, name: '3010' }, { ...inside, cornerRadius: 5 }, label)
}

const createGroup = (attrs: object, backdrop: object, label: object): CanvasNode => ({
  className: 'Group',
  attrs: { ...attrs },
  children: [
    { className: 'Rect', attrs: { ...backdrop, id: genUniqueId() } },
    { className: 'Text', attrs: { ...label, id: genUniqueId(), text: '' } },
  ],
})
