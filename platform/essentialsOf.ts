/*
 * Boils a form down to a string for comparison, using only the traits that readItem picks for each
 * type. Items of other types vanish, and the order of the rest counts.
 */
import type { FormItem } from '#/foundation/api/records/forms'

/** What two forms are told apart by, whoever wrote them down. */
export function essentialsOf(items: FormItem[]): string {
  return JSON.stringify(items.map(readItem).filter(traits => traits !== undefined))
}

function readItem(item: FormItem): unknown[] | undefined {
  switch (item.type) {
    case 'description':
    case 'videoGen': {
      const text = item.type === 'description' ? item.text : item.prompt
      const inputs = (item.inputs ?? []).map(({ title, value, tags }) => [title, value, tags])
      // An empty description is dropped like an unknown type, while a videoGen stays even without
      // a prompt.
      return text || item.type === 'videoGen' ? [item.type, text, inputs] : undefined
    }
    case 'cnet':
      return [item.type, item.imgData, item.isLock, item.position, item.cnets]
    case 'groupPhoto':
      return [item.type, item.imgData]
    case 'style':
      return [item.type, item.selectId || item.ids[0]]
    case 'size':
      return [item.type, item.sizeId]
    default:
      return undefined
  }
}
