import { Konva } from 'konva/lib/Core.js'
import { Layer } from 'konva/lib/Layer.js'
import type { KonvaEventObject } from 'konva/lib/Node.js'
import { Stage } from 'konva/lib/Stage.js'
import type { Rect } from 'konva/lib/shapes/Rect.js'
import type { Text } from 'konva/lib/shapes/Text.js'
import { Transformer } from 'konva/lib/shapes/Transformer.js'
import { attachPinch } from './attachPinch'
import { changeWords, createText } from './createText'
import type { Box } from './layout'
import type { TextStyle } from './textStyles'

/** A screen has more pixels than a finger can tell apart, and each costs time. */
const MAX_PIXEL_RATIO = 2
const STEP_PX = 8
const TURN = 15
const GROWTH = 1.1
/** A line may be as wide as this part of the picture. */
const MAX_WIDTH = 0.92
const MIN_SIDE_PX = 15
const MIN_FRAME_PX = 10
const MAX_SCALE = 5
const HANDLE_PX = 22
const INK = '#0C111D'
const REMOVE = 'top-right'
const GROW = 'bottom-right'

Konva.pixelRatio = Math.min(MAX_PIXEL_RATIO, window.devicePixelRatio || 1)

interface Options {
  /** Lies exactly over the picture's place. */
  host: HTMLDivElement
  picture: Box
  /** The words of the chosen text are to be written. */
  onEdit: (words: string) => void
  /** The words of each text, in the order they came. */
  onChange: (texts: string[]) => void
}

export type TextScene = ReturnType<typeof createTextScene>

/** Lines of text over a picture, which a finger moves, turns, enlarges and throws away. */
export function createTextScene({ host, picture: place, onEdit, onChange }: Options) {
  let picture = place
  const stage = new Stage({ container: host, width: host.clientWidth, height: host.clientHeight })
  // What leaves the picture is cut off, as it will be in the file. Only the frame around it stays in sight.
  const wordsLayer = new Layer({ clip: picture })
  const frameLayer = new Layer()
  const frame = createFrame()
  const styles = new Map<Text, TextStyle>()
  frameLayer.add(frame)
  stage.add(wordsLayer, frameLayer)

  /** How much smaller than wanted a line is drawn, so that it stays on the picture. */
  const fits = new Map<Text, number>()
  let offset = 0
  /** The touch that has chosen a text does not open it, too. */
  let hasJustChosen = false

  const chosen = () => frame.nodes()[0] as Text | undefined
  const readAll = () => [...styles.keys()].map(text => text.text())

  function choose(text?: Text) {
    chosen()?.draggable(false)
    text?.draggable(true)
    frame.nodes(text ? [text] : [])
  }

  function remove(text = chosen()) {
    if (!text) return
    choose()
    styles.delete(text)
    fits.delete(text)
    text.destroy()
    if (styles.size === 0) offset = 0
    onChange(readAll())
  }

  /** However much is written, all of it can be read. */
  function keepOnPicture(text: Text) {
    const wanted = text.scaleX() / (fits.get(text) ?? 1)
    const fit = Math.min(1, (picture.width * MAX_WIDTH) / (text.width() * wanted))
    fits.set(text, fit)
    text.scale({ x: wanted * fit, y: wanted * fit })
    const { x, width } = text.getClientRect({ skipShadow: true })
    const beyond = Math.min(0, picture.x + picture.width - x - width) || Math.max(0, picture.x - x)
    if (width < picture.width) text.x(text.x() + beyond)
  }

  const isText = (target: unknown): target is Text => styles.has(target as Text)

  stage.on('pointerdown', ({ target }: KonvaEventObject<PointerEvent>) => {
    hasJustChosen = isText(target) && target !== chosen()
    if (isText(target) && hasJustChosen) choose(target)
  })
  stage.on('pointerclick', ({ target }: KonvaEventObject<PointerEvent>) => {
    if (pinch.hasJustEnded()) return
    if (target.hasName(REMOVE)) remove()
    else if (target === (stage as unknown)) choose()
    else if (isText(target) && !hasJustChosen) onEdit(target.text())
  })

  const pinch = attachPinch(host, () => {
    const text = chosen()
    if (!text) return undefined
    const scale = text.scaleX()
    const least = Math.max(MIN_SIDE_PX / text.width(), MIN_SIDE_PX / text.height())
    text.stopDrag()
    text.draggable(false)
    return {
      move: factor => {
        const next = Math.max(least, Math.min(MAX_SCALE, scale * factor))
        text.scale({ x: next, y: next })
      },
      end: () => text.draggable(text === chosen()),
    }
  })

  return {
    add(words: string, style: TextStyle): void {
      const text = createText(words, style)
      text.position({ x: stage.width() / 2 + offset, y: stage.height() / 2 + offset })
      offset += STEP_PX
      styles.set(text, style)
      wordsLayer.add(text)
      keepOnPicture(text)
      choose(text)
      onChange(readAll())
    },

    /** Changes the words of the chosen text. */
    write(words: string): void {
      const text = chosen()
      const style = text && styles.get(text)
      if (!style) return
      changeWords(text, words, style)
      keepOnPicture(text)
      onChange(readAll())
    },

    /** By its place among all texts. */
    choose: (index: number): void => choose([...styles.keys()][index]),

    /** Moves the chosen text by as many steps. */
    move(right: number, down: number): void {
      chosen()?.move({ x: right * STEP_PX, y: down * STEP_PX })
    },

    /** Enlarges the chosen text, or makes it smaller. */
    grow(steps: number): void {
      const text = chosen()
      const scale = Math.min(MAX_SCALE, (text?.scaleX() ?? 1) * GROWTH ** steps)
      text?.scale({ x: scale, y: scale })
    },

    turn: (steps: number): void => void chosen()?.rotate(steps * TURN),

    remove: (): void => remove(),
    readAll,

    /** Takes away the lines in which nothing but these words stands. */
    drop(words: string): void {
      for (const text of [...styles.keys()]) if (text.text() === words) remove(text)
    },

    /** The picture lies elsewhere now, and the texts with it. */
    follow(next: Box): void {
      const scale = next.width / picture.width
      for (const text of styles.keys()) {
        const { x, y } = text.position()
        text.position({ x: next.x + (x - picture.x) * scale, y: next.y + (y - picture.y) * scale })
        text.scale({ x: text.scaleX() * scale, y: text.scaleY() * scale })
      }
      picture = next
      stage.size({ width: host.clientWidth, height: host.clientHeight })
      wordsLayer.clip(next)
    },

    /** The texts alone, for a picture of this width. */
    draw: (width: number): HTMLCanvasElement =>
      wordsLayer.toCanvas({ ...picture, pixelRatio: width / picture.width }),

    destroy(): void {
      pinch.detach()
      stage.destroy()
    },
  }
}

function createFrame(): Transformer {
  const frame = new Transformer({
    enabledAnchors: [REMOVE, GROW],
    anchorSize: HANDLE_PX,
    anchorCornerRadius: HANDLE_PX,
    anchorStroke: '#999',
    anchorStyleFunc: drawHandle,
    borderStroke: '#FFF',
    rotateAnchorOffset: 40,
    rotationSnaps: [0, 45, 90, 135, 180],
    ignoreStroke: true,
    keepRatio: true,
    centeredScaling: true,
    flipEnabled: false,
    boundBoxFunc: (before, after) =>
      Math.min(Math.abs(after.width), Math.abs(after.height)) < MIN_FRAME_PX ? before : after,
  })
  // It is only pressed.
  frame.findOne(`.${REMOVE}`)?.off('mousedown touchstart')
  return frame
}

const SIGNS: Record<string, [number, number][][]> = {
  [REMOVE]: [
    [
      [-3.5, -3.5],
      [3.5, 3.5],
    ],
    [
      [3.5, -3.5],
      [-3.5, 3.5],
    ],
  ],
  [GROW]: [
    [
      [-4, -4],
      [4, 4],
    ],
    [
      [-4, -1],
      [-4, -4],
      [-1, -4],
    ],
    [
      [4, 1],
      [4, 4],
      [1, 4],
    ],
  ],
}

function drawHandle(anchor: Rect) {
  const sign = Object.keys(SIGNS).find(name => anchor.hasName(name))
  if (!sign) return
  anchor.sceneFunc((context, shape) => {
    const middle = HANDLE_PX / 2
    context.beginPath()
    context.arc(middle, middle, middle, 0, Math.PI * 2)
    context.closePath()
    context.fillStrokeShape(shape)
    context.setAttr('strokeStyle', INK)
    context.setAttr('lineWidth', 1.4)
    context.setAttr('lineCap', 'round')
    // Turned with the text, a cross would become a plus.
    if (sign === REMOVE) {
      context.translate(middle, middle)
      context.rotate((-shape.getAbsoluteRotation() * Math.PI) / 180)
      context.translate(-middle, -middle)
    }
    for (const [[x, y], ...others] of SIGNS[sign]) {
      context.beginPath()
      context.moveTo(middle + x, middle + y)
      for (const [nextX, nextY] of others) context.lineTo(middle + nextX, middle + nextY)
      context.stroke()
    }
  })
}
