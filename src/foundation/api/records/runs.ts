// What a run is started with.
import type { ApplicationId, FileName, Folder, Id, Json, Path, PostId, UserId } from './common'
import type { Clip, SizeId } from './forms'

type ImageRef = { imageUrl: FileName; path?: Folder }
export type ItemRef = ImageRef & { id: string }
export type VideoSpecs = { resolution: 1 | 2 | 3 } // SD, HD, FHD
/**
 * `cnet` and `description` are required, so a run without pictures or texts carries empty arrays;
 * the other parts are simply left out.
 */
export type GenerateParams = {
  appId?: ApplicationId
  versionId?: Id
  cnet: (ItemRef & { position?: number; isInjectRecent?: boolean })[]
  description: { id: string; value: string }[]
  styleId?: Id
  size?: { sizeId: SizeId }
  digitalAvatarId?: Id
  artisticWord?: ItemRef & { artType: 1 | 2; visibility: number; text: string; family: string }
  videoSpecs?: VideoSpecs
  video?: (ItemRef & { imagePath: Folder; mediaUrl: FileName; mediaPath: Folder; clip?: Clip })[]
  groupPhoto?: ItemRef
} // groupPhoto: only in the stored `param`
export type NodeParams = {
  appId: ApplicationId
  versionId: Id
  nodeParam: { id: string /*input node*/; param: Json<ImageRef | { text: string }> }[]
}
/**
 * `runApi.generate` adds `newDag` and `async` itself; its callers hand over only the parameters
 * and, for a run from a post, `postParam`.
 */
export type RunBody = (GenerateParams | NodeParams) & {
  newDag: true
  async?: true
  postParam?: { postId: PostId; userId: UserId /*author*/ }
}
/**
 * The order matters to readers of `TaskType`, whose note names the tool tasks by it: 91 is
 * SEGMENT, 97 CHANGE_BACKGROUND_SEGMENT, 92 CHANGE_BACKGROUND, and so on to 101. Add a tool here
 * and that list needs its number in the same place.
 */
export type ToolName =
  | 'SEGMENT'
  | 'CHANGE_BACKGROUND_SEGMENT'
  | 'CHANGE_BACKGROUND'
  | 'RECOLOR'
  | 'ENHANCE_RESOLUTION'
  | 'SIMPLE_GENERATE_VIDEO'
  | 'VIDEO_ENHANCE_RESOLUTION'
export type ToolBody = {
  typeName: ToolName
  imageId?: Id
  imageParamList?: (ImageRef & {
    /**
     * Width and height are text here, so numbers have to be converted.
     */
    width?: string
    height?: string
    type?: 1 | 2 /*fore-, background*/
    cover?: FileName
  })[]
  refPrompt?: string
  refPromptWeight?: number /*0-1*/
  audioDataType?: { selectId: Id | '' }
  videoSpecs?: VideoSpecs
  changeBackgroundOrigin?: Path /*stored only*/
}
export type SwapParams = {
  templateId: Id
  images: ImageRef[] /*one*/
  generateTotal?: number
  downloadTotal?: number /*stored only*/
}
