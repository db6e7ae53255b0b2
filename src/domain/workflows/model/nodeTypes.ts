import type { FlowPort, FlowVertex } from '#/foundation/api/records/workflows'

/** Input nodes are filled in by the user of the app. Their codes are "10" and two digits. */
export enum InputNodeType {
  Image = '1010',
  Text = '1020',
}

/** Output nodes produce results. Their codes are "20" and two digits. */
export enum OutputNodeType {
  Image = '2010',
  Text = '2020',
  Canvas = '2040',
  Video = '2050',
  LongVideo = '2060',
}

export type FlowNodeType = FlowVertex['type']

export enum FlowDataType {
  Text = 'text',
  Image = 'image',
  Video = 'video',
  /** Placeholder ports only; never saved. */
  Dummy = 'dummy',
}

const PORT_DATA_TYPES: Record<FlowPort['type'], FlowDataType> = {
  '10': FlowDataType.Image,
  '20': FlowDataType.Text,
  '30': FlowDataType.Video,
}

export const invalidTypeError = (type: string) => new Error(`Invalid type: ${type}, please check!`)

export const isInputNodeType = (code?: string) => /^10\d{2}$/.test(code ?? '')
export const isOutputNodeType = (code?: string) => /^20\d{2}$/.test(code ?? '')

export const isImagePort = (port: Pick<FlowPort, 'type'>) => port.type === '10'
export const isTextPort = (port: Pick<FlowPort, 'type'>) => port.type === '20'
export const isVideoPort = (port: Pick<FlowPort, 'type'>) => port.type === '30'

/** The kind of data behind a saved port; throws for a code that no port may have. */
export function portDataType(port: { type: string }) {
  const dataType = PORT_DATA_TYPES[port.type as FlowPort['type']]
  if (!dataType) throw invalidTypeError('never')
  return dataType
}

export const outputPortId = (nodeId: string) => `out_${nodeId}`
