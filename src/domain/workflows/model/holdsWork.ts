/*
 * Judges by node type whether a node has content of its own; types without a case, such as image
 * inputs, count as empty.
 */
import { findItem } from '#/domain/forms/model/FormItem'
import type { FlowNode } from './FlowNode'
import { InputNodeType, OutputNodeType } from './nodeTypes'

/** Whether its creator would miss something if a node were gone: words, pictures, a drawing. */
export function holdsWork(node: FlowNode): boolean {
  switch (node.type) {
    case InputNodeType.Text:
      return Boolean(node.data.exampleList?.length)
    case OutputNodeType.Image:
      return Boolean(findItem(node.data.form, 'description')?.text) || hasContent(node)
    case OutputNodeType.Text:
      return Boolean(node.data.llmInfo.prompt?.text) || hasContent(node)
    case OutputNodeType.Canvas: {
      const { drawing } = node.data.canvasInfo
      // A drawing in string form counts without a look inside. Otherwise one child isn't enough,
      // so the `{}` of a new canvas holds no work.
      return typeof drawing === 'string' || (drawing.children ?? []).length > 1
    }
    case OutputNodeType.Video:
      return Boolean(node.data.videoInfo.prompt?.text)
    default:
      return false
  }
}

const hasContent = ({ data }: FlowNode) => data.input.some(({ imageUrl, path }) => imageUrl || path)
