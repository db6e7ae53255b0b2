/*
 * Measures in the page how smoothly words can be dragged over a large photo, how much canvas
 * memory that takes and how long the export lasts. The query chooses between the client's text
 * scene and a bare stage of the canvas library; both answer with a save function, so that the rest
 * of the run is the same for them. A run draws the photo, opens one of the two, drags, counts the
 * canvases and then exports. The canvas count relies on a replaced document.createElement, which
 * has to be in place before either of them is opened.
 */
import { Konva } from 'konva/lib/Core.js'
import { Layer } from 'konva/lib/Layer.js'
import { Stage } from 'konva/lib/Stage.js'
import { Image as Picture } from 'konva/lib/shapes/Image.js'
import { Text } from 'konva/lib/shapes/Text.js'
import { Transformer } from 'konva/lib/shapes/Transformer.js'
import { createTextScene } from '#/features/studio/photo/createTextScene'
import { renderOver } from '#/features/studio/photo/renderPicture'
import type { TextStyle } from '#/features/studio/photo/textStyles'

/** Twenty megapixels. */
const PHOTO = { width: 5472, height: 3648 }
/**
 * The same 3:2 shape as the photo (5472 / 3648 = 390 / 260), so nothing is stretched on screen or
 * in the export.
 */
const PLACE = { x: 0, y: 0, width: 390, height: 260 }
const WORDS = ['On my way', 'قادم إليك', 'มาแล้ว 🎉']
const STYLE: TextStyle = {
  fontFamily: 'sans-serif',
  fontStyle: 'bold',
  fontSize: 40,
  letterSpacing: 1,
  fill: '#fff',
  stroke: '#0C111D',
  strokeWidth: 6,
  fillAfterStrokeEnabled: true,
}
const MOVES = 240

/**
 * The set keeps its canvases from being collected, so one taken out of the page still counts with
 * its current width and height. Canvases made while the imports above ran are not in it, nor is an
 * OffscreenCanvas.
 */
const canvases = new Set<HTMLCanvasElement>()
const create = document.createElement.bind(document)
document.createElement = ((name: string) => {
  const element = create(name)
  if (element instanceof HTMLCanvasElement) canvases.add(element)
  return element
}) as typeof document.createElement
/**
 * Four bytes for each pixel: a canvas of 780 by 520 counts as 1,622,400 bytes, about 1.5 MB.
 */
const canvasMegabytes = () =>
  [...canvases].reduce((sum, { width, height }) => sum + width * height * 4, 0) / 2 ** 20

async function drawPhoto(): Promise<string> {
  const canvas = new OffscreenCanvas(PHOTO.width, PHOTO.height)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('There is no canvas')
  // Colours and places follow from the index alone, so each run gets the same picture. Index 8,
  // for example, has hue 376 % 360 = 16 and x 5864 % 5472 = 392.
  for (let index = 0; index < 600; index++) {
    context.fillStyle = `hsl(${(index * 47) % 360} 60% 55%)`
    context.fillRect((index * 733) % PHOTO.width, (index * 397) % PHOTO.height, 700, 500)
  }
  return URL.createObjectURL(await canvas.convertToBlob({ type: 'image/jpeg' }))
}

/** The editor of the client. */
function openEditor(host: HTMLDivElement, photo: HTMLImageElement) {
  host.before(photo)
  const scene = createTextScene({ host, picture: PLACE, onEdit: () => {}, onChange: () => {} })
  for (const words of WORDS) scene.add(words, STYLE)
  return { save: () => renderOver(photo.src, scene.draw) }
}

/** The same picture and words with nothing but the library. */
function openBare(host: HTMLDivElement, photo: HTMLImageElement) {
  // Has to come before the stage, as canvases take their pixel ratio when they are made.
  Konva.pixelRatio = Math.min(2, devicePixelRatio)
  const stage = new Stage({ container: host, width: PLACE.width, height: PLACE.height })
  const [below, above] = [new Layer({ listening: false }), new Layer()]
  below.add(new Picture({ image: photo, ...PLACE }))
  const texts = WORDS.map((text, index) => {
    // Each text lies 8 px further right and down, the last one 16 px off the middle, which is
    // where drag() presses.
    const place = { x: PLACE.width / 2 + index * 8, y: PLACE.height / 2 + index * 8 }
    const node = new Text({ ...STYLE, ...place, text })
    // Moves the origin to the middle of the text, so that x and y name its centre.
    return node.offset({ x: node.width() / 2, y: node.height() / 2 })
  })
  const frame = new Transformer({ nodes: texts.slice(-1) })
  texts.at(-1)?.draggable(true)
  above.add(...texts, frame)
  stage.add(below, above)
  return {
    save: async () => {
      // Otherwise the handles around the chosen words would be in the file.
      frame.hide()
      // 5472 / 390 is about 14, which brings the stage back to the size of the photo.
      return stage.toBlob({ pixelRatio: PHOTO.width / PLACE.width, mimeType: 'image/png' })
    },
  }
}

const nextFrame = () => new Promise<number>(requestAnimationFrame)

/** Carries the chosen words around, one step in each frame. */
async function drag(host: HTMLDivElement) {
  const { x, y, width, height } = host.getBoundingClientRect()
  const middle = { x: x + width / 2 + 16, y: y + height / 2 + 16 }
  const tell = (type: string, at: { x: number; y: number }, target: EventTarget) =>
    target.dispatchEvent(
      new MouseEvent(type, { bubbles: true, cancelable: true, clientX: at.x, clientY: at.y, buttons: 1 }),
    )
  const content = host.querySelector('.konvajs-content') ?? host
  tell('mousedown', middle, content)
  const frames: number[] = []
  let last = await nextFrame()
  for (let move = 0; move < MOVES; move++) {
    // 240 moves of 1/20 radian make 12 radians, nearly two rounds of an ellipse that reaches 90 px
    // sideways and 60 px up and down.
    const turn = move / 20
    tell('mousemove', { x: middle.x + Math.sin(turn) * 90, y: middle.y + Math.cos(turn) * 60 }, window)
    const now = await nextFrame()
    frames.push(now - last)
    last = now
  }
  tell('mouseup', middle, window)
  // The first ten frames, where the drag gets going, are left out; 230 remain. Sorting puts the
  // longest one last.
  const sorted = frames.slice(10).sort((a, b) => a - b)
  const mean = sorted.reduce((sum, frame) => sum + frame, 0) / sorted.length
  return { mean, longest: sorted.at(-1) ?? 0, late: sorted.filter(frame => frame > 50).length }
}

async function measure() {
  const host = document.querySelector<HTMLDivElement>('#host')
  if (!host) throw new Error('There is no place for the editor')
  const photo = new Image()
  photo.src = await drawPhoto()
  await photo.decode()
  const open = location.search === '?bare' ? openBare : openEditor
  const { save } = open(host, photo)
  const frames = await drag(host)
  // Read before the export, whose own canvases would otherwise count as well.
  const canvas = canvasMegabytes()
  const start = performance.now()
  const file = await save()
  return { ...frames, canvas, export: performance.now() - start, size: (file as Blob).size / 2 ** 20 }
}

declare global {
  interface Window {
    measure?: typeof measure
  }
}
window.measure = measure
