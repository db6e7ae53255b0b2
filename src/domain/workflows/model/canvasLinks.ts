import { type CanvasInfo, ElementName } from '#/domain/canvases/model/Drawing'
import { LETTERS } from '#/domain/canvases/model/texts'
import { colorOf, DEFAULT_PORT_COLOR } from '#/domain/forms/model/flowColors'
import type { CanvasNode, FlowPort } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import type { PortEntry, RelationMaps } from './buildRelationMaps'
import { createPort } from './createPort'
import type { FlowNodeOf } from './FlowNode'
import { nextNumber } from './nextNumber'
import { PortType } from './nodeTypes'

// In a canvas, elements of these names stand for what other nodes give. Lines lead to them, and the drawing shows it.

export const LINK_TYPES: Record<string, FlowPort['type'] | undefined> = {
  [ElementName.LinkImage]: PortType.Image,
  [ElementName.LinkText]: PortType.Text,
}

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
    if (attrs.name === ElementName.Image) ports.push(...(known ? [known] : []))
    else if (attrs.name === ElementName.Text)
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
  const isText = element.attrs.name === ElementName.LinkText
  const open = isText ? 'Workflow_NodeDetail_Text_Variant' : 'Workflow_NodeDetail_Image_Variant'
  const change = (child: CanvasNode): CanvasNode => {
    const { attrs, className } = child
    if (className === 'Rect') return { ...child, attrs: { ...attrs, fill: colorOf(source?.color) } }
    if (className !== 'Text') return child
    const ink = isText ? inkOf(attrs, source) : { fill: colorOf(source?.color, 'dark') }
    return { ...child, attrs: { ...attrs, text: source?.title ?? i18n.get(open), ...ink } }
  }
  const link = { 'data-source': source?.nodeId ?? '', 'data-sourceHandler': source?.id ?? '' }
  return {
    ...element,
    attrs: { ...element.attrs, ...link },
    children: element.children?.map(change),
  }
}

/** A text is grey while nothing feeds it. The colour that it was given waits for the next line. */
function inkOf({ fill, 'data-fill': own }: CanvasNode['attrs'], source?: PortEntry): CanvasNode['attrs'] {
  const grey = DEFAULT_PORT_COLOR.dark
  if (!source) return { fill: grey, 'data-fill': fill === grey ? own : fill }
  return fill === grey ? { fill: own ?? LETTERS.fill } : {}
}
