/*
 * Collects the parts of a canvas on one Konva layer and prints it as a JPEG. Callers add groups,
 * pictures and shapes from back to front, into the layer or into a group they got from `addGroup`.
 * `print` comes last, because destroying the stage destroys the layer with it. Attributes arrive
 * as unknown values: places and sizes of pictures go through `numberOf`, and those of shapes are
 * first cut down to the names in LOOKS.
 */
import { loadImage } from '@napi-rs/canvas'
import { Group } from 'konva/lib/Group.js'
import { Layer } from 'konva/lib/Layer.js'
import { Image } from 'konva/lib/shapes/Image.js'
import { Line } from 'konva/lib/shapes/Line.js'
import { Rect } from 'konva/lib/shapes/Rect.js'
import { Text } from 'konva/lib/shapes/Text.js'
import Konva from 'konva/napi-backend'
import { findLetters } from './findLetters'
import { outlineOf } from './outlineOf'

type Attributes = Record<string, unknown>
export type Container = Group | Layer

/**
 * An attribute that is missing here is dropped without a word, so a new look has to be added to
 * this list before `addShape` can draw it.
 */
const LOOKS = new Set(
  'x y width height scaleX scaleY rotation opacity fill stroke strokeWidth strokeEnabled dash cornerRadius count ratio text fontSize fontStyle fontFamily align verticalAlign lineHeight letterSpacing textDecoration'.split(
    ' ',
  ),
)
const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufefc]/
const SMALLEST_LETTERS = 8
const JPEG_QUALITY = 90

/** Draws the parts of a canvas with the same library as the editor. */
export class Brush {
  readonly layer = new Layer()

  constructor(
    private readonly width: number,
    private readonly height: number,
  ) {
    // White goes in first, below everything else, because a JPEG has no transparency.
    this.layer.add(new Rect({ width, height, fill: '#ffffff' }))
  }

  addGroup(to: Container, attributes: Attributes): Group {
    const group = new Group(placeOf(attributes))
    to.add(group)
    return group
  }

  /** A picture fills its box. */
  async addPicture(to: Container, attributes: Attributes, file: Uint8Array) {
    const image = await loadImage(file)
    const [width, height] = [
      numberOf(attributes.width, image.width),
      numberOf(attributes.height, image.height),
    ]
    // The larger ratio covers the box, and the overhang is cut evenly from both sides. A 300×30
    // picture in a 40×40 box has a scale of 1.33, so a 30×30 piece is taken from x 135.
    const scale = Math.max(width / image.width, height / image.height)
    const [across, down] = [width / scale, height / scale]
    const crop = { x: (image.width - across) / 2, y: (image.height - down) / 2, width: across, height: down }
    const look = { width, height, crop, cornerRadius: numberOf(attributes.cornerRadius) }
    to.add(new Image({ ...placeOf(attributes), ...look, image: image as unknown as CanvasImageSource }))
  }

  addShape(to: Container, name: string, given: Attributes) {
    // Anybody can publish a canvas: nothing but looks is taken from it.
    const attributes = Object.fromEntries(Object.entries(given).filter(([key]) => LOOKS.has(key)))
    if (name === 'Text') return this.addText(to, attributes)
    const outline = outlineOf(name, attributes)
    if (!outline) return void to.add(new Rect(attributes))
    // Konva wants the corners as one flat row of numbers: `[[0, 0], [5, 0]]` becomes `[0, 0, 5,
    // 0]`.
    to.add(new Line({ ...attributes, points: outline.flat(), closed: true }))
  }

  /** Letters get smaller until the text fits. */
  private addText(to: Container, attributes: Attributes) {
    const text = String(attributes.text ?? '')
    const direction = RIGHT_TO_LEFT.test(text) ? 'rtl' : 'ltr'
    const fontFamily = findLetters(
      String(attributes.fontFamily ?? 'Inter'),
      /bold|[6-9]00/.test(String(attributes.fontStyle)),
    )
    // The height stays out of the new shape so that Konva measures the text itself. With a fixed
    // height, the loop below would see only the box and never shrink anything.
    const { height, ...rest } = attributes
    const shape = new Text({ ...rest, text, direction, fontFamily })
    const most = numberOf(height, Number.POSITIVE_INFINITY)
    // Each round takes 6 % off. The last one can end just below the limit, as from 8.2 to 7.7.
    // Without a given height `most` is infinite and nothing shrinks.
    while (shape.height() > most && shape.fontSize() > SMALLEST_LETTERS)
      shape.fontSize(shape.fontSize() * 0.94)
    if (Number.isFinite(most)) shape.height(most)
    to.add(shape)
  }

  print(): Buffer {
    const size = { x: 0, y: 0, width: this.width, height: this.height }
    const stage = new Konva.Stage({ width: this.width, height: this.height } as Konva.StageConfig)
    stage.add(this.layer)
    const canvas = stage.toCanvas({ ...size, pixelRatio: 1 }) as unknown as {
      toBuffer: (type: string, quality: number) => Buffer
    }
    stage.destroy()
    return canvas.toBuffer('image/jpeg', JPEG_QUALITY)
  }
}

/**
 * Nothing is converted: the string `'12'` is not a finite number and gives `usual`.
 */
const numberOf = (value: unknown, usual = 0) => (Number.isFinite(value) ? Number(value) : usual)

function placeOf({ x, y, scaleX, scaleY, rotation, opacity }: Attributes) {
  const scale = { scaleX: numberOf(scaleX, 1), scaleY: numberOf(scaleY, 1) }
  return {
    x: numberOf(x),
    y: numberOf(y),
    ...scale,
    rotation: numberOf(rotation),
    opacity: numberOf(opacity, 1),
  }
}
