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

/** What a port takes or gives. */
export enum PortType {
  Image = '10',
  Text = '20',
  Video = '30',
}

/** What each kind of node gives. */
export const OUTPUT_TYPES: Record<FlowNodeType, FlowPort['type']> = {
  [InputNodeType.Image]: PortType.Image,
  [InputNodeType.Text]: PortType.Text,
  [OutputNodeType.Image]: PortType.Image,
  [OutputNodeType.Text]: PortType.Text,
  [OutputNodeType.Canvas]: PortType.Image,
  [OutputNodeType.Video]: PortType.Video,
  [OutputNodeType.LongVideo]: PortType.Video,
}

export const invalidTypeError = (type: string) => new Error(`Invalid type: ${type}, please check!`)

export const isInputNodeType = (code?: string) => /^10\d{2}$/.test(code ?? '')

export const outputPortId = (nodeId: string) => `out_${nodeId}`
