import { nodeParamToForm } from '#/domain/apps/model/nodeParams'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { FileName, Folder } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'

export interface InputPhoto {
  imgData: FileName
  path: Folder
}

/** The pictures that a result was made from, the photo first. */
export function readInputPhotos({ param }: ResultImage): InputPhoto[] {
  return (nodeParamToForm(param).cnet ?? []).flatMap(({ imageUrl, path }) =>
    imageUrl ? [{ imgData: imageUrl, path: path ?? '' }] : [],
  )
}

/** Puts pictures into the free picture inputs of a form, in their order. */
export function withPhotos(form: FormItem[], photos: InputPhoto[]): FormItem[] {
  const left = [...photos]
  return form.map(item => {
    const photo = item.type === 'cnet' && item.refIds.length === 0 ? left.shift() : undefined
    return photo ? ({ ...item, ...photo } as FormItem) : item
  })
}
