import type { Path } from '#/foundation/api/records/common'
import type { Made, Work } from './Work'

/** A canvas node: its drawing with all that is linked to it. */
export function laySheet({ step, arrived }: Work): Made {
  const { canvasInfo, input } = step.node
  const { w: width, h: height } = canvasInfo?.size ?? { w: 1024, h: 1024 }
  const pictures: Record<string, Path> = {}
  const texts: Record<string, string> = {}
  for (const { id, imageUrl, path = '' } of input) if (imageUrl) pictures[id] = `${path}${imageUrl}`
  for (const [id, given] of arrived) {
    if ('file' in given) pictures[id] = given.file
    else texts[id] = given.text
  }
  const sheet = { drawing: canvasInfo?.canvasJson ?? '{}', width, height, pictures, texts }
  return { picture: { content: { kind: 'sheet', sheet }, creationInfo: `size:${width}*${height}` } }
}
