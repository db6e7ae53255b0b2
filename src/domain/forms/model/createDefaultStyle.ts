/*
 * Builds the style item that something new starts with out of a JSON setting, and prefers a server
 * name for the same id over the name in the setting. `nameDefaultStyle` has to run before
 * `createDefaultStyle`: an item already built keeps the name it got.
 */
import type { Style } from '#/foundation/api/records/forms'
import { settings } from '#/foundation/config/settings'
import { parseJson } from '#/foundation/util/parseJson'
import { createFormItem } from './createFormItem'
import type { FormItemOf } from './FormItem'
import { ONLINE, toStyleOption } from './toStyleOption'

type StyleSetting = Pick<Style, 'id' | 'name'> & { cover: string; sdVersion?: Style['sdVersion'] }

const read = (setting: string) => parseJson<StyleSetting>(setting) || undefined

/** What the server calls them, by id: the settings know one language. */
const localNames = new Map<Style['id'], string>()

/**
 * A setting that gives no id adds nothing, since `flatMap` drops the empty array.
 */
export const DEFAULT_STYLE_IDS = [settings.defaultStyle, settings.workflowStyle].flatMap(
  setting => read(setting)?.id ?? [],
)
export const nameDefaultStyle = ({ id, name }: Pick<Style, 'id' | 'name'>) => localNames.set(id, name)

/** The style that something new has until its creator chooses another one. */
export function createDefaultStyle(setting = settings.defaultStyle): FormItemOf<'style'> {
  const item = createFormItem('style')
  const style = read(setting)
  // Without a readable setting the bare item goes out, with no style chosen.
  if (!style) return item
  const { id, name, cover, sdVersion = 'SDXL' } = style
  const option = toStyleOption({
    id,
    name: localNames.get(id) ?? name,
    image: JSON.stringify([cover]),
    sdVersion,
    state: ONLINE,
  })
  return { ...item, styles: [option], ids: [id], selectId: id }
}
