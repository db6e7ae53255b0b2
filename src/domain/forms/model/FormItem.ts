import type { FileName, Folder, Id } from '#/foundation/api/records/common'
import type { DigitalAvatar } from '#/foundation/api/records/files'
import type {
  ActionTemplate,
  AudioTemplate,
  Clip,
  CnetSetting,
  DescriptionInput,
  SizeId,
} from '#/foundation/api/records/forms'
import type { WordArtTextStyle } from '#/foundation/config/formConstants'

/** One item of an app's form: plain data. What follows from an item is a function of it. */
export type FormItem = {
  [T in FormItemType]: ItemBase & { type: T } & FormItemFields[T]
}[FormItemType]

/** The item of one type: `FormItemOf<'cnet'>`. */
export type FormItemOf<T extends FormItemType> = Extract<FormItem, { type: T }>

export type FormItemType = keyof FormItemFields

type ItemBase = {
  id: string
  title: string
  /** The creator fixed the value; most locked items are not shown to the user. */
  isLock: boolean
  isDeleteDisable: boolean
  isTitleModified?: boolean
  version?: number
}

export type FormItemFields = {
  cnet: {
    /** A file name, or an address while the picture is fresh. */
    imgData: string
    path?: Folder
    /** The face of a group photo that this picture fills. */
    position?: number
    strength: number
    cnet: CnetDescriptor
    cnetId?: string
    cnets: CnetSetting[]
    /** The items whose picture this one takes; only the first counts. */
    refIds: string[]
    /** The items that take their picture from this one. */
    refedIds: string[]
    isUploading: boolean
    /** The user's own upload, kept beside a recent picture that was picked after it. */
    dummyNode?: OwnUpload
    /** The picture came with a creation and may be one of the recent ones. */
    isInjectRecent: boolean
  }
  description: { text: string; inputs: DescriptionInput[] }
  videoGen: { prompt: string; inputs: DescriptionInput[] }
  digital: { avatarInfo: Partial<DigitalAvatar>; refedIds: string[] }
  wordArt: {
    text: string
    artType: WordArtTextStyle
    visibility: number
    family: string
    imgData: string
    canvasInfo: string
  }
  groupPhoto: {
    imgData: FileName
    path?: Folder
    maskUrl: FileName[]
    /** One [x, y, width, height] for each face, in pixels of the picture. */
    maskBox: number[][]
    cnets: CnetSetting[]
    /** Bit k: face k is left as it is. */
    enableFaceChange: number
    isProcessing: boolean
  }
  video: VideoFields
  faceSwap: VideoFields & SizeFields
  animate: VideoFields & SizeFields & { prompt: string; clip?: Clip & { isDirty?: boolean } }
  style: { selectId: Id | ''; ids: Id[]; styles: StyleOption[] }
  /** Bit n of `chooseSize`: size n is not offered. */
  size: { sizeId: SizeId; chooseSize: number }
  audio: { selectId: Id | ''; useAi: boolean; audios: Partial<AudioTemplate>[] }
  action: { selectId: Id | ''; lora?: ActionTemplate }
  others: { faceOptimization: 'true' | 'false' }
  meta: { uid: string }
}

type VideoFields = {
  mediaData: FileName
  mediaPath: Folder
  imageData: FileName
  imagePath: Folder
  /** The folder where a specific one is empty. */
  path?: Folder
  isUploading: boolean
}
type SizeFields = { extra: { width: number; height: number } }

export type OwnUpload = {
  id: string
  imageData: FileName
  path: Folder
  recentSelected: boolean
  /** The recent picture was put there for the user, who has not chosen it. */
  isSuggested?: boolean
}

/** The control net that an image item was built with. */
type CnetDescriptor = {
  id?: string
  text?: string
  staticImg?: string
  xlDisabled?: boolean
  imgData?: string
}

/** One of the styles that a style item offers. */
export type StyleOption = {
  styleId: Id
  styleName: string
  styleImage: string
  isXL: boolean
  isFLux: boolean
  isFLux_s: boolean
  isQWen: boolean
  state: number
}

const isType =
  <T extends FormItemType>(type: T) =>
  (item?: FormItem): item is FormItemOf<T> =>
    item?.type === type

export const findItem = <T extends FormItemType>(items: FormItem[], type: T) => items.find(isType(type))
export const itemsOf = <T extends FormItemType>(items: FormItem[], type: T) => items.filter(isType(type))

export const isCnet = isType('cnet')
export const isDescription = isType('description')
export const isFaceSwap = isType('faceSwap')
/** A picture for one face of a group photo. */
export function isPositionCnet(item?: FormItem): item is FormItemOf<'cnet'> & { position: number } {
  return isCnet(item) && typeof item.position === 'number'
}
