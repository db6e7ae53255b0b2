/*
 * Prints a whole canvas as a JPEG of its own size. The pictures are decoded, the drawing is read,
 * and `createElement` makes each top-level element with the pictures and texts that belong to its
 * id; `print` then puts the layer on a stage. A Sheet names its pictures by path, but `drawSheet`
 * takes their bytes, so the caller loads them first.
 */
import { loadImage } from '@napi-rs/canvas'
import { Layer } from 'konva/lib/Layer.js'
import { Rect } from 'konva/lib/shapes/Rect.js'
import Konva from 'konva/napi-backend'
import { createElement } from '#/domain/canvases/draw/createElement'
import { readDrawing } from '#/domain/canvases/model/readDrawing'
import type { Json, Path } from '#/foundation/api/records/common'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { isTooDeep } from '../util/readJson'
import { findLetters } from './findLetters'

/** A canvas, and by the ids of its parts what has come into them. */
export type Sheet = {
  drawing: Json<CanvasNode>
  width: number
  height: number
  pictures: Record<string, Path>
  texts: Record<string, string>
}

const JPEG_QUALITY = 90

/** Draws a canvas in its own size, as its editor does. */
export async function drawSheet(
  { drawing, width, height, texts }: Omit<Sheet, 'pictures'>,
  files: Record<string, Uint8Array>,
): Promise<Buffer> {
  // All pictures are decoded at once, and a single one that fails rejects the whole drawing.
  const loaded = Object.entries(files).map(async ([id, file]) => [id, await loadImage(file)] as const)
  const contents = {
    pictures: new Map(await Promise.all(loaded)) as Map<string, unknown> as Map<string, HTMLImageElement>,
    texts: new Map(Object.entries(texts)),
    findLetters,
  }
  // The depth is tested before the drawing is read. Whenever a string comes out instead of a
  // drawing, there are no elements and the page stays white.
  const read = isTooDeep(Buffer.from(drawing)) ? '' : readDrawing(drawing)
  const elements = typeof read === 'string' ? [] : (read.children ?? [])
  const layer = new Layer()
  layer.add(new Rect({ width, height, fill: '#ffffff' }))
  layer.add(...elements.map(element => createElement(element, contents)))
  return print(layer, width, height)
}

function print(layer: Layer, width: number, height: number): Buffer {
  const stage = new Konva.Stage({ width, height } as Konva.StageConfig)
  stage.add(layer)
  const canvas = stage.toCanvas({ x: 0, y: 0, width, height, pixelRatio: 1 }) as unknown as {
    toBuffer: (type: string, quality: number) => Buffer
  }
  // `toCanvas` has already drawn onto a canvas of its own, so the stage can go before the JPEG is
  // made.
  stage.destroy()
  return canvas.toBuffer('image/jpeg', JPEG_QUALITY)
}
