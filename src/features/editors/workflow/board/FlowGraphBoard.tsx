/*
 * Draws the workflow with React Flow and turns dragging, dropping, joining and key presses into
 * changes of its graph. The draft owns the graph, from which nodes and lines are derived; the
 * component itself keeps only passing things such as a dragged node, the drop line and the
 * measured height. The board view tells it what is open, pulled, added or joined. The outer
 * element does the scrolling and the library's view is kept at the same offset, in both
 * directions.
 */
import {
  type Connection,
  ConnectionMode,
  type Edge,
  ReactFlow,
  ReactFlowProvider,
  useReactFlow,
  ViewportPortal,
} from '@xyflow/react'
import { isTesting } from '#/domain/build/isTesting'
import { isField } from '#/ui-kit/hooks/isField'
import '@xyflow/react/dist/base.css'
import { type DragEvent, type KeyboardEvent, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { canConnect, connect } from '#/domain/workflows/model/connect'
import type { FlowGraph, FlowNode, Position } from '#/domain/workflows/model/FlowNode'
import type { FlowNodeType } from '#/domain/workflows/model/nodeTypes'
import { type DropLine, dropNode, findDropLine } from '#/domain/workflows/model/placeNodes'
import { bandOf, boardHeight, FLOW_LAYOUT, inputBandHeight, readRows } from '#/domain/workflows/model/rows'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import { useBoardView } from '../boardView'
import { AddNodeArea } from './AddNodeArea'
import { type BoardEdge, type BoardNode, placeOfLine, toBoardEdges, toBoardNode } from './boardGraph'
import { ConnectionLine } from './ConnectionLine'
import { DropIndicatorLine } from './DropIndicatorLine'
import styles from './FlowGraphBoard.module.css'
import { FlowLine } from './FlowLine'
import { InputCard } from './InputCard'
import { NodePalette } from './NodePalette'
import { INPUT_KINDS, WORK_KINDS } from './nodeKinds'
import { useBoardActions } from './useBoardActions'
import { WorkCard } from './WorkCard'

/**
 * Kept outside the components because React Flow expects the same objects at every render; new
 * ones would make it build its nodes and lines anew.
 */
const NODE_TYPES = { inputCard: InputCard, workCard: WorkCard }
const EDGE_TYPES = { line: FlowLine }
const { FLOW_WIDTH, SIDE_WIDTH, PADDING } = FLOW_LAYOUT
const NO_MARK = { hideAttribution: true }

/** The workflow as a drawing that only grows downwards. Every place on it follows from the graph. */
export function FlowGraphBoard() {
  const graph = useWorkflowDraft(state => state.content)
  // Not where a node is dragged: nothing of this changes meanwhile.
  const edges = toBoardEdges(graph)
  // `Board` calls `useReactFlow`, which only works below the provider.
  return (
    <ReactFlowProvider>
      <Board graph={graph} edges={edges} />
    </ReactFlowProvider>
  )
}

type Held = Pick<FlowNode, 'id' | 'position'>

function Board({ graph, edges }: { graph: FlowGraph; edges: BoardEdge[] }) {
  const { change, getState } = useWorkflowDraft()
  const isRunning = useWorkflowDraft(isTesting)
  const view = useBoardView()
  const actions = useBoardActions()
  const { screenToFlowPosition, setViewport } = useReactFlow<BoardNode, BoardEdge>()
  const scrollerRef = useRef<HTMLDivElement>(null)
  // A ref, as `isValid` reads it in the middle of a gesture and nothing on the screen depends on
  // it.
  const movedEdge = useRef<string>(undefined)
  const [held, setHeld] = useState<Held>()
  const [dropLine, setDropLine] = useState<DropLine>()
  // Stays 0 until the scroller has been measured, and React Flow isn't rendered before that.
  const [room, setRoom] = useState(0)

  useLayoutEffect(() => {
    const { current: scroller } = scrollerRef
    return scroller ? observeSize(scroller, () => setRoom(scroller.clientHeight)) : undefined
  }, [])

  const { band, height } = measure(graph, room)
  // React Flow gets its nodes from here and has no handler that stores their changes, so a dragged
  // node would stay where it was if its held position weren't put in.
  const nodes = graph.nodes.map(node =>
    node.id === held?.id
      ? { ...toBoardNode(node), position: held.position, dragging: true, zIndex: 1 }
      : toBoardNode(node),
  )

  // One scrolls the page's own way, and the library's view follows.
  function follow() {
    // Also called on `onInit`, as the page may have been scrolled before the library was ready.
    // Scrolled down by 300, the view lies at y = -300.
    const { current: scroller } = scrollerRef
    if (scroller) void setViewport({ x: 0, y: -scroller.scrollTop, zoom: 1 })
  }

  /** Nothing jumps: only what is out of sight is brought there. */
  function reveal({ type, position }: FlowNode) {
    const { current: scroller } = scrollerRef
    if (!scroller) return
    // With a padding of 20, a node at 300 that is 100 high spans 280 to 420. In a window showing 0
    // to 400 it scrolls to 20, just enough to see its lower end; in one that starts at 350 it
    // scrolls to 280. The upper end is checked first and wins for a node that sticks out on both
    // sides.
    const top = position.y - PADDING
    const bottom = position.y + bandOf(type).height + PADDING
    const { scrollTop, clientHeight } = scroller
    if (top < scrollTop) scroller.scrollTo({ top, behavior: smoothScroll() })
    else if (bottom > scrollTop + clientHeight) {
      scroller.scrollTo({ top: bottom - clientHeight, behavior: smoothScroll() })
    }
  }

  const addedId = useBoardView(({ addedId }) => addedId)
  // Runs for a new id alone, so the node must be in the graph by the render that brings the id.
  // Later changes to the graph don't scroll back to it.
  useEffect(() => {
    const added = graph.nodes.find(({ id }) => id === addedId)
    if (added) reveal(added)
  }, [addedId])

  // A line takes the node that it leads to below the one that feeds it, perhaps out of sight.
  const joinedId = useBoardView(({ joinedId }) => joinedId)
  // `joinedId` names the handle where the line ends, not a node, which is why the way to the node
  // leads through the line.
  useEffect(() => {
    const line = graph.edges.find(({ targetHandle }) => targetHandle === joinedId)
    const joined = graph.nodes.find(({ id }) => id === line?.target)
    if (joined) reveal(joined)
  }, [joinedId])
  const openId = useBoardView(({ nodeId }) => nodeId)
  const open = graph.nodes.find(({ id }) => id === openId)
  // Depends on the vertical place only: an open node that others push down is revealed again,
  // while a move sideways leaves the scroll as it is.
  useEffect(() => {
    if (open) reveal(open)
  }, [open?.position.y])

  function dropHeld(node: FlowNode, at: Position) {
    // The held position goes in any case. If `dropNode` finds no new place, the graph stays as it
    // is and the node returns to where it was.
    setHeld(undefined)
    setDropLine(undefined)
    change(present => dropNode(present, node, at) ?? present, 'step')
  }

  function pull(event: DragEvent) {
    // The kind comes from the view because browsers don't let a page read the dragged data before
    // the drop.
    const { pulled } = view.getState()
    if (!pulled) return
    const line = findDropLine(graph, { id: '', type: pulled }, pointOf(event))
    setDropLine(line)
    const isEmpty = !graph.nodes.some(({ type }) => bandOf(type) === bandOf(pulled))
    // Inputs belong above `band`, all other kinds below it. With a band of 200, an input at 150
    // gives true === true and fits; another kind at 150 gives false === true and doesn't, but at
    // 350 it does.
    const isInBand = INPUT_KINDS.includes(pulled) === pointOf(event).y < band
    if (!line && !(isEmpty && isInBand)) return
    // Browsers refuse a drop unless this event is cancelled, so returning earlier is what forbids
    // it here.
    event.preventDefault()
    event.dataTransfer.dropEffect = 'move'
  }

  function letGo(event: DragEvent) {
    const { pulled } = view.getState()
    setDropLine(undefined)
    if (!pulled) return
    event.preventDefault()
    actions.add(pulled, pointOf(event))
  }

  // Turns a place in the window into one on the board, with the scrolled distance counted in.
  const pointOf = (event: Parameters<typeof pointerOf>[0]) => screenToFlowPosition(pointerOf(event))

  function pressKey(event: KeyboardEvent) {
    const isDelete = event.key === 'Backspace' || event.key === 'Delete'
    // Keys bubble up from whatever lies on the board: in a field they delete text, and whoever has
    // handled one already cancels it.
    if (!isDelete || event.defaultPrevented || isRunning || isField(event.target)) return
    const { nodeId, edgeId } = view.getState()
    const node = graph.nodes.find(({ id }) => id === nodeId)
    // With both a line and a node chosen, only the line goes.
    if (edgeId) actions.cut(edgeId)
    else if (node) actions.remove(node)
  }

  const isValid = ({ source, sourceHandle, target, targetHandle }: Connection | Edge) =>
    canConnect(
      graph,
      { source, target, sourceHandle: sourceHandle ?? '', targetHandle: targetHandle ?? '' },
      movedEdge.current,
    )

  function join({ source, sourceHandle, target, targetHandle }: Connection, movedId?: string) {
    // Reads the draft as it is now rather than as last rendered, since the result below replaces
    // the whole content.
    const { content: before } = getState()
    const joined = connect(
      before,
      { source, target, sourceHandle: sourceHandle ?? '', targetHandle: targetHandle ?? '' },
      movedId,
    )
    if (!joined) return
    change(() => joined, 'step', placeOfLine(before, target))
    // The new line is the one whose object wasn't in the list before, so `connect` has to keep the
    // objects of the lines it doesn't touch.
    view.setState({ joinedId: joined.edges.find(edge => !before.edges.includes(edge))?.targetHandle })
  }

  const has = (kinds: FlowNodeType[]) => graph.nodes.some(({ type }) => kinds.includes(type))
  return (
    <section
      className={styles.board}
      style={{ width: FLOW_WIDTH }}
      dir="ltr"
      aria-label={i18n.get('Workflow_Flow_Board_Label')}
      onKeyDown={pressKey}
      onDragOver={pull}
      onDragLeave={() => setDropLine(undefined)}
      onDrop={letGo}
    >
      <NodePalette band={band} />
      <div ref={scrollerRef} className={styles.scroller} onScroll={follow}>
        <div className={styles.sheet} style={{ width: FLOW_WIDTH, height }}>
          <div className={styles.window} style={{ height: room }} data-running={isRunning}>
            {room > 0 && (
              <ReactFlow<BoardNode, BoardEdge>
                nodes={nodes}
                edges={edges}
                nodeTypes={NODE_TYPES}
                edgeTypes={EDGE_TYPES}
                defaultViewport={{ x: 0, y: 0, zoom: 1 }}
                minZoom={1}
                maxZoom={1}
                onInit={follow}
                // Pulled to an edge, the view goes on, and the page with it.
                onMove={(_, { y }) => {
                  const { current: scroller } = scrollerRef
                  // Setting `scrollTop` calls `follow`, which moves the view and may lead back
                  // here. At scrollTop 300 and y = -310 the gap is 10 and the page scrolls to 310;
                  // then the gap is 0 and it ends. Gaps below 1 are ignored, as rounding could
                  // otherwise keep the two chasing each other.
                  if (scroller && Math.abs(scroller.scrollTop + y) >= 1) scroller.scrollTop = -y
                }}
                onlyRenderVisibleElements
                translateExtent={[
                  [0, 0],
                  [FLOW_WIDTH, height],
                ]}
                nodeExtent={[
                  [SIDE_WIDTH, 0],
                  [FLOW_WIDTH, height],
                ]}
                nodesDraggable={!isRunning}
                nodesConnectable={!isRunning}
                edgesReconnectable={!isRunning}
                nodesFocusable={false}
                edgesFocusable={false}
                elementsSelectable={false}
                disableKeyboardA11y
                deleteKeyCode={null}
                panOnDrag={false}
                panOnScroll={false}
                zoomOnScroll={false}
                zoomOnPinch={false}
                zoomOnDoubleClick={false}
                preventScrolling={false}
                connectOnClick={false}
                connectionMode={ConnectionMode.Strict}
                connectionLineComponent={ConnectionLine}
                proOptions={NO_MARK}
                isValidConnection={isValid}
                onConnect={connection => join(connection)}
                onReconnectStart={(_, { id }) => {
                  movedEdge.current = id
                }}
                onReconnect={({ id }, connection) => join(connection, id)}
                onReconnectEnd={() => {
                  // Left in place, it would make the next new line be checked as if it were this
                  // one being moved.
                  movedEdge.current = undefined
                }}
                onEdgeClick={(_, { id }) => view.setState({ edgeId: id })}
                onEdgeMouseEnter={(_, { id }) => view.setState({ overEdgeId: id })}
                onEdgeMouseLeave={() => view.setState({ overEdgeId: undefined })}
                onPaneClick={() => view.setState({ nodeId: undefined, edgeId: undefined })}
                onNodeDrag={(event, { id, position, data }) => {
                  setHeld({ id, position })
                  // The line follows the pointer, not the node's corner, and `dropHeld` gets the
                  // same kind of point, so the node is dropped by the measure that the line was
                  // drawn with.
                  setDropLine(findDropLine(graph, data.node, pointOf(event)))
                }}
                onNodeDragStop={(event, { data }) => dropHeld(data.node, pointOf(event))}
              >
                <ViewportPortal>
                  <div className={styles.ground} style={{ width: FLOW_WIDTH, height }}>
                    <div className={styles.shore} style={{ height: band }} />
                  </div>
                  {!has(INPUT_KINDS) && <AddNodeArea kinds={INPUT_KINDS} top={0} height={band} />}
                  {!has(WORK_KINDS) && <AddNodeArea kinds={WORK_KINDS} top={band} height={room - band} />}
                  {dropLine && <DropIndicatorLine line={dropLine} />}
                </ViewportPortal>
              </ReactFlow>
            )}
          </div>
        </div>
      </div>
    </section>
  )
}

/** How high the part for inputs is, and the whole board. */
function measure(graph: FlowGraph, room: number) {
  const rows = readRows(graph)
  // A short workflow still fills the window: with a room of 700, rows of 500 give 700, while rows
  // of 1200 give 1200 and 500 to scroll.
  return { band: inputBandHeight(rows), height: Math.max(room, boardHeight(rows)) }
}

/** Mouse, finger and what is dragged tell it in different ways. */
function pointerOf(
  event: DragEvent | MouseEvent | TouchEvent | { clientX: number; clientY: number },
): Position {
  // When a finger is lifted, `touches` no longer has it, but `changedTouches` does, so the end of
  // a drag can be read as well.
  const point = 'changedTouches' in event ? event.changedTouches[0] : event
  return { x: point.clientX, y: point.clientY }
}
