import type { FormItem } from '#/domain/forms/model/FormItem'
import { hasOwnImageInput } from '#/domain/forms/model/hasOwnImageInput'

/** The one picture that a form asks for, when it asks for nothing else: the run button can pick it at once. */
export function getQuickUploadCnet(items: FormItem[]) {
  const isPictureForm = items.every(({ type }) => type === 'cnet' || type === 'style')
  const pictures = items.filter(hasOwnImageInput)
  const cNetNode = isPictureForm && pictures.length === 1 ? pictures[0] : undefined
  return { show: cNetNode !== undefined, cNetNode }
}
