import { ElementName } from '#/domain/canvases/model/Drawing'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import type { Frame } from './createFrame'
import type { Scene } from './createScene'

const WAYS: Record<string, [number, number] | undefined> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
}
const STRIDE = 10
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

/** Selects, moves and opens elements for those who have no pointer. `host` has the focus. The returned function ends it. */
export function attachKeys(host: HTMLElement, options: Options): () => void {
  const { scene, frame, isResting, onSelect, onMove, onWrite } = options
  let isMoving = false

  function select(turn: number): void {
    const ids = scene.listBoxes().flatMap(({ id }) => (isResting(id) ? [] : id))
    const index = ids.indexOf(frame.getSelected()[0])
    const next = ids[index < 0 ? ids.length - 1 : index + turn]
    if (next) onSelect([next])
  }

  function move([x, y]: [number, number], length: number): void {
    isMoving = true
    const elements = frame.getSelected().flatMap(id => scene.elementOf(id) ?? [])
    const moved = elements.map(({ attrs, ...element }) => ({
      ...element,
      attrs: { ...attrs, x: Number(attrs.x ?? 0) + x * length, y: Number(attrs.y ?? 0) + y * length },
    }))
    onMove(moved, 'live')
  }

  function press(event: KeyboardEvent): void {
    const { target, key, shiftKey, ctrlKey, metaKey, altKey } = event
    if (target !== host || ctrlKey || metaKey || altKey) return
    const [id] = frame.getSelected()
    const way = WAYS[key]
    const turn = TURNS[key]
    if (way && id) move(way, shiftKey ? STRIDE : 1)
    else if (way || turn) select(turn ?? 0)
    else if (key === 'Enter' && scene.elementOf(id)?.attrs.name === ElementName.Text) onWrite(id)
    else if (key === 'Escape' && id) onSelect([])
    else return
    event.preventDefault()
    event.stopPropagation()
  }

  /** However long a key was held, it was one step. */
  function rest(): void {
    if (isMoving) onMove([], 'step')
    isMoving = false
  }

  host.addEventListener('keydown', press)
  host.addEventListener('keyup', rest)
  host.addEventListener('blur', rest)
  return () => {
    rest()
    host.removeEventListener('keydown', press)
    host.removeEventListener('keyup', rest)
    host.removeEventListener('blur', rest)
  }
}
