/*
 * Makes a new form item by laying the starting values of its type over the fields that items
 * share. Defaults and titles are kept as functions, so every item gets arrays and objects of its
 * own, and a title is looked up at the moment the item is made. The type is checked first, because
 * both tables are called by it.
 */
import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import { WordArtTextStyle } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import type { FormItemFields, FormItemOf, FormItemType } from './FormItem'

const DEFAULT_CLIP_MS = 5000

const video = () => ({ mediaData: '', mediaPath: '', imageData: '', imagePath: '', isUploading: false })
const sizedVideo = () => ({ ...video(), extra: { width: 0, height: 0 } })

/**
 * The mapped type ties each entry to the fields of its own type, so a new `FormItemType` doesn't
 * compile until it has defaults here.
 */
const DEFAULT_FIELDS: { [T in FormItemType]: () => FormItemFields[T] } = {
  cnet: () => ({
    imgData: '',
    strength: 5,
    cnet: {},
    cnets: [],
    refIds: [],
    refedIds: [],
    isUploading: false,
    isInjectRecent: false,
  }),
  description: () => ({ text: '', inputs: [] }),
  videoGen: () => ({ prompt: '', inputs: [] }),
  digital: () => ({ avatarInfo: {}, refedIds: [] }),
  wordArt: () => ({
    text: '',
    artType: WordArtTextStyle.wordTexture,
    visibility: 5,
    family: 'Inter',
    imgData: '',
    canvasInfo: '',
  }),
  groupPhoto: () => ({
    imgData: '',
    maskUrl: [],
    maskBox: [],
    cnets: [],
    enableFaceChange: 0,
    isProcessing: false,
  }),
  video,
  faceSwap: sizedVideo,
  animate: () => ({ ...sizedVideo(), prompt: '', clip: { startMs: 0, durationMs: DEFAULT_CLIP_MS } }),
  style: () => ({ selectId: '', ids: [], styles: [] }),
  size: () => ({ sizeId: '2', chooseSize: 0 }),
  audio: () => ({ selectId: '', useAi: false, audios: [] }),
  action: () => ({ selectId: '' }),
  // A string, not a boolean: `isValidItem` compares it with 'true'.
  others: () => ({ faceOptimization: 'false' }),
  meta: () => ({ uid: '' }),
}

/** The title is saved with the form: an item keeps the language in which it was made. */
const TITLES: Record<FormItemType, () => string> = {
  cnet: () => i18n.get('Build_BuildPage_Image'),
  description: () => i18n.get('Build_BuildPage_Describe'),
  digital: () => i18n.get('Build_BuildPage_DigitalAvatar'),
  wordArt: () => i18n.get('Build_BuildPage_GenerateText_PlaceHolder'),
  groupPhoto: () => i18n.get('Build_BuildPage_GroupPhoto_PlaceHolder'),
  video: () => i18n.get('Build_BuildPage_FaceVideo'),
  faceSwap: () => i18n.get('Faceswap_Filter_Build_FaceVideo'),
  animate: () => 'Action Imitation',
  videoGen: () => i18n.get('Generate_Video_Filter_Build'),
  style: () => i18n.get('Build_BuildPage_Style'),
  size: () => i18n.get('Build_BuildPage_Size'),
  audio: () => i18n.get('Generate_Video_Music'),
  others: () => i18n.get('Face_Optimization'),
  meta: () => 'meta',
  action: () => 'Action',
}

/**
 * A new item of these types stays out of the run form until it is unlocked, as
 * `deriveConsumeItems` leaves out locked ones.
 */
const LOCKED_TYPES: FormItemType[] = ['style', 'size', 'others']
const KEPT_TYPES: FormItemType[] = ['style', 'audio']

export function createFormItem<T extends FormItemType>(type: T, title?: string): FormItemOf<T> {
  // `?? ''` turns a null or missing type into a key that isn't there, and `hasOwn` refuses
  // inherited names such as 'toString'.
  if (!Object.hasOwn(DEFAULT_FIELDS, type ?? '')) {
    throw new Error('Type of form item is required, please take a check.')
  }
  // Only `meta` has an empty id and a `version`, which `deriveConsumeItems` reads as the version
  // of the whole form.
  const item = {
    id: type === 'meta' ? '' : genUniqueId(),
    type,
    title: title ?? TITLES[type](),
    isLock: LOCKED_TYPES.includes(type),
    isDeleteDisable: KEPT_TYPES.includes(type),
    ...(type === 'meta' && { version: 1 }),
    ...DEFAULT_FIELDS[type](),
  }
  return item as unknown as FormItemOf<T>
}
