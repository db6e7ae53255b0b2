import { SceneCanvas } from 'konva/lib/Canvas.js'
import { Group } from 'konva/lib/Group.js'
import type { Shape } from 'konva/lib/Shape.js'
import { Stage } from 'konva/lib/Stage.js'
import { createElement } from '#/domain/canvases/draw/createElement'
import { OTHER_LETTERS } from '#/domain/canvases/draw/fitLetters'
import { type CanvasSize, ElementName } from '#/domain/canvases/model/Drawing'
import { fitCanvas } from '#/domain/canvases/model/place'
import type { Box } from '#/domain/canvases/model/snap'
import { LETTERS } from '#/domain/canvases/model/texts'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'
import { hasLetters, type Letters, loadLetters } from '../letters/canvasFonts'
import { type Drawn, PartLayer } from './PartLayer'
import { forgetFailures, getPicture } from './pictures'
import { ToolLayer } from './ToolLayer'

export type Point = { x: number; y: number }

/** What lies on a canvas: from the bottom up, and the address of the picture that an element has. */
export interface Content {
  elements: readonly CanvasNode[]
  addressOf: (elementId: string) => string | undefined
}

/** With so many elements between those that move, these keep their order only once they are at rest. */
const MAX_BETWEEN = 30
const PATIENCE_MS = 1000
const WARM_FRAMES = 3
/** Stands where a picture is on its way, or has failed to come. */
const PICTURE_GROUND = '#E4E1F0'

export type Scene = ReturnType<typeof createScene>

/** The elements of a canvas, drawn where they lie. It knows of no gesture and of no selection. */
export function createScene(host: HTMLDivElement, styles: { paper: string; veil: string }) {
  forgetFailures()
  const stage = new Stage({ container: host, width: host.clientWidth || 1, height: host.clientHeight || 1 })
  const content = new PartLayer()
  // Whatever is about to move has a layer of its own, so that nothing else is drawn anew for it.
  const [moving, above] = [new PartLayer({ visible: false }), new PartLayer({ visible: false })]
  /** What belongs to the tools, not to the drawing. */
  const tools = new ToolLayer()
  stage.add(content, moving, above, tools)
  // Below and above all elements, and no canvas has to be drawn for them.
  const [paper, veil] = [document.createElement('div'), document.createElement('div')]
  Object.assign(paper, { className: styles.paper })
  Object.assign(veil, { className: styles.veil })
  stage.content.prepend(paper)
  stage.content.insertBefore(veil, tools.getNativeCanvasElement())

  const nodes = new Map<CanvasNode, Drawn>()
  let shown: Content = { elements: [], addressOf: () => undefined }
  /** Came while something was moved. */
  let waiting: Content | undefined
  const stale = new Set<CanvasNode>()
  let apart: readonly string[] = []
  let prepared = apart
  let isHeld = false
  let boxes: (Box & { id: string })[] | undefined
  let onRenew = () => {}
  let place = { x: 0, y: 0, scale: 1 }
  let isGone = false

  function create(element: CanvasNode): Drawn {
    const node = draw(element)
    const missing = readLetters(element).filter(letters => !hasLetters(letters))
    if (missing.length) {
      // Nobody shall see the words jump from one face to another.
      node.visible(false)
      void Promise.all(missing.map(loadLetters)).then(() => renew(element))
    }
    return node
  }

  function draw(element: CanvasNode): Drawn {
    const id = String(element.attrs.id)
    const address = shown.addressOf(id)
    const picture = address ? getPicture(address) : undefined
    if (picture && !picture.image && !picture.isFailed) void picture.settled.then(() => renew(element))
    const pictures = new Map(picture?.image && [[id, picture.image]])
    const node = createElement(element, { pictures, findLetters })
    if (element.attrs.name === ElementName.Image && !picture?.image) (node as Shape).fill(PICTURE_GROUND)
    return node
  }

  /** Once its letters or its picture have come, or a gesture was given up. */
  function renew(element: CanvasNode): void {
    const node = nodes.get(element)
    if (isGone || !node) return
    if (isHeld) {
      stale.add(element)
      return
    }
    const fresh = draw(element)
    content.add(fresh)
    fresh.zIndex(node.index)
    node.destroy()
    nodes.set(element, fresh)
    divide()
    forgetPlaces()
    onRenew()
  }

  function show(next: Content): void {
    if (isHeld) {
      waiting = next
      return
    }
    const before = shown
    shown = next
    const present = new Set(next.elements)
    for (const [element, node] of nodes) {
      const id = String(element.attrs.id)
      // The same element may have another picture, as after an undo.
      if (present.has(element) && next.addressOf(id) === before.addressOf(id)) continue
      node.destroy()
      nodes.delete(element)
    }
    const news = next.elements.filter(element => !nodes.has(element))
    for (const element of news) nodes.set(element, create(element))
    if (news.length) content.add(...news.map(element => nodes.get(element) as Drawn))
    for (const [index, element] of next.elements.entries()) {
      const node = nodes.get(element)
      if (node && node.index !== index) node.zIndex(index)
    }
    divide()
    forgetPlaces()
    onRenew()
  }

  function forgetPlaces(): void {
    boxes = undefined
    content.forgetPlaces()
  }

  const findNode = (id: string) => content.children.find(node => node.id() === id)

  function listBoxes(): (Box & { id: string })[] {
    boxes ??= content.children
      .filter(node => node.isVisible())
      .map(node => ({ id: node.id(), ...boxOf(node) }))
    return boxes
  }

  /** A browser finds room for a canvas that changes in its first frames. Then a hand would wait for it. */
  async function warm(): Promise<void> {
    for (let frame = 0; frame < WARM_FRAMES && !isGone; frame++) {
      moving.batchDraw()
      tools.batchDraw()
      await new Promise(requestAnimationFrame)
    }
  }

  /** Each layer draws its share: what lies below, what may move, and what lies above. */
  function divide(): void {
    const [below, parts, over] = share(content.children, apart, isHeld)
    content.take(below)
    moving.take(parts)
    above.take(over)
    content.substitute = parts.length ? moving : undefined
    moving.visible(parts.length > 0)
    above.visible(over.length > 0)
  }

  return {
    stage,
    tools,
    show,
    renew,
    findNode,
    get place() {
      return place
    },

    /** Told whenever elements are drawn by others than before. */
    whenRenewed(listener: () => void): void {
      onRenew = listener
    },

    /** Fits the canvas into its place, which may have another size now. */
    fit(size: CanvasSize): void {
      const view = { width: host.clientWidth || 1, height: host.clientHeight || 1 }
      place = fitCanvas(size, view)
      const { x, y, scale } = place
      if (stage.width() !== view.width || stage.height() !== view.height) stage.size(view)
      content.setAttrs({ x, y, scaleX: scale, scaleY: scale })
      // Before anybody sees that their canvases were emptied.
      for (const layer of [content, moving, above]) layer.draw()
      content.forgetPlaces()
      const [left, top] = [`${x}px`, `${y}px`]
      const [width, height] = [`${size.w * scale}px`, `${size.h * scale}px`]
      for (const { style } of [paper, veil]) Object.assign(style, { left, top, width, height })
      onRenew()
    },

    paint(fill: string): void {
      paper.style.backgroundColor = fill
    },

    elementOf: (id: string) => shown.elements.find(({ attrs }) => attrs.id === id),
    findAt: (point: Point) => content.findElement(point)?.id(),

    /** All elements, as if they were not turned, in the units of the drawing. */
    listBoxes,

    /** The elements that a part of the view touches. */
    findWithin: (area: Box): string[] =>
      content.children
        .filter(node => node.id() && node.isVisible() && overlaps(area, node.getClientRect()))
        .map(node => node.id()),

    /** Changes an element for as long as a gesture goes on. */
    dress(element: CanvasNode): void {
      const node = findNode(String(element.attrs.id))
      if (!node) return
      const like = draw(element)
      dressNode(node, like)
      like.destroy()
    },

    /** Gives these a layer of their own as soon as there is time for it. Then nobody waits when they are moved. */
    prepare(ids: readonly string[]): void {
      prepared = ids
      whenIdle(() => {
        if (isGone || isHeld || ids !== prepared) return
        apart = ids
        divide()
        listBoxes()
        if (ids.length) void warm()
      }, PATIENCE_MS)
    },

    /** From now on only these are drawn anew, at their place between the others. */
    lift(ids: readonly string[]): void {
      apart = ids
      isHeld = true
      divide()
    },

    drop(): void {
      if (!isHeld) return
      isHeld = false
      boxes = undefined
      divide()
      if (waiting) show(waiting)
      waiting = undefined
      for (const element of stale) renew(element)
      stale.clear()
    },

    /** The canvas as it is seen, with as many pixels for each of its own. */
    print({ w: width, h: height }: CanvasSize, fill: string, pixelRatio = 1): HTMLCanvasElement {
      const canvas = new SceneCanvas({ width, height, pixelRatio })
      content.drawScene(canvas, content)
      const context = canvas.getContext()._context
      context.globalCompositeOperation = 'destination-over'
      context.fillStyle = fill
      context.fillRect(0, 0, width, height)
      return canvas._canvas
    },

    destroy(): void {
      isGone = true
      stage.destroy()
    },
  }
}

export const boxOf = (node: Drawn): Box => ({
  x: node.x(),
  y: node.y(),
  width: node.width() * node.scaleX(),
  height: node.height() * node.scaleY(),
})

/** The elements by the layer that draws them, from the bottom up. */
function share(elements: Drawn[], apart: readonly string[], isHeld: boolean): [Drawn[], Drawn[], Drawn[]] {
  const ids = new Set(apart)
  const chosen = elements.filter(node => ids.has(node.id()))
  const [low, high] = [elements.indexOf(chosen[0]), elements.indexOf(chosen[chosen.length - 1])]
  if (low < 0) return [[...elements], [], []]
  const below = elements.slice(0, low)
  const between = elements.slice(low, high + 1)
  const above = elements.slice(high + 1)
  if (between.length <= MAX_BETWEEN) return [below, between, above]
  const others = between.filter(node => !ids.has(node.id()))
  if (!isHeld && mayCover(others, chosen)) return [[...elements], [], []]
  return [[...below, ...others], chosen, above]
}

/** Whether it can be seen which of them lie above the others. The tail of a bubble reaches out of its box. */
function mayCover(some: Drawn[], others: Drawn[]): boolean {
  if ([...some, ...others].some(node => node.name().endsWith('Msg'))) return true
  const boxes = others.map(node => node.getClientRect())
  return some.some(node => {
    const box = node.getClientRect()
    return boxes.some(other => overlaps(box, other))
  })
}

const overlaps = (a: Box, b: Box) =>
  a.x < b.x + b.width && a.x + a.width > b.x && a.y < b.y + b.height && a.y + a.height > b.y

export const findLetters = (fontFamily: string) => `${fontFamily}, ${OTHER_LETTERS}`

function dressNode(node: Drawn, like: Drawn): void {
  node.setAttrs({ ...like.attrs })
  if (node instanceof Group && like instanceof Group)
    for (const [index, child] of node.children.entries())
      dressNode(child as Drawn, like.children[index] as Drawn)
}

function readLetters({ className, attrs, children = [] }: CanvasNode): Letters[] {
  if (className !== 'Text') return children.flatMap(readLetters)
  const { text = '', fontFamily = LETTERS.fontFamily, fontStyle = LETTERS.fontStyle } = attrs
  return [{ text: String(text), fontFamily: String(fontFamily), fontStyle: String(fontStyle) }]
}
