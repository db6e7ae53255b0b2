/*
 * Unpacks a template's content into a Sheet that keeps the drawing as an unread string and has no
 * texts yet.
 */
import type { CanvasSize } from '#/domain/canvases/model/Drawing'
import type { Path } from '#/foundation/api/records/common'
import { isRecord } from '../util/isRecord'
import { readJson } from '../util/readJson'
import type { Sheet } from './drawSheet'

/** What a template holds, with its own pictures in it. */
export function readTemplate(content: string, { w: width, h: height }: CanvasSize): Sheet {
  const template = readJson(content)
  const { json, input } = isRecord(template) ? template : {}
  const pictures: Record<string, Path> = {}
  // Inputs without a picture are skipped. A missing path counts as empty, so `a.jpg` alone stays
  // `a.jpg`.
  for (const { id, imageUrl, path = '' } of Array.isArray(input) ? input.filter(isRecord) : [])
    if (imageUrl) pictures[String(id)] = `${path}${imageUrl}`
  return { drawing: String(json), width, height, pictures, texts: {} }
}
