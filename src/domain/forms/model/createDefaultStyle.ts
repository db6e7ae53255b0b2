import type { Style } from '#/foundation/api/records/forms'
import { settings } from '#/foundation/config/settings'
import { parseJson } from '#/foundation/util/parseJson'
import { createFormItem } from './createFormItem'
import type { FormItemOf } from './FormItem'
import { ONLINE, toStyleOption } from './toStyleOption'

type StyleSetting = Pick<Style, 'id' | 'name'> & { cover: string; sdVersion?: Style['sdVersion'] }

/** The style that something new has until its creator chooses another one. */
export function createDefaultStyle(setting = settings.defaultStyle): FormItemOf<'style'> {
  const item = createFormItem('style')
  const style = parseJson<StyleSetting>(setting)
  if (!style) return item
  const { id, name, cover, sdVersion = 'SDXL' } = style
  const option = toStyleOption({ id, name, image: JSON.stringify([cover]), sdVersion, state: ONLINE })
  return { ...item, styles: [option], ids: [id], selectId: id }
}
