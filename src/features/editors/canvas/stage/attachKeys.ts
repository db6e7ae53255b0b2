import { Shape } from 'konva/lib/Shape.js'
import { ElementName } from '#/domain/canvases/model/Drawing'
import { resizeElement } from '#/domain/canvases/model/resizeElement'
import { isCommand } from '#/features/editors/parts/commandKeys'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import type { Frame } from './createFrame'
import type { Scene } from './createScene'
import type { Drawn } from './PartLayer'
import { roundAttrs } from './roundAttrs'

const WAYS: Record<string, [number, number] | undefined> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
}
const STRIDE = 10
/** Taps that follow each other this soon are one movement. */
const PAUSE_MS = 600
const HELD_WITH_OTHERS = ['Shift', 'Alt']
/** To the element above, or below. */
const TURNS: Record<string, number | undefined> = { PageUp: 1, PageDown: -1 }

interface Options {
  scene: Scene
  frame: Frame
  isResting: (id: string) => boolean
  onSelect: (ids: string[]) => void
  /** Without elements a movement ends with what it has shown. */
  onMove: (changed: CanvasNode[], as: 'live' | 'step') => void
  onWrite: (id: string) => void
}

const RADIANS = Math.PI / 180

/** With Alt, keys do what the handles of the frame do. */
export const CANVAS_KEYS = [
  ...['PageUp', 'PageDown', 'ArrowLeft', 'ArrowRight', 'ArrowUp', 'ArrowDown'].flatMap(key => [
    key,
    `Alt+${key}`,
  ]),
  'Enter',
].join(' ')

function moveBy({ attrs, ...element }: CanvasNode, x: number, y: number): CanvasNode {
  return { ...element, attrs: { ...attrs, x: Number(attrs.x ?? 0) + x, y: Number(attrs.y ?? 0) + y } }
}

function growBy(element: CanvasNode, node: Drawn, x: number, y: number): CanvasNode {
  const size = { width: node.width() + x, height: node.height() + y }
  const picture = node instanceof Shape ? (node.fillPatternImage() as HTMLImageElement) : undefined
  return resizeElement(element, x ? 'middle-right' : 'bottom-center', size, picture)
}

/** Around its middle. */
function turnBy(element: CanvasNode, node: Drawn, degrees: number): CanvasNode {
  const middle = node.getTransform().point({ x: node.width() / 2, y: node.height() / 2 })
  const [x, y] = [node.x() - middle.x, node.y() - middle.y]
  const [cos, sin] = [Math.cos(degrees * RADIANS), Math.sin(degrees * RADIANS)]
  const turned = roundAttrs({
    x: middle.x + x * cos - y * sin,
    y: middle.y + x * sin + y * cos,
    rotation: (node.rotation() + degrees) % 360,
  })
  return { ...element, attrs: { ...element.attrs, ...turned } }
}

/** Selects, changes and opens elements for those who have no pointer. `host` has the focus. The returned function ends it. */
export function attachKeys(host: HTMLElement, options: Options): () => void {
  const { scene, frame, isResting, onSelect, onMove, onWrite } = options
  let isMoving = false
  let pause: ReturnType<typeof setTimeout> | undefined

  function select(turn: number): void {
    rest()
    const ids = scene.listBoxes().flatMap(({ id }) => (isResting(id) ? [] : id))
    const index = ids.indexOf(frame.getSelected()[0])
    const next = ids[index < 0 ? ids.length - 1 : index + turn]
    if (next) onSelect([next])
  }

  function change(update: (element: CanvasNode, node: Drawn) => CanvasNode): void {
    isMoving = true
    clearTimeout(pause)
    const changed = frame.getSelected().flatMap(id => {
      const [element, node] = [scene.elementOf(id), scene.findNode(id)]
      return element && node ? update(element, node as Drawn) : []
    })
    onMove(changed, 'live')
  }

  function press(event: KeyboardEvent): void {
    const { target, key, shiftKey, ctrlKey, metaKey, altKey } = event
    if (target !== host) return
    const [id, ...others] = frame.getSelected()
    const isText = scene.elementOf(id)?.attrs.name === ElementName.Text
    // The field has the focus by the time the browser pastes.
    if (isText && !others.length && isCommand(event, 'V')) onWrite(id)
    if (ctrlKey || metaKey) return
    const way = WAYS[key]
    const turn = TURNS[key]
    const length = shiftKey ? STRIDE : 1
    const [x, y] = way?.map(step => step * length) ?? []
    if (altKey && !(id && (way || turn))) return
    if (altKey && turn) change((element, node) => turnBy(element, node, turn * length))
    else if (altKey) change((element, node) => growBy(element, node, x, y))
    else if (way && id) change(element => moveBy(element, x, y))
    else if (way || turn) select(turn ?? 0)
    else if (key === 'Enter' && isText) onWrite(id)
    else if (key === 'Escape' && id) onSelect([])
    else if (isText && !others.length && key.length === 1 && key !== ' ') {
      // The field has the focus by the time the browser writes the letter. The space bar is for the board.
      onWrite(id)
      event.stopPropagation()
      return
    } else return
    event.preventDefault()
    event.stopPropagation()
  }

  /** However long keys were held, it was one step. */
  function rest(): void {
    clearTimeout(pause)
    if (isMoving) onMove([], 'step')
    isMoving = false
  }
  function restSoon(): void {
    clearTimeout(pause)
    pause = setTimeout(rest, PAUSE_MS)
  }
  /** Before anybody undoes the movement, or deletes what has moved. */
  function restForOthers({ key }: KeyboardEvent): void {
    if (!WAYS[key] && !TURNS[key] && !HELD_WITH_OTHERS.includes(key)) rest()
  }

  host.addEventListener('keydown', press)
  host.addEventListener('keyup', restSoon)
  host.addEventListener('blur', rest)
  host.addEventListener('pointerdown', rest, true)
  window.addEventListener('keydown', restForOthers, true)
  return () => {
    rest()
    host.removeEventListener('keydown', press)
    host.removeEventListener('keyup', restSoon)
    host.removeEventListener('blur', rest)
    host.removeEventListener('pointerdown', rest, true)
    window.removeEventListener('keydown', restForOthers, true)
  }
}
