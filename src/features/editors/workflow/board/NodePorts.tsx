/*
 * Renders the places on a card where lines end and begin, and the chips that show what passes
 * there. Inputs take their name and colour from the output that feeds them, looked up in the
 * draft's edges. While a line is being drawn from an output, each input handle also tells whether
 * it would take that line. Handles and chips share `portPlace`, the rule by which the board's
 * graph places its ports, so they stay above one another and the lines meet them.
 */
import { Handle, Position, useConnection } from '@xyflow/react'
import type { CSSProperties } from 'react'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { colorOf } from '#/domain/forms/model/flowColors'
import { nameOutputs, type PortEntry } from '#/domain/workflows/model/buildRelationMaps'
import { canConnect, placeholderPortId } from '#/domain/workflows/model/connect'
import type { FlowNode } from '#/domain/workflows/model/FlowNode'
import { OutputNodeType } from '#/domain/workflows/model/nodeTypes'
import type { FlowPort } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { openPorts, portPlace } from './boardGraph'
import styles from './NodePorts.module.css'
import { PortChip } from './PortChip'
import { tellIsResult } from './tellIsResult'

/** What feeds each input of a node, by its name and colour. */
function useSources(node: FlowNode): Map<string, PortEntry | undefined> {
  const { edges, nodes } = useWorkflowDraft(state => state.content)
  const outputs = nameOutputs(nodes)
  const lines = edges.filter(({ target }) => target === node.id)
  // Keyed by the input's port id. If two lines led to the same input, the later edge would win. A
  // source that has no entry in `outputs` gives undefined, and the chip then falls back to the
  // port's own title.
  return new Map(lines.map(({ sourceHandle, targetHandle }) => [targetHandle, outputs.get(sourceHandle)]))
}

/** Where lines arrive. While one is drawn, the whole card takes it if it fits. */
export function InputPorts({ node }: { node: FlowNode }) {
  // Read once, without a subscription. What keeps it fresh is `useSources` below, which subscribes
  // to the same content and so renders this component again after each change.
  const { content } = useWorkflowDraft().getState()
  const sources = useSources(node)
  const ports = openPorts(node)
  // The connection changes with every move of the pointer, but this string stays equal, so the
  // card isn't drawn anew each time. Node `a` with port `p` gives `a`, a newline and `p`, split
  // again below. A line drawn backwards from an input gives undefined.
  const drawn = useConnection(({ inProgress, fromNode, fromHandle }) =>
    inProgress && fromHandle?.type === 'source' ? `${fromNode.id}\n${fromHandle.id}` : undefined,
  )
  const [source, sourceHandle] = drawn?.split('\n') ?? []
  // The check for undefined comes first, so `canConnect` is never asked about a line without a
  // source.
  const takes = (targetHandle: string) =>
    source !== undefined && canConnect(content, { source, sourceHandle, target: node.id, targetHandle })
  // `createBoardNode` lists a handle with this same id, as large as the card. The two must stay
  // equal, or the library would not find the place of this one. Its `data-open` has three states:
  // absent while no line is drawn, otherwise true or false.
  const whole = placeholderPortId(node.id)

  return (
    <>
      <Handle
        id={whole}
        type="target"
        position={Position.Top}
        className={styles.whole}
        data-open={drawn ? takes(whole) : undefined}
      />
      <div className={styles.row}>
        {ports.length === 0 && <p className={styles.none}>{i18n.get('Workflow_NodeDetail_EmptyInput')}</p>}
        {ports.map((port, index) => {
          // Undefined for an input that nothing feeds yet: its chip gets no colour and the port's
          // own title.
          const from = sources.get(port.id)
          return (
            <PortChip
              key={port.id}
              type={port.type}
              color={from?.color}
              name={from?.title ?? port.title}
              className={styles.chip}
              style={{ insetInlineStart: `${portPlace(index, ports.length) * 100}%` }}
            />
          )
        })}
      </div>
      {ports.map((port, index) => (
        <Handle
          key={port.id}
          id={port.id}
          type="target"
          position={Position.Top}
          className={styles.pin}
          data-open={drawn ? takes(port.id) : undefined}
          style={placeOf(index, ports.length, sources.get(port.id)?.color)}
        />
      ))}
    </>
  )
}

interface OutputPortsProps {
  node: FlowNode
  /**
   * When true, the handles are still shown, but no line can start from them, and a press calls
   * `tellIsResult` instead of showing the hint.
   */
  isFinal?: boolean
}

/** Where lines begin. The node that gives the app's result has none. */
export function OutputPorts({ node, isFinal = false }: OutputPortsProps) {
  const { output, colors, title } = node.data
  // Nothing takes films that are joined already.
  if (node.type === OutputNodeType.LongVideo && !isFinal) return null
  // A port without a title goes by the name of its node.
  const howTo = (port: FlowPort) => i18n.get('Workflow_Flow_Connect_Label', { name: port.title || title })
  return output.map((port: FlowPort, index) => (
    <Handle
      key={port.id}
      id={port.id}
      type="source"
      position={Position.Bottom}
      isConnectableStart={!isFinal}
      className={classNames(styles.plug, isFinal && styles.final)}
      title={isFinal ? undefined : howTo(port)}
      onPointerDown={() => isFinal && tellIsResult(node)}
      // Its plus looks like a button.
      onPointerUp={() => isFinal || Toast.info(howTo(port))}
      style={placeOf(index, output.length, colors[port.id])}
    >
      <SvgIcon icon={isFinal ? 'node-final' : 'node-connect'} size={11} />
    </Handle>
  ))
}

/** What each output gives, above the place where its lines begin. */
export const OutputChips = ({ node: { data } }: { node: FlowNode }) => (
  <div className={styles.foot}>
    {data.output.map((port: FlowPort, index) => (
      <PortChip
        key={port.id}
        type={port.type}
        color={data.colors[port.id]}
        name={port.title || data.title}
        className={styles.chip}
        style={{ insetInlineStart: `${portPlace(index, data.output.length) * 100}%` }}
      />
    ))}
  </div>
)

/**
 * One port stands at 50%, two at about 33% and 67%. The cast is needed because `CSSProperties`
 * knows no custom properties such as `--dark`.
 */
const placeOf = (index: number, count: number, color?: string) =>
  ({ left: `${portPlace(index, count) * 100}%`, '--dark': colorOf(color, 'dark') }) as CSSProperties
