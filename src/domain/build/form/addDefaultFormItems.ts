/*
 * Fills up a list of form items. The types in DEFAULT_TYPES are looked up one after the other, and
 * what isn't found is created and put behind the items already there. Only a new style item gets
 * more than createFormItem gives it: the style named in the settings, already selected.
 */
import { createFormItem } from '#/domain/forms/model/createFormItem'
import { type FormItem, type FormItemOf, findItem, type StyleOption } from '#/domain/forms/model/FormItem'
import { settings } from '#/foundation/config/settings'
import { styleCoverUrls } from '#/foundation/media/assetUrls'
import { parseJson } from '#/foundation/util/parseJson'

const DEFAULT_TYPES = ['style', 'size', 'description', 'others'] as const

/** Every form has a style, a size, a prompt and the face setting: adds those that are missing. */
export function addDefaultFormItems(items: FormItem[]): FormItem[] {
  // Existing items keep their place and values. A form with only a size and a prompt ends as size,
  // description, style, others.
  const missing = DEFAULT_TYPES.filter(type => !findItem(items, type))
  return [...items, ...missing.map(createDefault)]
}

function createDefault(type: (typeof DEFAULT_TYPES)[number]): FormItem {
  const item: FormItem = createFormItem(type)
  return item.type === 'style' ? chooseDefaultStyle(item) : item
}

function chooseDefaultStyle(item: FormItemOf<'style'>): FormItem {
  const style = parseJson<{ id: string; name: string; cover: string }>(settings.defaultStyle)
  // Without a readable default the form still gets its style item, just with nothing chosen by
  // this function.
  if (!style) return item
  const { id, name, cover } = style
  const option: StyleOption = {
    styleId: id,
    styleName: name,
    styleImage: styleCoverUrls(JSON.stringify([cover]))[0],
    isXL: true,
    isFLux: false,
    isFLux_s: false,
    isQWen: false,
    state: 10,
  }
  return { ...item, styles: [option], ids: [id], selectId: id }
}
