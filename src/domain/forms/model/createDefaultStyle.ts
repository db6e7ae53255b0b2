import { settings } from '#/foundation/config/settings'
import { styleCoverUrls } from '#/foundation/media/assetUrls'
import { parseJson } from '#/foundation/util/parseJson'
import { createFormItem } from './createFormItem'
import type { FormItemOf, StyleOption } from './FormItem'

/** The style that an app has until its creator chooses another one. */
export function createDefaultStyle(): FormItemOf<'style'> {
  const item = createFormItem('style')
  const style = parseJson<{ id: string; name: string; cover: string }>(settings.defaultStyle)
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
