import type { FormItem } from '#/domain/forms/model/FormItem'
import type { StoredFile } from '#/foundation/api/records/files'

/** Puts pictures into the free picture inputs of a form, in their order. */
export function withPhotos(form: FormItem[], photos: StoredFile[]): FormItem[] {
  const left = [...photos]
  return form.map(item => {
    const photo = item.type === 'cnet' && item.refIds.length === 0 ? left.shift() : undefined
    return photo ? ({ ...item, imgData: photo.filename, path: photo.path } as FormItem) : item
  })
}
