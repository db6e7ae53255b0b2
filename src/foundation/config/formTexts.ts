/*
 * Ties the form's sizes and kinds of variables to the keys of their texts. The list of kinds holds
 * keys, not words, so whoever shows it has to look them up, while defaultOptions does its own
 * look-up and returns finished words.
 */
import { i18n, type TextKey, textTable } from '#/foundation/i18n/i18n'
import { DescriptionInputType, type SizeLabel } from './formConstants'

export const SIZE_TYPE_LABELS: Readonly<Record<SizeLabel, string>> = textTable({
  SOCIAL: 'FormV2_Size_Type_Social',
  POSTER: 'FormV2_Size_Type_Poster',
  PCWallpaper: 'FormV2_Size_Type_PCWallpaper',
  PhoneWallpaper: 'FormV2_Size_Type_PhoneWallpaper',
  BANNER: 'FormV2_Size_Type_Banner',
})

/** What a new choice variable offers. */
export function defaultOptions(): string[] {
  // The word is looked up at each call. If it reads "Option", the result is "Option 1" and "Option
  // 2".
  return [1, 2].map(number => `${i18n.get('FormV2_Desc_Option')} ${number}`)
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

/**
 * Positions in INPUT_TYPE_OPTIONS, which differ from the enum's values: Radio is 3 but stands at
 * 1. A change of order there must be repeated here.
 */
export const INPUT_TYPE_INDEX: Record<DescriptionInputType, number> = {
  [DescriptionInputType.Input]: 0,
  [DescriptionInputType.Radio]: 1,
  [DescriptionInputType.Checkbox]: 2,
}
