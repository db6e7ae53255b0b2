/*
 * Bridges React and an imperative scene that lives in one host div. The first effect builds the
 * scene, its frame and the pointer and key handlers once, and leaves scene and frame in a ref. The
 * effects after it push size, ground, content and selection into them, so they have to be declared
 * later. What a hand or a key does travels the other way, through effect events to the props of
 * the latest render. The handle given to the parent reads the same ref and answers undefined while
 * nothing is built.
 */
import {
  type DragEvent,
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
} from 'react'
import type { CanvasSize } from '#/domain/canvases/model/Drawing'
import { ElementName } from '#/domain/canvases/model/Drawing'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { ElementId } from '#/foundation/markers'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import { TOOL_CARD } from '../useCanvasKeys'
import { attachKeys, CANVAS_KEYS } from './attachKeys'
import { attachPress } from './attachPress'
import styles from './CanvasStage.module.css'
import { createFrame, type Frame } from './createFrame'
import { type Content, createScene, type Point, type Scene } from './createScene'
import { openTextField } from './openTextField'

export interface CanvasStageHandle {
  /** The canvas as it is seen, and where on the screen. */
  takePicture: () => { canvas: HTMLCanvasElement; box: DOMRect } | undefined
  /** The place on the canvas that lies there on the screen; nothing beside it. */
  pointAt: (x: number, y: number) => (Point & { scale: number }) | undefined
  /** From then on keys are for what lies on the canvas. */
  focus: () => void
}

interface CanvasStageProps {
  size: CanvasSize
  /** The colour of the artboard. */
  ground: string
  content: Content
  selected: readonly string[]
  label: string
  /** What can't be touched yet. */
  isResting: (id: string) => boolean
  /**
   * Gets the whole new selection, not a difference; an empty list clears it.
   */
  onSelect: (ids: string[]) => void
  /** Elements that a gesture has changed. */
  onChange: (changed: CanvasNode[], as?: 'live' | 'step') => void
  onWrite: (id: string, changed: CanvasNode) => void
  ref?: Ref<CanvasStageHandle>
  children?: ReactNode
}

interface Parts {
  scene: Scene
  frame: Frame
}

/** Where a canvas is drawn, and changed by hand. */
export function CanvasStage(props: CanvasStageProps) {
  const { size, ground, content, selected, label, ref, children } = props
  const hostRef = useRef<HTMLDivElement>(null)
  // Filled by the first effect and emptied by its cleanup, hence the optional calls wherever it is
  // read.
  const partsRef = useRef<Parts>(undefined)

  // These five read the props of the latest render, so the effect below can do without
  // dependencies and the scene outlives new callbacks.
  const getSize = useEffectEvent(() => props.size)
  const isResting = useEffectEvent((id: string) => props.isResting(id))
  const select = useEffectEvent((ids: string[]) => props.onSelect(ids))
  const change = useEffectEvent((changed: CanvasNode[], as?: 'live' | 'step') => props.onChange(changed, as))
  const write = useEffectEvent((id: string, changed: CanvasNode) => props.onWrite(id, changed))

  useEffect(() => {
    const host = hostRef.current
    if (!host) return
    const scene = createScene(host, { paper: styles.paper, veil: styles.veil })
    // Passes the elements alone, so `as` stays undefined here and for drags; only keys tell 'live'
    // from 'step'.
    const frame = createFrame(scene, changed => change(changed))
    partsRef.current = { scene, frame }
    let closeField: (() => void) | undefined

    function editAt({ clientX, clientY }: MouseEvent): void {
      // From the window's coordinates to those of the host, which findAt takes without any
      // scaling.
      const { left, top } = (host as HTMLElement).getBoundingClientRect()
      edit(scene.findAt({ x: clientX - left, y: clientY - top }))
    }

    function edit(id?: string): void {
      const element = id && scene.elementOf(id)
      // One field at a time, and only for texts. Callers may therefore pass any id, or none.
      if (closeField || !host || !element || element.attrs.name !== ElementName.Text) return
      frame.hide()
      closeField = openTextField({
        host,
        scene,
        size: getSize(),
        element,
        className: styles.field,
        onEnd(changed) {
          // Cleared first, so that another field can open from here on.
          closeField = undefined
          frame.show()
          write(id, changed)
        },
      })
    }

    // The frame has to know the selection before this returns: attachPress starts a drag right
    // after selecting and reads the ids from the frame, not from the props.
    function selectNow(ids: string[]): void {
      // The page follows when it is ready.
      frame.select(ids)
      select(ids)
    }

    const stopPress = attachPress(host, {
      scene,
      frame,
      getSize,
      isResting,
      onSelect: selectNow,
      onMove: changed => change(changed),
      onPress() {
        // Read before closing, because onEnd sets closeField to undefined.
        const wasOpen = closeField !== undefined
        closeField?.()
        return wasOpen
      },
    })
    const stopKeys = attachKeys(host, {
      scene,
      frame,
      isResting,
      onSelect: selectNow,
      onMove: change,
      onWrite: edit,
    })
    host.addEventListener('dblclick', editAt)
    const stopObserving = observeSize(host, () => scene.fit(getSize()))
    return () => {
      host.removeEventListener('dblclick', editAt)
      // Comes before the scene is destroyed, since the end of a field still uses the frame and
      // reports the text.
      closeField?.()
      stopObserving()
      stopPress()
      stopKeys()
      scene.destroy()
      partsRef.current = undefined
    }
  }, [])

  useEffect(() => {
    // Depends on the two numbers, so a new size object with equal values fits nothing again.
    partsRef.current?.scene.fit({ w: size.w, h: size.h })
  }, [size.w, size.h])
  useEffect(() => partsRef.current?.scene.paint(ground), [ground])
  useEffect(() => partsRef.current?.scene.show(content), [content])
  // Runs after show, so elements that arrive in the same render are handed to the scene before the
  // frame is told to select them.
  useEffect(() => partsRef.current?.frame.select(selected), [selected])

  function findPoint(clientX: number, clientY: number): (Point & { scale: number }) | undefined {
    const { scene } = partsRef.current ?? {}
    const host = hostRef.current
    if (!scene || !host) return undefined
    const { x, y, scale } = scene.place
    const { left, top } = host.getBoundingClientRect()
    // Takes off the host's corner and the artboard's offset, then the scale. With left 100, x 20
    // and scale 0.5, clientX 220 becomes (220 - 100 - 20) / 0.5 = 200. The edges themselves still
    // count as inside.
    const point = { x: (clientX - left - x) / scale, y: (clientY - top - y) / scale, scale }
    const isInside = point.x >= 0 && point.y >= 0 && point.x <= size.w && point.y <= size.h
    return isInside ? point : undefined
  }

  /** Shows that a shape may be dropped there. */
  function welcome(event: DragEvent): void {
    if (!findPoint(event.clientX, event.clientY)) return
    // A browser refuses a drop unless dragover is cancelled, so nothing can be dropped beside the
    // artboard.
    event.preventDefault()
    event.dataTransfer.dropEffect = 'move'
  }

  // Has no dependency list, so the handle is renewed with each render and sees the current size
  // and ground.
  useImperativeHandle(ref, () => ({
    takePicture() {
      const { scene } = partsRef.current ?? {}
      const host = hostRef.current
      if (!scene || !host) return undefined
      const { x, y, scale } = scene.place
      const { left, top } = host.getBoundingClientRect()
      // The artboard in window coordinates: 1000 units at scale 0.5 take up 500 pixels.
      const box = new DOMRect(left + x, top + y, size.w * scale, size.h * scale)
      return { canvas: scene.print(size, ground), box }
    },
    pointAt: findPoint,
    focus: () => hostRef.current && takeFocus(hostRef.current),
  }))

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: what is dropped here can be pressed as well
    <div id={ElementId.canvasStage} className={styles.stage} onDragOver={welcome}>
      <div
        ref={hostRef}
        className={styles.host}
        data-resting={!selected.length}
        role="application"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: keys select and move what is drawn there
        tabIndex={0}
        aria-label={label}
        aria-keyshortcuts={CANVAS_KEYS}
      />
      {children}
    </div>
  )
}

/** A tool's card that is closing holds the focus, and then gives it to its button. */
function takeFocus(host: HTMLElement): void {
  host.focus({ preventScroll: true })
  // Still inside a card only if the card has taken the focus back; otherwise the host has it and
  // nothing is left to do.
  const card = document.activeElement?.closest(TOOL_CARD)
  if (!card) return
  document.addEventListener('focusin', function follow({ target }) {
    if (card.contains(target as Node)) return
    // Removed before the host is focused, or that focus would call this listener again.
    document.removeEventListener('focusin', follow)
    host.focus({ preventScroll: true })
  })
}
