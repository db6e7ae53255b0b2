/*
 * Turns a canvas node into a sheet to be drawn. It gathers pictures and texts by input id, strips
 * the drawing of placeholders that nothing fills, and returns both with the size, 1024 by 1024 if
 * the node has no canvas.
 */
import { readDrawing, writeDrawing } from '#/domain/canvases/model/readDrawing'
import type { Path } from '#/foundation/api/records/common'
import { isTooDeep } from '../util/readJson'
import type { Made, Work } from './Work'

/** A canvas node: its drawing with all that is linked to it. */
export function laySheet({ step, arrived }: Work): Made {
  const { canvasInfo, input } = step.node
  const { w: width, h: height } = canvasInfo?.size ?? { w: 1024, h: 1024 }
  const pictures: Record<string, Path> = {}
  const texts: Record<string, string> = {}
  for (const { id, imageUrl, path = '' } of input) if (imageUrl) pictures[id] = `${path}${imageUrl}`
  // What arrived comes second and so replaces a picture of the node's own under the same id.
  for (const [id, given] of arrived) {
    if ('file' in given) pictures[id] = given.file
    else texts[id] = given.text
  }
  const gaps = input.filter(({ id, text }) => !text && !pictures[id] && texts[id] === undefined)
  const drawing = leaveOut(new Set(gaps.map(({ id }) => id)), canvasInfo?.canvasJson ?? '{}')
  const sheet = { drawing, width, height, pictures, texts }
  return { picture: { content: { kind: 'sheet', sheet }, creationInfo: `size:${width}*${height}` } }
}

/** What stands for something that never comes is meant for the creator alone. */
function leaveOut(gaps: Set<string>, text: string): string {
  // Without gaps, or when nested too deep, the drawing goes on unparsed, just as it was saved.
  const drawing = gaps.size && !isTooDeep(Buffer.from(text)) ? readDrawing(text) : text
  if (typeof drawing === 'string') return text
  const children = drawing.children?.filter(({ attrs }) => !gaps.has(String(attrs.id)))
  return writeDrawing({ ...drawing, children })
}
