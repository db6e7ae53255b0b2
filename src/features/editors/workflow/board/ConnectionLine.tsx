import { type ConnectionLineComponentProps, getBezierPath } from '@xyflow/react'
import { colorOf } from '#/domain/forms/model/flowColors'
import type { BoardNode } from './boardGraph'

/** A line on its way, in the colour of where it comes from. Gray where it can't end. */
export function ConnectionLine(props: ConnectionLineComponentProps<BoardNode>) {
  const { fromNode, fromHandle, fromX, fromY, toX, toY, fromPosition, toPosition, connectionStatus } = props
  const color = fromNode.data.node.data.colors[fromHandle.id ?? '']
  const [path] = getBezierPath({
    sourceX: fromX,
    sourceY: fromY,
    sourcePosition: fromPosition,
    targetX: toX,
    targetY: toY,
    targetPosition: toPosition,
  })
  const stroke = connectionStatus === 'invalid' ? 'var(--gray-300)' : colorOf(color, 'dark')
  return <path d={path} fill="none" stroke={stroke} strokeWidth={3} strokeLinecap="round" />
}
