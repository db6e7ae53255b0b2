import { createFormItem } from '#/domain/forms/model/createFormItem'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { inputFormItems } from '#/domain/workflows/model/inputFormItems'
import { OutputNodeType } from '#/domain/workflows/model/nodeTypes'
import { parseSavedGraph, readExtra } from '#/domain/workflows/model/savedGraph'
import type { Publication } from '#/foundation/api/records/apps'
import type { SizeId } from '#/foundation/api/records/forms'
import type { FlowVertex } from '#/foundation/api/records/workflows'
import { LEGACY_SIZE_PRESETS } from '#/foundation/config/formConstants'
import { isFormApp } from './appKind'
import { nearestSizeKey } from './resultSize'
import { listOf, readStoredForm } from './storedParam'

/** Stands for the style of an app that ends in a drawing canvas, which has none. */
const DUMMY_FLUX_STYLE_ID = 'id_dummy_flux_style'

/** The run form of a workflow app: its input nodes, then size and style of the final one, fixed. */
export function nodeToFormItems(node?: string): FormItem[] {
  const vertexes = listOf(parseSavedGraph(node)?.vertexes)
  const final = vertexes.filter(vertex => vertex.isFinal).at(-1)
  const inputs = inputFormItems(
    vertexes.map(vertex => ({ ...vertex, exampleList: listOf(readExtra(vertex.extra).exampleList) })),
  )
  return [...inputs, ...(final ? [finalSize(final), finalStyle(final)] : [])]
}

function finalSize({ type, form, canvasInfo }: FlowVertex): FormItem {
  const item = { ...createFormItem('size'), isLock: true }
  if (type === OutputNodeType.Canvas) {
    const { w = 1, h = 1 } = canvasInfo?.size ?? {}
    const ratio = nearestSizeKey(w, h).replace('size_', '').replace('_', ':')
    const preset = LEGACY_SIZE_PRESETS.find(row => row.ratio === ratio)
    return { ...item, sizeId: (preset?.sizeId ?? '1') as SizeId }
  }
  if (type !== OutputNodeType.Image) return item
  const size = readStoredForm(form).find(other => other.type === 'size')
  return { ...item, sizeId: size?.sizeId ?? '1' }
}

function finalStyle({ type, form }: FlowVertex): FormItem {
  const item = { ...createFormItem('style'), isLock: true }
  if (type === OutputNodeType.Canvas) {
    const id = DUMMY_FLUX_STYLE_ID
    const look = { isFLux: true, isXL: false, isFLux_s: false, isQWen: false, state: 10 }
    return {
      ...item,
      selectId: id,
      ids: [id],
      styles: [{ styleId: id, styleName: '', styleImage: '', ...look }],
    }
  }
  if (type !== OutputNodeType.Image) return item
  const style = readStoredForm(form).find(other => other.type === 'style')
  return style ? { ...item, ids: listOf(style.ids), selectId: style.selectId ?? '' } : item
}

/** A workflow app as a copy with a form, so that the rest of the client can treat it as a form app. */
export function ensureAppForm(publication: Publication): Publication {
  const { resource } = publication
  if (isFormApp(resource)) return publication
  return { ...publication, resource: { ...resource, form: JSON.stringify(nodeToFormItems(resource.node)) } }
}
