// An app's stored form.
import type { DateText, FileName, Folder, Id, Json, Path } from './common'
import type { DigitalAvatar } from './files'

export type SizeId = '1' | '2' | '3' | '4' | '5' | '6' | '7' // 1024x1024 768x1024 512x1024 1024x768 1024x512 1024x576 576x1024
/**
 * The 0.5-10 range stands only in the note here; the type takes any number, so whoever sets a
 * strength has to keep it within bounds.
 */
export type CnetSetting = { cnetId: string; strength: number /*0.5-10*/; disabled: boolean }
export type DescriptionInput = {
  /**
   * Ties the input to its place in the text of a `description` item: an input with id "7" shows up
   * where the text has "${7}". Change one without the other and the mark no longer finds its
   * input.
   */
  id: string
  title: string
  value: string
  tags: string[]
  color: string
  /** Older forms leave it out. */
  inputType?: 0 | 1 | 3 /*text, checkbox, radio*/
  allowCustomOption: boolean
  description?: string
  userValue: string
}
export type Media = {
  path?: Folder
  mediaData: FileName
  mediaPath: Folder
  imageData: FileName /*first frame*/
  imagePath: Folder
}
/**
 * Since `Media` is partial here, a clip may hold nothing but its time range. The range is a start
 * and a length, not an end: 2000 and 3000 cover the stretch up to 5000 ms.
 */
export type Clip = Partial<Media> & { startMs: number; durationMs: number }
type Sized = Media & { extra: { width: number; height: number } }
/**
 * The fields up here are on every item; the rest depend on `type`, so test `type` before reading
 * them.
 */
export type FormItem = {
  id: string
  title?: string
  isLock: boolean
  isTitleModified?: boolean
  version?: number
} & (
  | {
      type: 'cnet'
      imgData: FileName
      path?: Folder
      position?: number /*face slot*/
      strength: number
      cnetId?: string
      cnets: CnetSetting[]
      refIds: string[]
      refedIds: string[]
    }
  | { type: 'description'; text: string; inputs: DescriptionInput[] } // "${id}" marks an input
  | { type: 'videoGen'; prompt: string; inputs?: DescriptionInput[] }
  | { type: 'digital'; avatarInfo: Partial<DigitalAvatar>; refedIds: string[] }
  | {
      type: 'wordArt'
      artType: 1 | 2 /*hidden, texture*/
      visibility: number
      text: string
      family: string
      imgData: FileName
      canvasInfo: string
    }
  | {
      type: 'groupPhoto'
      imgData: FileName
      path?: Folder
      maskUrl: FileName[]
      /**
       * Each inner array is one box. The compiler sees plain numbers and notices neither a missing
       * nor a swapped one.
       */
      maskBox: number[][] /*x y w h*/
      cnets: CnetSetting[]
      /**
       * Despite the name, a set bit switches a face off. 0 leaves every face on; 5 has bits 0 and
       * 2 set, so faces 0 and 2 are off.
       */
      enableFaceChange: number /*bit k: face k OFF*/
    }
  | ({ type: 'video' } & Media)
  | ({ type: 'faceSwap' } & Sized)
  | ({ type: 'animate'; clip: Clip; prompt: string } & Sized)
  | { type: 'style'; ids: Id[]; selectId: Id | '' }
  | { type: 'size'; sizeId: SizeId; chooseSize: number /*bit n: size n NOT offered*/ }
  | { type: 'audio'; selectId: Id | ''; useAi: boolean }
  | { type: 'action'; selectId: Id | '' }
  | { type: 'others'; faceOptimization: 'true' | 'false' }
  | { type: 'meta'; uid: string }
)
export type Style = {
  id: Id
  name: string
  image: Json<FileName[]>
  /**
   * `ControlNet.styleSupport` takes its values from this union, so a version added here is allowed
   * there as well.
   */
  sdVersion: 'SD1.5' | 'SDXL' | 'flux.1dev' | 'flux.1schnell' | 'qwen-image'
  state: number /*10 online*/
  isFavored?: boolean
  relatedCountInfo?: { apps: number; images: number }
  updateDate?: DateText
  labels?: { name: string }[]
}
export type AudioTemplate = { id: Id; name: string; filePath: Path }
export type ActionTemplate = {
  id: Id
  name: string
  cover: Json<FileName[]>
  prompt: string
  audios: AudioTemplate[]
  useCount: number
  updateDate: DateText
}
export type ControlNet = {
  id: string /*26 integral 27 face 28 character 29 precise 30 depth 31 pose*/
  title: string
  coverImage: FileName
  gifImage: FileName
  hasGif: boolean
  xlDisabled: boolean
  styleSupport: Style['sdVersion'][]
}
