import { drawArea, drawGuides, drawSelection, drawText } from './drawWordArt'
import { fitCanvas } from './fitCanvas'
import { openTextEditor } from './openTextEditor'
import { changeWordArt, fitWordArt, type WordArtData } from './wordArtData'
import { loadWordArtFont } from './wordArtFonts'
import {
  type Area,
  dragWordArt,
  FRAME,
  hitWordArt,
  type Point,
  rotateWordArt,
  scaleWordArt,
  WordArtHandle,
} from './wordArtGeometry'

/** How far from a handle's middle it can be caught, by mouse and by finger. */
const MOUSE_REACH = 11
const FINGER_REACH = 20
/** A press that moves no further is a tap. */
const TAP_REACH = 4
const NO_GUIDES = { vertical: false, horizontal: false }
const RESIZE_CURSORS = ['ew-resize', 'nwse-resize', 'ns-resize', 'nesw-resize']

type Options = {
  data: WordArtData
  /** The part of the frame that becomes the picture. */
  area: Area
  background?: string
  /** What a toolbar covers of the frame. */
  top?: number
  /** The user has changed the text, its font excepted, and let go. */
  onChange?: (data: WordArtData) => void
  /** The text or one of its handles is held down. */
  onPress?: (isPressed: boolean) => void
}

type Gesture = { target: WordArtHandle | 'text'; from: Point; pressed: WordArtData }

/** One text that is dragged, turned, resized and retyped on a canvas. */
export class WordArtCanvas {
  data: WordArtData
  #area: Area
  #context: CanvasRenderingContext2D | null
  #gesture?: Gesture
  #guides = NO_GUIDES
  #isTap = false
  #isEditing = false
  #frameRequest = 0
  #closeEditor?: () => void
  #listeners = new AbortController()

  /** The canvas fills its parent, which is positioned: the text box opens over it. */
  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly options: Options,
  ) {
    this.data = options.data
    this.#area = options.area
    this.#context = fitCanvas(canvas, window.devicePixelRatio)
    canvas.style.touchAction = 'none'
    const { signal } = this.#listeners
    canvas.addEventListener('pointerdown', this.#press, { signal })
    canvas.addEventListener('pointermove', this.#move, { signal })
    canvas.addEventListener('pointerup', this.#release, { signal })
    canvas.addEventListener('pointercancel', this.#release, { signal })
    // Not at the press: the browser would take the focus from the new text box again.
    canvas.addEventListener('click', this.#click, { signal })
    this.change({})
  }

  /** Changes the text from outside, and draws it again when its font is there. */
  change(patch: Partial<WordArtData>) {
    this.#update(changeWordArt(this.data, patch))
    loadWordArtFont(this.data.fontFamily).then(() => {
      if (!this.#listeners.signal.aborted) this.#update(changeWordArt(this.data, {}))
    })
  }

  setArea(area: Area) {
    this.#area = area
    this.#requestFrame()
  }

  /** Opens a text box in the text's place; tells when it has closed. */
  edit(onEnd?: () => void) {
    if (this.#isEditing || !this.canvas.parentElement) return
    this.#isEditing = true
    this.#requestFrame()
    this.#closeEditor = openTextEditor(this.canvas.parentElement, this.data, this.options.top, text => {
      this.#isEditing = false
      if (text !== this.data.text) this.#update(fitWordArt(changeWordArt(this.data, { text }), this.#area))
      else this.#requestFrame()
      this.options.onChange?.(this.data)
      onEnd?.()
    })
  }

  free() {
    this.#closeEditor?.()
    this.#listeners.abort()
    cancelAnimationFrame(this.#frameRequest)
  }

  #update(data: WordArtData) {
    this.data = data
    this.#requestFrame()
  }

  #requestFrame() {
    cancelAnimationFrame(this.#frameRequest)
    this.#frameRequest = requestAnimationFrame(() => this.#draw())
  }

  #draw() {
    const { background = 'white', top } = this.options
    const context = this.#context
    if (!context) return
    context.clearRect(0, 0, FRAME, FRAME)
    drawArea(context, this.#area, background)
    drawGuides(context, this.#guides)
    if (this.#isEditing) return
    drawText(context, this.data, top)
    drawSelection(context, this.data, top)
  }

  #pointOf({ clientX, clientY }: MouseEvent): Point {
    const { left, top, width } = this.canvas.getBoundingClientRect()
    const scale = FRAME / width
    return { x: (clientX - left) * scale, y: (clientY - top) * scale }
  }

  #hit(event: MouseEvent) {
    if (this.#isEditing) return
    const isFinger = 'pointerType' in event && event.pointerType === 'touch'
    return hitWordArt(
      this.data,
      this.#pointOf(event),
      isFinger ? FINGER_REACH : MOUSE_REACH,
      this.options.top,
    )
  }

  #press = (event: PointerEvent) => {
    const target = this.#hit(event)
    if (!target || this.#gesture) return
    this.canvas.setPointerCapture(event.pointerId)
    this.#gesture = { target, from: this.#pointOf(event), pressed: this.data }
    this.options.onPress?.(true)
  }

  #move = (event: PointerEvent) => {
    if (!this.#gesture) {
      this.canvas.style.cursor = this.#cursorOver(this.#hit(event))
      return
    }
    const { target, from, pressed } = this.#gesture
    const to = this.#pointOf(event)
    if (target === 'text') {
      const { place, guides } = dragWordArt(pressed, {
        x: pressed.x + to.x - from.x,
        y: pressed.y + to.y - from.y,
      })
      this.#guides = guides
      this.#update({ ...pressed, ...place })
    } else if (target === WordArtHandle.rotate) {
      this.#update({ ...pressed, angle: rotateWordArt(pressed, from, to) })
    } else if (target === WordArtHandle.scale) {
      this.#update({ ...pressed, ...scaleWordArt(pressed, from, to) })
    }
  }

  #release = (event: PointerEvent) => {
    if (!this.#gesture) return
    const { pressed, from } = this.#gesture
    const to = this.#pointOf(event)
    this.#isTap = Math.hypot(to.x - from.x, to.y - from.y) <= TAP_REACH
    this.#gesture = undefined
    this.#guides = NO_GUIDES
    this.#requestFrame()
    this.options.onPress?.(false)
    if (this.data !== pressed) this.options.onChange?.(this.data)
  }

  #click = (event: MouseEvent) => {
    const target = this.#hit(event)
    if (target === WordArtHandle.edit || (target === 'text' && this.#isTap)) this.edit()
  }

  #cursorOver(target?: WordArtHandle | 'text') {
    if (target === WordArtHandle.rotate) return 'grab'
    if (target === WordArtHandle.edit) return 'text'
    if (target !== WordArtHandle.scale) return target ? 'move' : 'default'
    const eighths = Math.round(this.data.angle / (Math.PI / 4)) + 1
    return RESIZE_CURSORS[((eighths % 4) + 4) % 4]
  }
}
