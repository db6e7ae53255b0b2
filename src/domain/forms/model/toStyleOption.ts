import type { Style } from '#/foundation/api/records/forms'
import { styleCoverUrls } from '#/foundation/media/assetUrls'
import type { StyleOption } from './FormItem'

/** 10 says that a style can be had. */
export const ONLINE = 10

/** A style as the forms that have it hold it. */
export const toStyleOption = ({
  id,
  name,
  image,
  sdVersion,
  state,
}: Pick<Style, 'id' | 'name' | 'image' | 'sdVersion' | 'state'>): StyleOption => ({
  styleId: id,
  styleName: name,
  styleImage: styleCoverUrls(image)[0] ?? '',
  isXL: sdVersion === 'SDXL',
  isFLux: sdVersion === 'flux.1dev',
  isFLux_s: sdVersion === 'flux.1schnell',
  isQWen: sdVersion === 'qwen-image',
  state: state || ONLINE,
})
