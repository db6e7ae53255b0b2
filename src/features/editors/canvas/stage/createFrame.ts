/*
 * Puts a frame with handles around selected elements and turns a pull on a handle into changed
 * elements. Selecting keeps the ids and attaches the nodes the scene holds for them. A pull lifts
 * these elements, works out each one anew from its stored form on every transform event, and hands
 * over the results together at the end. The ids last while nodes are replaced, so the frame
 * attaches itself again after a renewal, unless it is hidden or a handle is being pulled.
 */
import { Shape } from 'konva/lib/Shape.js'
import type { Rect } from 'konva/lib/shapes/Rect.js'
import { Transformer } from 'konva/lib/shapes/Transformer.js'
import { ElementName } from '#/domain/canvases/model/Drawing'
import { resizeElement, smallestSide } from '#/domain/canvases/model/resizeElement'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import type { Scene } from './createScene'
import type { Drawn } from './PartLayer'
import { roundAttrs } from './roundAttrs'

const VIOLET = '#7A5AF8'
const SIDE_HANDLE = { length: 22, depth: 6 }
const ROTATER = 'rotater'
const RIGHT_ANGLES = [0, 45, 90, 135, 180, 225, 270, 315]

type Side = { x: number; y: number; width: number; height: number; rotation: number }

export type Frame = ReturnType<typeof createFrame>

/** The frame around what is selected, with handles that resize and turn it. */
export function createFrame(scene: Scene, onChange: (changed: CanvasNode[]) => void) {
  let ids: readonly string[] = []
  const frame = new Transformer({
    ignoreStroke: true,
    keepRatio: false,
    flipEnabled: false,
    borderStroke: VIOLET,
    borderStrokeWidth: 2,
    anchorSize: 10,
    anchorStroke: VIOLET,
    anchorStrokeWidth: 1.5,
    rotateAnchorOffset: 20,
    rotateAnchorCursor: 'grab',
    rotationSnaps: RIGHT_ANGLES,
    anchorStyleFunc: styleHandle,
    boundBoxFunc: keepRoom,
  })
  const outlines = new Shape({
    listening: false,
    stroke: VIOLET,
    strokeWidth: 1,
    // Draws nothing for a single element, as the frame itself already runs around it. The corners
    // go through the absolute transform, so the outline follows a turned element.
    sceneFunc(context, shape) {
      const drawn = frame.nodes() as Drawn[]
      if (drawn.length < 2) return
      context.beginPath()
      for (const node of drawn) {
        const [width, height] = [node.width(), node.height()]
        const transform = node.getAbsoluteTransform()
        const corners = [
          [0, 0],
          [width, 0],
          [width, height],
          [0, height],
        ].map(([x, y]) => transform.point({ x, y }))
        for (const [index, { x, y }] of corners.entries())
          if (index) context.lineTo(x, y)
          else context.moveTo(x, y)
        context.closePath()
      }
      context.strokeShape(shape)
    },
  })
  // The frame comes last, so that its handles lie above the outlines.
  scene.tools.add(outlines, frame)

  /** What the elements have become under the handle that is pulled. */
  const changed = new Map<string, CanvasNode>()

  frame.on('transformstart', () => scene.lift(ids))
  // Starts from the scene's element and not from the previous result, so rounding doesn't add up
  // during a pull.
  frame.on('transform', ({ target }) => {
    const node = target as Drawn
    const element = scene.elementOf(node.id())
    if (!element) return
    const { x, y, rotation, skewX, skewY } = node.getAttrs()
    const turned = {
      ...element,
      attrs: { ...element.attrs, ...roundAttrs({ x, y, rotation, skewX, skewY }) },
    }
    const handle = frame.getActiveAnchor() ?? ROTATER
    // The transformer changes the scale and leaves the width alone: 200 wide at a scale of 1.5 is
    // pulled to 300.
    const pulled = { width: node.width() * node.scaleX(), height: node.height() * node.scaleY() }
    // What another node gives is a group.
    const picture = node instanceof Shape ? (node.fillPatternImage() as HTMLImageElement) : undefined
    const next = handle === ROTATER ? turned : resizeElement(turned, handle, roundAttrs(pulled), picture)
    changed.set(node.id(), next)
    if (handle !== ROTATER) scene.dress(next)
  })
  frame.on('transformend', () => {
    // Has to come before the change is reported: while the scene is held, new content would only
    // wait.
    scene.drop()
    if (changed.size) onChange([...changed.values()])
    changed.clear()
  })

  // Stops a pull where an element would get smaller than it may be. If one 200 wide needs 50, its
  // share is 0.25, so a frame that was 400 wide keeps at least 100. Pulled to 80 by a left handle,
  // it gets 20 back and its x moves 20 to the left along the turned edge, so the right edge stays
  // where it is.
  function keepRoom(before: Side, after: Side): Side {
    const handle = frame.getActiveAnchor() ?? ROTATER
    if (handle === ROTATER) return after
    const least = { width: 1, height: 1 }
    for (const node of frame.nodes() as Drawn[]) {
      const element = scene.elementOf(node.id())
      const smallest = element ? smallestSide(element, handle) : 0
      for (const side of ['width', 'height'] as const) {
        // At most 1, so an element already below its smallest size doesn't make the frame grow.
        const share = Math.min(1, smallest / (node[side]() || 1))
        least[side] = Math.max(least[side], share * before[side])
      }
    }
    const [tooNarrow, tooLow] = [
      Math.max(0, least.width - after.width),
      Math.max(0, least.height - after.height),
    ]
    const back = handle.includes('left') ? -tooNarrow : 0
    const up = handle.includes('top') ? -tooLow : 0
    const [cos, sin] = [Math.cos(after.rotation), Math.sin(after.rotation)]
    return {
      ...after,
      x: after.x + back * cos - up * sin,
      y: after.y + back * sin + up * cos,
      width: after.width + tooNarrow,
      height: after.height + tooLow,
    }
  }

  function attach(): void {
    // Ids without a node are passed over.
    const drawn = ids.flatMap(id => scene.findNode(id) ?? [])
    const texts = drawn.filter(({ attrs }) => attrs.name === ElementName.Text)
    // Several texts, or texts among others, can't be made higher.
    const hasFlatSides = texts.length > 0 && drawn.length > 1
    const corners = ['top-left', 'top-right', 'bottom-left', 'bottom-right']
    frame.enabledAnchors([
      ...corners,
      'middle-left',
      'middle-right',
      ...(hasFlatSides ? [] : ['top-center', 'bottom-center']),
    ])
    frame.nodes(drawn)
    scene.tools.batchDraw()
  }
  scene.whenRenewed(() => {
    if (!frame.isTransforming() && frame.visible()) attach()
  })

  return {
    getSelected: () => ids,
    select(next: readonly string[]): void {
      // Compares the arrays themselves, so a new array with the same ids is prepared again.
      if (next !== ids) scene.prepare(next)
      ids = next
      attach()
    },
    /** While something else shows what happens. What isn't followed costs nothing. */
    hide(): void {
      frame.visible(false)
      // The ids stay, so that showing the frame can attach it again.
      frame.nodes([])
    },
    show(): void {
      frame.visible(true)
      attach()
    },
    /** Whether a press there is one on a handle. */
    isAt: (point: { x: number; y: number }): boolean => scene.tools.getIntersection(point) !== null,
  }
}

/** Corners are round, sides have a bar along them. */
function styleHandle(anchor: Rect): void {
  const { length, depth } = SIDE_HANDLE
  const isUpright = anchor.hasName('middle-left') || anchor.hasName('middle-right')
  const isFlat = anchor.hasName('top-center') || anchor.hasName('bottom-center')
  if (isUpright || isFlat) {
    const [width, height] = isUpright ? [depth, length] : [length, depth]
    // Half the size as offset centres the bar on its anchor point.
    anchor.setAttrs({ width, height, offsetX: width / 2, offsetY: height / 2 })
  }
  anchor.setAttrs({
    cornerRadius: Math.min(anchor.width(), anchor.height()) / 2,
    shadowColor: '#000',
    shadowBlur: 3,
    shadowOpacity: 0.25,
  })
}
