/*
 * Builds a port from the empty fields of its type; the given fields are spread last, so they win
 * over the rest.
 */
import type { FlowPort } from '#/foundation/api/records/workflows'
import { PortType } from './nodeTypes'

const EMPTY_FIELDS: Record<FlowPort['type'], Partial<FlowPort>> = {
  [PortType.Image]: { imageUrl: '' },
  [PortType.Text]: { text: '' },
  [PortType.Video]: { path: '', imageUrl: '' },
}

export const createPort = (type: FlowPort['type'], id: string, fields: Partial<FlowPort> = {}): FlowPort => ({
  id,
  ...EMPTY_FIELDS[type],
  type,
  ...fields,
})
