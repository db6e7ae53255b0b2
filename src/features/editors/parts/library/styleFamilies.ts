import type { StyleOption } from '#/domain/forms/model/FormItem'
import type { Style } from '#/foundation/api/records/forms'
import type { TextKey } from '#/foundation/i18n/i18n'

interface StyleFamily {
  version: '1.0' | '1.5' | '2.0' | '3.0'
  name: TextKey
  about?: TextKey
}

const FAMILIES = {
  first: { version: '1.0', name: 'FormV2_Style_Type1' },
  second: { version: '1.5', name: 'FormV2_Style_Type2' },
  flux: { version: '2.0', name: 'FormV2_Style_Type3', about: 'FormV2_Style_Type3_Describe' },
  qwen: { version: '3.0', name: 'FormV2_Style_Type4', about: 'FormV2_Style_Type4_Describe' },
} satisfies Record<string, StyleFamily>

const BY_VERSION: Partial<Record<string, StyleFamily>> = {
  SDXL: FAMILIES.second,
  'flux.1dev': FAMILIES.flux,
  'flux.1schnell': FAMILIES.flux,
  'qwen-image': FAMILIES.qwen,
} satisfies Partial<Record<Style['sdVersion'], StyleFamily>>

/** The generation that a style belongs to, as creators know it. What is not known counts as the first. */
export const getStyleModelInfo = (sdVersion: string): StyleFamily => BY_VERSION[sdVersion] ?? FAMILIES.first

/** The same for a style that a form has. */
export function familyOfOption({ isXL, isFLux, isFLux_s, isQWen }: StyleOption): StyleFamily {
  if (isFLux || isFLux_s) return FAMILIES.flux
  if (isQWen) return FAMILIES.qwen
  return isXL ? FAMILIES.second : FAMILIES.first
}
