import type { FormItem, FormItemOf } from '#/builder/form/model/FormItem'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'

/** Texts of the image and video inputs, each in the language of the moment. */
export const IMAGE_INPUT_TEXTS = {
  get ADD() {
    return i18n.get('FormV2_Image_Name')
  },
  get ADD_GROUP_PHOTO() {
    return i18n.get('Build_BuildPage_GroupPhoto')
  },
  get UPLOAD_PRESET() {
    return i18n.get('FormV2_Image_Upload')
  },
  get UPLOAD_VIDEO_PRESET() {
    return i18n.get('FormV2_Video_upload')
  },
  get UPLOAD_ANIMATE_PRESET() {
    return i18n.get('MotionImitation_Video_Template')
  },
  get UPLOAD_VIDEO_TIPS() {
    return i18n.get('Business_MP4Only_Placeholder')
  },
  get VIDEO_USER() {
    return i18n.get('Build_BuildPage_Upload_Action')
  },
  get VIDEO_TIPS_USER() {
    return i18n.get('Business_MP4Only_Placeholder')
  },
  get UPLOAD_GROUP_PHOTO() {
    return i18n.get('FormV2_Group_Photo_Upload')
  },
  get UPLOAD_DRAG_TIP() {
    return i18n.get('FormV2_Drag_Image')
  },
  get UPLOAD_USER() {
    return i18n.get('Build_BuildPage_UserUpload_Tab')
  },
  get UPLOAD_SINGLE_IMAGE() {
    return i18n.get('FormV2_Single_Image_Only')
  },
  get UPLOADING() {
    return i18n.get('FormV2_Upload_Wait')
  },
  get CNET_TEST_LOADING() {
    return i18n.get('FormV2_Upload_Wait')
  },
  get ADD_MORE_HEADER() {
    return i18n.get('FormV2_Advanced_Features')
  },
}

/** What a picture steers, as the image-control panel offers it. */
export enum CnetKindV2 {
  INTEGRAL = '26',
  FACE = '27',
  CHARACTER = '28',
  PRECISE = '29',
  DEPTH = '30',
  POSE = '31',
}

/** In display order. The pictures of the kinds come with the server's records. */
export const CNET_KIND_OPTIONS = [
  { id: CnetKindV2.INTEGRAL, title: 'Intergral' },
  { id: CnetKindV2.FACE, title: 'Face' },
  { id: CnetKindV2.POSE, title: 'Pose' },
  { id: CnetKindV2.CHARACTER, title: 'Character' },
  { id: CnetKindV2.DEPTH, title: 'Depth' },
  { id: CnetKindV2.PRECISE, title: 'Precise' },
]
export const CNET_KIND_BY_ID = Object.fromEntries(CNET_KIND_OPTIONS.map(option => [option.id, option]))

/** Labels by control-net id: 1 to 25 of the first image-control panel, then those above. */
export const CNET_LABEL_KEYS: Record<string, TextKey> = {
  1: 'Build_BuildPage_Integral',
  2: 'Build_BuildPage_Precise',
  3: 'Build_BuildPage_Natrual',
  4: 'Build_BuildPage_Detailed',
  5: 'Build_BuildPage_Pose',
  6: 'Build_BuildPage_Expression_Tab',
  7: 'Build_BuildPage_Color',
  8: 'Build_BuildPage_Creative',
  9: 'Build_BuildPage_Depth',
  10: 'Build_BuildPage_Structure',
  11: 'Build_BuildPage_Layout',
  12: 'Build_BuildPage_StraightLine',
  13: 'Build_BuildPage_Brightness',
  14: 'Build_BuildPage_QRcode',
  15: 'Build_BuildPage_Tile',
  16: 'Build_BuildPage_ReviseImage',
  17: 'Build_BuildPage_Style_PlaceHolder',
  18: 'Build_BuildPage_Character',
  19: 'Build_BuildPage_Recolor',
  20: 'Build_BuildPage_CharacterV2',
  21: 'Build_BuildPage_FaceNew',
  22: 'Build_BuildPage_Face_Swap',
  23: 'Build_BuildPage_Head_Swap',
  24: 'Build_BuildPage_FaceNew',
  25: 'Build_BuildPage_Style_New',
  26: 'Build_BuildPage_Integral',
  27: 'Build_BuildPage_FaceNew',
  28: 'Build_BuildPage_Character',
  29: 'Build_BuildPage_Precise',
  30: 'Build_BuildPage_Depth',
  31: 'Build_BuildPage_Pose',
}

/** Hovering over an empty image input this long opens the recent pictures. */
export const RECENT_POPOVER_DELAY_MS = 500

/** Faces belong to the group photo, and a picture taken from another item needs no input of its own. */
export function hasOwnImageInput(item: FormItem): item is FormItemOf<'cnet'> {
  return item.type === 'cnet' && item.refIds.length === 0 && item.position === undefined
}
