import type { TextKey } from '#/foundation/i18n/i18n'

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
