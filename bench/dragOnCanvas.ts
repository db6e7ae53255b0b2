/*
 * Sets up the page for dragging ten of a thousand shapes, in the client's canvas editor or, with
 * `?bare`, in plain Konva. Both openers take the same `elements` and return the same pair: `save`
 * draws the content to a canvas and `placeOf` tells where the grabbed shape is. `open` picks one,
 * times it, and leaves `watch` and `finish` on `window` for the runner. `finish` also times the
 * export to PNG.
 */
import { Layer } from 'konva/lib/Layer.js'
import type { Shape } from 'konva/lib/Shape.js'
import { Stage } from 'konva/lib/Stage.js'
import { Transformer } from 'konva/lib/shapes/Transformer.js'
import { createElement } from '#/domain/canvases/draw/createElement'
import { fitCanvas } from '#/domain/canvases/model/place'
import { attachPress } from '#/features/editors/canvas/stage/attachPress'
import { createFrame } from '#/features/editors/canvas/stage/createFrame'
import { createScene } from '#/features/editors/canvas/stage/createScene'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { nextFrame, watchFrames } from './watchFrames'

const SIZE = { w: 1360, h: 860 }
const COUNT = 1000
/**
 * 40 columns make 25 rows. The last shape begins at 1307, 812 and ends at 1335, 840, so all fit
 * into `SIZE`.
 */
const COLUMNS = 40
const STEP = 33
const SIDE = 28
/** Ten in the middle, in two rows. */
const CHOSEN = [10, 11].flatMap(row => [16, 17, 18, 19, 20].map(column => row * COLUMNS + column))
/**
 * Index 417, in row 10 and column 17: its place is 581, 350. Since it is one of the chosen,
 * dragging it takes the other nine along.
 */
const GRABBED = CHOSEN[1]

const LOOKS = [
  { className: 'Rect', attrs: { cornerRadius: 4 } },
  { className: 'VEllipse', attrs: {} },
  { className: 'VStar', attrs: { count: 5 } },
  { className: 'Text', attrs: { fontSize: 12, fontFamily: 'sans-serif' } },
]

/**
 * Everything follows from the index, so both pages and all rounds get the same content.
 */
const elements = Array.from({ length: COUNT }, (_, index): CanvasNode => {
  const { className, attrs } = LOOKS[index % LOOKS.length]
  const place = { x: 20 + (index % COLUMNS) * STEP, y: 20 + Math.floor(index / COLUMNS) * STEP }
  const look = { fill: `hsl(${(index * 37) % 360} 70% 70%)`, stroke: '#223', strokeWidth: 1 }
  return {
    className,
    attrs: {
      id: `s${index}`,
      name: className,
      text: `T${index}`,
      width: SIDE,
      height: SIDE,
      ...place,
      ...look,
      ...attrs,
    },
  }
})
const chosenIds = CHOSEN.map(index => `s${index}`)

/** The client's editor. */
function openEditor(host: HTMLDivElement) {
  const scene = createScene(host, { paper: '', veil: '' })
  let present = elements
  const show = () => scene.show({ elements: present, addressOf: () => undefined })
  // Swaps in the changed elements by id. The order stays, and untouched elements remain the same
  // objects in a new array.
  const change = (changed: CanvasNode[]) => {
    const byId = new Map(changed.map(element => [element.attrs.id, element]))
    present = present.map(element => byId.get(element.attrs.id) ?? element)
    show()
  }
  const frame = createFrame(scene, change)
  attachPress(host, {
    scene,
    frame,
    getSize: () => SIZE,
    isResting: () => false,
    onSelect: ids => frame.select(ids),
    onMove: change,
    onPress: () => false,
  })
  scene.fit(SIZE)
  show()
  // Selecting comes last, when the shapes with these ids have been shown.
  frame.select(chosenIds)
  return {
    save: () => scene.print(SIZE, '#fff', 2),
    placeOf: () => scene.findNode(`s${GRABBED}`)?.position(),
  }
}

/** The same content with nothing but the library, used as well as it can be: what moves has a layer of its own. */
function openBare(host: HTMLDivElement) {
  const stage = new Stage({ container: host, width: host.clientWidth, height: host.clientHeight })
  const place = fitCanvas(SIZE, { width: host.clientWidth, height: host.clientHeight })
  const layout = { x: place.x, y: place.y, scaleX: place.scale, scaleY: place.scale }
  // `content` and `moving` share one layout, so a shape that changes layers stays where it is on
  // the screen.
  const [content, moving, tools] = [new Layer(layout), new Layer(layout), new Layer()]
  const nodes = elements.map(element => createElement(element, { pictures: new Map() }))
  for (const node of nodes) node.draggable(true)
  content.add(...nodes)
  const chosen = nodes.filter(node => chosenIds.includes(node.id())) as Shape[]
  const frame = new Transformer({ nodes: chosen })
  tools.add(frame)
  stage.add(content, moving, tools)
  stage.on('dragstart', () => {
    // Moves all ten at the first `dragstart`; later ones find the first shape gone from `content`
    // and do nothing.
    if (chosen[0].getLayer() === content) for (const node of chosen) node.moveTo(moving)
  })
  return {
    // The layer is drawn at `place.scale`. Dividing by it gives 2 pixels for each unit of the
    // canvas, however large the window: at a scale of 0.5 the ratio is 4.
    save: () => content.toCanvas({ pixelRatio: 2 / place.scale }),
    placeOf: () => nodes[GRABBED].position(),
  }
}

/** Where the hand takes hold: in the middle of a shape, in pixels of the screen. */
const grip = () => {
  // 1400 by 900 is the screen that the runner sets, and must change along with it.
  const { x, y, scale } = fitCanvas(SIZE, { width: 1400, height: 900 })
  const { attrs } = elements[GRABBED]
  return { x: x + (Number(attrs.x) + SIDE / 2) * scale, y: y + (Number(attrs.y) + SIDE / 2) * scale }
}

async function open() {
  const host = document.querySelector<HTMLDivElement>('#host')
  if (!host) throw new Error('There is no place for the editor')
  const start = performance.now()
  const editor = location.search === '?bare' ? openBare(host) : openEditor(host)
  await nextFrame()
  await nextFrame()
  const opened = performance.now() - start
  const watch = watchFrames()
  const before = editor.placeOf()
  Object.assign(window, {
    watch: () => void watch.start(),
    async finish() {
      watch.stop()
      const after = editor.placeOf()
      // A shape that is missing or has moved less than one unit means that the drag failed, and
      // its frames say nothing.
      if (!before || !after || Math.hypot(after.x - before.x, after.y - before.y) < 1)
        throw new Error('Nothing has moved')
      const saving = performance.now()
      const canvas = editor.save()
      // `toBlob` answers through a callback; waiting for it counts the PNG encoding as part of the
      // export.
      await new Promise(resolve => canvas.toBlob(resolve, 'image/png'))
      return { frames: watch.frames, opened, export: performance.now() - saving }
    },
  })
  return grip()
}

declare global {
  interface Window {
    openBench?: typeof open
    watch: () => void
    finish: () => Promise<{ frames: number[]; opened: number; export: number }>
  }
}
window.openBench = open
