import type { Json, Path } from '#/foundation/api/records/common'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { isRecord } from '../isRecord'
import { readJson } from '../readJson'
import { Brush, type Container } from './Brush'

/** A canvas, and by the ids of its parts what has come into them. */
export type Sheet = {
  drawing: Json<CanvasNode>
  width: number
  height: number
  pictures: Record<string, Path>
  texts: Record<string, string>
}

/** Draws a canvas in its own size. */
export async function drawSheet(
  { drawing, width, height, texts }: Omit<Sheet, 'pictures'>,
  pictures: Record<string, Uint8Array>,
) {
  const brush = new Brush(width, height)
  const root = readJson(drawing)
  const draw = async (node: unknown, onto: Container = brush.layer): Promise<void> => {
    if (!isRecord(node)) return
    const { className, attrs = {}, children = [] } = node as Partial<CanvasNode>
    const id = String(attrs.id)
    if (Object.hasOwn(pictures, id)) return brush.addPicture(onto, attrs, pictures[id])
    if (className !== 'Group' && className !== 'Layer') {
      const text = Object.hasOwn(texts, id) ? texts[id] : attrs.text
      return brush.addShape(onto, String(className), { ...attrs, text })
    }
    const group = brush.addGroup(onto, attrs)
    // A linked text stands where its example stood, without the colour behind it.
    const linked = Object.hasOwn(texts, id) ? texts[id] : undefined
    for (const child of children) {
      if (linked === undefined) await draw(child, group)
      else if (child.className === 'Text') brush.addShape(group, 'Text', { ...child.attrs, text: linked })
    }
  }
  await draw(root)
  return brush.print()
}
