/*
 * Turns pointer events on the host into selecting, dragging and gathering with a band. A press
 * picks the gesture, moves feed it points, and its end either keeps or gives up what it did. At
 * most one gesture runs at a time. Points are pixels of the host and are divided by the scene's
 * scale where canvas units are needed. A drag moves the drawn nodes directly and reports changed
 * elements only once, at its end. Guides and band are shared with one shape on the tool layer,
 * which paints them.
 */
import { Shape } from 'konva/lib/Shape.js'
import type { CanvasSize } from '#/domain/canvases/model/Drawing'
import { type Box, type Guide, snap } from '#/domain/canvases/model/snap'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import type { Frame } from './createFrame'
import type { Point, Scene } from './createScene'
import { roundAttrs } from './roundAttrs'

const GUIDE = 'rgba(254, 200, 75, 1)'
const VIOLET = '#7A5AF8'
/** A hand is never quite still. */
const SLACK_PX = 3
/** The frame comes back while what is dragged rests. */
const REST_MS = 1200

interface Options {
  scene: Scene
  frame: Frame
  getSize: () => CanvasSize
  /** Whatever is on its way, and can't be touched yet. */
  isResting: (id: string) => boolean
  onSelect: (ids: string[]) => void
  onMove: (changed: CanvasNode[]) => void
  /** Answers whether something was going on that the press has ended. */
  onPress: () => boolean
}

/**
 * `move` takes points in pixels of the host. `end` gets true when the gesture was cancelled and
 * must leave no change.
 */
interface Gesture {
  move: (point: Point) => void
  end: (isGivenUp: boolean) => void
}

/** Selects, drags and gathers by the pointer. `host` lies around the scene. The returned function ends it. */
export function attachPress(host: HTMLElement, options: Options): () => void {
  const { scene, frame, getSize, isResting, onSelect, onMove, onPress } = options
  const { getSelected } = frame
  // Guides are in canvas units and the band is in pixels of the host, so only the guides are
  // scaled when painted.
  let guides: Guide[] = []
  let band: Box | undefined
  const marks = new Shape({
    listening: false,
    sceneFunc(context) {
      const { x, y, scale } = scene.place
      const pen = context._context
      pen.strokeStyle = GUIDE
      pen.lineWidth = 2
      pen.beginPath()
      for (const [fromX, fromY, toX, toY] of guides) {
        // With x 20 and scale 0.5, a guide at 100 is drawn at 20 + 100 * 0.5 = 70.
        pen.moveTo(x + fromX * scale, y + fromY * scale)
        pen.lineTo(x + toX * scale, y + toY * scale)
      }
      pen.stroke()
      if (!band) return
      pen.fillStyle = `${VIOLET}50`
      pen.strokeStyle = VIOLET
      pen.lineWidth = 1
      pen.fillRect(band.x, band.y, band.width, band.height)
      pen.strokeRect(band.x, band.y, band.width, band.height)
    },
  })
  scene.tools.add(marks)

  function mark(lines: Guide[], area?: Box): void {
    // Nothing to show and nothing to wipe away, so no redraw. Most moves of a drag without guides
    // end here.
    if (!lines.length && !guides.length && !area && !band) return
    guides = lines
    band = area
    scene.tools.batchDraw()
  }

  function startBand(from: Point): Gesture {
    return {
      move(to) {
        // Works in whichever direction the hand goes: from (50, 80) to (20, 100) gives x 20, y 80,
        // width 30 and height 20.
        const [x, y] = [Math.min(from.x, to.x), Math.min(from.y, to.y)]
        mark([], { x, y, width: Math.abs(from.x - to.x), height: Math.abs(from.y - to.y) })
      },
      end(isGivenUp) {
        // Has to be read before mark clears the band. Without any move there is no band, and
        // nothing is selected.
        const found = band && !isGivenUp ? scene.findWithin(band).filter(id => !isResting(id)) : []
        mark([])
        if (found.length) onSelect(found)
      },
    }
  }

  function startDrag(from: Point, grabbedId: string, wasSelected: boolean): Gesture {
    // Read once at the press, after the grabbed element has been selected, so the drag keeps these
    // ids to its end.
    const ids = getSelected()
    // Put off until the hand has really moved, so a plain click neither hides the frame nor lifts
    // anything. Boxes and starting places are measured once here.
    const begin = () => {
      const boxes = scene.listBoxes()
      const { w, h } = getSize()
      const grabbed = boxes.find(({ id }) => id === grabbedId)
      const moved = new Set(ids)
      // What moves is left out, or it would snap to its own old place. The artboard joins the
      // others as a box of its own.
      const others = boxes.filter(({ id }) => !moved.has(id))
      const starts = ids.flatMap(id => {
        const node = scene.findNode(id)
        return node ? [{ node, x: node.x(), y: node.y() }] : []
      })
      frame.hide()
      scene.lift(ids)
      return { grabbed, starts, others: [...others, { x: 0, y: 0, width: w, height: h }] }
    }
    let drag: ReturnType<typeof begin> | undefined
    let rest: ReturnType<typeof setTimeout> | undefined
    let isFrameShown = false

    return {
      move(to) {
        // A move of (2, 2) is 2.83 pixels and is ignored. Once the drag has begun this no longer
        // applies, so things can be brought back to where they were.
        if (!drag && Math.hypot(to.x - from.x, to.y - from.y) < SLACK_PX) return
        drag ??= begin()
        const { grabbed, starts, others } = drag
        if (!grabbed) return
        if (isFrameShown) frame.hide()
        isFrameShown = false
        clearTimeout(rest)
        // Each move starts this wait anew, and the first move after it hides the frame again.
        rest = setTimeout(() => {
          frame.show()
          isFrameShown = true
        }, REST_MS)
        const { scale } = scene.place
        const moved = {
          ...grabbed,
          x: grabbed.x + (to.x - from.x) / scale,
          y: grabbed.y + (to.y - from.y) / scale,
        }
        // Only the grabbed box is snapped, and all nodes take over its shift. From 100, a hand 10
        // pixels to the right at scale 0.5 gives 120; if that snaps to 123, each node lies 23
        // beyond its start. Counting from the starts keeps shifts from adding up.
        const snapped = snap(moved, others)
        for (const { node, x, y } of starts)
          node.position({ x: x + snapped.x - grabbed.x, y: y + snapped.y - grabbed.y })
        mark(snapped.guides)
      },
      end(isGivenUp) {
        // Otherwise the frame could be shown by a drag that is already over.
        clearTimeout(rest)
        if (!drag) {
          // One of several, pressed and not moved, is meant alone.
          if (wasSelected && ids.length > 1 && !isGivenUp) onSelect([grabbedId])
          return
        }
        mark([])
        scene.drop()
        const moved = drag.starts.flatMap(({ node }) => {
          const element = scene.elementOf(node.id())
          if (!element) return []
          if (isGivenUp) scene.renew(element)
          // The drag moved nodes and not elements, so only x and y come from the node, rounded,
          // and the rest from the element.
          return { ...element, attrs: { ...element.attrs, ...roundAttrs({ x: node.x(), y: node.y() }) } }
        })
        frame.show()
        if (!isGivenUp) onMove(moved)
      },
    }
  }

  let gesture: Gesture | undefined

  function readPoint({ clientX, clientY }: PointerEvent): Point {
    const { left, top } = host.getBoundingClientRect()
    return { x: clientX - left, y: clientY - top }
  }

  function press(event: PointerEvent): void {
    const { content } = scene.stage
    // Only the main button of the first pointer counts, and only on the stage's own content; other
    // things within the host keep their presses.
    if (event.button !== 0 || !event.isPrimary || gesture || !content.contains(event.target as Node)) return
    const point = readPoint(event)
    // Comes before any lookup, so that an open text field is closed first.
    const hasEnded = onPress()
    // A press on the frame starts no gesture here.
    if (frame.isAt(point)) return
    const id = scene.findAt(point)
    const selected = getSelected()
    if (!id || isResting(id)) {
      // A press on empty ground that closed something does only that: the selection stays and no
      // band starts.
      if (hasEnded) return
      if (selected.length) onSelect([])
      gesture = startBand(point)
    } else if (event.shiftKey) {
      // Adds or removes one element: with a and b selected, pressing b leaves a. No drag follows.
      onSelect(selected.includes(id) ? selected.filter(other => other !== id) : [...selected, id])
      return
    } else {
      // Has to be read before selecting, since it tells the end of an unmoved press whether to
      // narrow the selection.
      const wasSelected = selected.includes(id)
      if (!wasSelected) onSelect([id])
      gesture = startDrag(point, id, wasSelected)
    }
    // From here on the library, which listens further in, has nothing to look up at each move.
    host.setPointerCapture(event.pointerId)
  }

  const follow = (event: PointerEvent) => gesture?.move(readPoint(event))
  const finish = (isGivenUp: boolean) => {
    const present = gesture
    // Cleared before the end runs, so a second finish finds nothing to do.
    gesture = undefined
    present?.end(isGivenUp)
  }
  const release = () => finish(false)
  const giveUp = () => finish(true)

  host.addEventListener('pointerdown', press)
  host.addEventListener('pointermove', follow)
  host.addEventListener('pointerup', release)
  host.addEventListener('pointercancel', giveUp)
  return () => {
    // Ends a gesture still under way as cancelled. This uses the scene, so it has to be called
    // before the scene is destroyed.
    giveUp()
    host.removeEventListener('pointerdown', press)
    host.removeEventListener('pointermove', follow)
    host.removeEventListener('pointerup', release)
    host.removeEventListener('pointercancel', giveUp)
  }
}
