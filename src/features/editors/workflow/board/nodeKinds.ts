/*
 * Gives node and port types their icons, looks up a node type's default name in the app's
 * language, and lists the types on offer, inputs apart from work. The icon records are keyed by
 * the whole type, so one without an icon does not compile.
 */
import { DEFAULT_NODE_NAMES } from '#/domain/workflows/model/createFlowNode'
import {
  type FlowNodeType,
  InputNodeType,
  OutputNodeType,
  PortType,
} from '#/domain/workflows/model/nodeTypes'
import type { FlowPort } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import type { IconName } from '#/ui-kit/icons/iconNames'

export const NODE_ICONS: Record<FlowNodeType, IconName> = {
  [InputNodeType.Text]: 'node-textInput',
  [InputNodeType.Image]: 'node-imageInput',
  [OutputNodeType.Image]: 'node-imageOutput',
  [OutputNodeType.Text]: 'node-textOutput',
  [OutputNodeType.Canvas]: 'node-canvas',
  [OutputNodeType.Video]: 'node-video',
  [OutputNodeType.LongVideo]: 'node-stitcher',
}

export const PORT_ICONS: Record<FlowPort['type'], IconName> = {
  [PortType.Image]: 'port-image',
  [PortType.Text]: 'port-text',
  [PortType.Video]: 'port-video',
}

export const kindName = (type: FlowNodeType) => i18n.get(DEFAULT_NODE_NAMES[type])

/** In the order in which they are offered. */
export const INPUT_KINDS: FlowNodeType[] = [InputNodeType.Text, InputNodeType.Image]
/**
 * Unlike the records above, an array is not checked for completeness: a type left out here still
 * compiles.
 */
export const WORK_KINDS: FlowNodeType[] = [
  OutputNodeType.Image,
  OutputNodeType.Text,
  OutputNodeType.Canvas,
  OutputNodeType.Video,
  OutputNodeType.LongVideo,
]
