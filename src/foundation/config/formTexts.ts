import type { TextKey } from '#/foundation/i18n/i18n'
import { textTable } from '#/foundation/i18n/i18n'
import { DescriptionInputType, type SizeLabel } from './formConstants'

/** For texts with variables in them. */
const VARIABLE_TEXTS = {
  DEFAULT_NAME: 'FormV2_Desc_UserInput',
  DEFAULT_OPTION: 'FormV2_Desc_Option',
  ADD_HEADER: 'FormV2_Desc_Check_Title',
  CUSTOM_ADD: 'FormV2_Desc_Custom_Option',
  CUSTOM_TIP: 'FormV2_Desc_Custom_ByUser',
  INPUT_VAR_MAX: 'FormV2_Desc_Upper_Limit',
} as const

export const DESCRIPTION_FORM_TEXTS = textTable({
  PLACE_HOLDER: 'FormV2_Desc_PlaceHolder',
  ...VARIABLE_TEXTS,
})

export const SIZE_TYPE_LABELS: Readonly<Record<SizeLabel, string>> = textTable({
  SOCIAL: 'FormV2_Size_Type_Social',
  POSTER: 'FormV2_Size_Type_Poster',
  PCWallpaper: 'FormV2_Size_Type_PCWallpaper',
  PhoneWallpaper: 'FormV2_Size_Type_PhoneWallpaper',
  BANNER: 'FormV2_Size_Type_Banner',
})

/** What a new choice variable offers. */
export function defaultOptions(): string[] {
  return [1, 2].map(number => `${DESCRIPTION_FORM_TEXTS.DEFAULT_OPTION} ${number}`)
}

/** Kinds of variables, in the order in which they are offered. */
export const INPUT_TYPE_OPTIONS = [
  {
    type: DescriptionInputType.Input,
    icon: 'base-input',
    title: 'FormV2_Desc_Type_Title_Input',
    addText: 'FormV2_Desc_Example',
  },
  {
    type: DescriptionInputType.Radio,
    icon: 'base-radio',
    title: 'FormV2_Desc_Type_Title_Radio',
    addText: 'FormV2_Desc_Option',
  },
  {
    type: DescriptionInputType.Checkbox,
    icon: 'base-checkBox-select',
    title: 'FormV2_Desc_Type_Title_CheckBox',
    addText: 'FormV2_Desc_Option',
  },
] as const satisfies { type: DescriptionInputType; icon: string; title: TextKey; addText: TextKey }[]

export const INPUT_TYPE_INDEX: Record<DescriptionInputType, number> = {
  [DescriptionInputType.Input]: 0,
  [DescriptionInputType.Radio]: 1,
  [DescriptionInputType.Checkbox]: 2,
}
