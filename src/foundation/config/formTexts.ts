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

export const VIDEO_GEN_FORM_TEXTS = textTable({
  PLACE_HOLDER: 'Node_Video_Describe_Prompt',
  ...VARIABLE_TEXTS,
  VIDEO_GENERATE: 'Generate_Video_Filter_Build',
  VIDEO_GENERATE_PROMPT: 'Generate_Video_Filter_Build_Prompt',
})

export const FACE_ENHANCE_TEXTS = textTable({
  FACE_ENHANCE: 'Face_Optimization',
  FACE_ENHANCE_OPEN: 'Face_Optimization_Hint1',
  FACE_ENHANCE_OPEN_TEXT: 'Face_Optimization_Hint2',
  FACE_ENHANCE_DES: 'Face_Optimization_Hint3',
  FACE_ENHANCE_DES2: 'Face_Optimization_Hint4',
  FACE_MORE_SETTINGS: 'More_Settings',
  FACE_OPEN_TOAST: 'Face_Optimization_Toast1',
  FACE_CLOSE_TOAST: 'Face_Optimization_Toast2',
})

export const STYLE_PANEL_TEXTS = textTable({
  STYLE_OFFLINE: 'FormV2_Style_Offline',
  STYLE_NO_DESCRIBE: 'FormV2_Style_Search_Other',
  STYLE_OFFLINE_TIP: 'FormV2_Style_Offline_Tip',
  STYLE_NO_TITLE: 'Build_Nostyle_Title',
  STYLE_PREVIEW_TITLE: 'FormV2_Style_Pre_Title',
  STYLE_SELECT: 'FormV2_Style_Select',
  STYLE_TYPE_ALL: 'FormV2_Style_All_Type',
  STYLE_SELECTED: 'FormV2_Style_Selected',
  STYLE_TYPE_NEW: 'App_New_Filter',
  STYLE_DETAIl_VIEW_APP: 'FormV2_Style_USE_APP',
  STYLE_TYPE_POPULAR: 'App_Popular_Filter',
  STYLE_DETAIL_TYPE_10: 'FormV2_Style_Type1',
  STYLE_LABEL_RECENT: 'FormV2_Style_Recent',
  STYLE_DETAIL_TYPE_15: 'FormV2_Style_Type2',
  STYLE_LABEL_FAVORITE: 'Workflow_Templates_My_Favorite',
  STYLE_DETAIL_TYPE_20: 'FormV2_Style_Type3',
  STYLE_LABEL_ALL: 'Build_BuildPage_All_Tab',
  STYLE_DETAIL_TYPE_30: 'FormV2_Style_Type4',
  STYLE_SHOW_DETAIL: 'FormV2_Style_Show_detail',
  STYLE_TYPE_20_DESC: 'FormV2_Style_Type3_Describe',
  STYLE_DETAIL_APP: 'FormV2_Style_Detail_App',
  STYLE_TYPE_30_DESC: 'FormV2_Style_Type4_Describe',
  STYLE_DETAIL_IMAGE: 'FormV2_Style_Detail_Image',
  STYLE_TYPE_15_DESC: 'FormV2_Style_Type2_Describe',
  STYLE_DETAIL_UPDATE: 'FormV2_Style_Detail_Update',
  STYLE: 'Build_BuildPage_Style',
  STYLE_DETAIL_TAG: 'FormV2_Style_Detail_Tag',
  STYLE_NEW: 'App_New_Filter',
  STYLE_DETAIL_IMAGES: 'FormV2_Style_Detail_Create',
  STYLE_HOT: 'LabelPopup_SortBy_Hot',
  STYLE_DETAIL_NO_IMAGES: 'FormV2_Style_Detail_No_Create',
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
