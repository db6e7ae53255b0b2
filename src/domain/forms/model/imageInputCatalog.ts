import type { TextKey } from '#/foundation/i18n/i18n'
import { textTable } from '#/foundation/i18n/i18n'

/** Texts of the image and video inputs. */
export const IMAGE_INPUT_TEXTS = textTable({
  ADD: 'FormV2_Image_Name',
  ADD_GROUP_PHOTO: 'Build_BuildPage_GroupPhoto',
  UPLOAD_PRESET: 'FormV2_Image_Upload',
  UPLOAD_VIDEO_PRESET: 'FormV2_Video_upload',
  UPLOAD_ANIMATE_PRESET: 'MotionImitation_Video_Template',
  UPLOAD_VIDEO_TIPS: 'Business_MP4Only_Placeholder',
  VIDEO_USER: 'Build_BuildPage_Upload_Action',
  VIDEO_TIPS_USER: 'Business_MP4Only_Placeholder',
  UPLOAD_GROUP_PHOTO: 'FormV2_Group_Photo_Upload',
  UPLOAD_DRAG_TIP: 'FormV2_Drag_Image',
  UPLOAD_USER: 'Build_BuildPage_UserUpload_Tab',
  UPLOAD_SINGLE_IMAGE: 'FormV2_Single_Image_Only',
  UPLOADING: 'FormV2_Upload_Wait',
  CNET_TEST_LOADING: 'FormV2_Upload_Wait',
  ADD_MORE_HEADER: 'FormV2_Advanced_Features',
})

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
