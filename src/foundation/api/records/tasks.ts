// Runs under way and what came out of them.

import type { Application, AppSample, Seo, UserScene } from './apps'
import type { ChatbotGuide } from './chats'
import type {
  ApplicationId,
  DateText,
  FileName,
  Id,
  Json,
  Ms,
  Path,
  PublicationId,
  RootPath,
  ShortId,
  SizeTag,
  TaskId,
  TraceId,
} from './common'
import type { UserBrief } from './people'
import type { GenerateParams, NodeParams, SwapParams, ToolBody } from './runs'

export type TaskType =
  | 10
  | 14
  | 15
  | 16
  | 20
  | 70 // image app, video app, face-swap app, composite, enhancement, node app
  | 91
  | 97
  | 92
  | 94
  | 95
  | 99
  | 101
  | 96 // the tools in ToolName's order; template face swap
export type TaskState = 0 | 10 | 20 | 30 | 40 // deleted, finished, failed, running, waiting
export type SourceType = 0 | 10 | 20 | 30 | 31 | 40 | 50 | 60 | 70 | 71 | 72 | 73 // app, template face swap, cut-out, recolour, dress-up, clear, API, composite, background, its cut-out, AI video, video resolution
export type Task = {
  id: TaskId
  traceId: TraceId
  tranceId: TraceId /*same value*/
  type: TaskType
  state: TaskState
  readState: 0 | 1
  images: ResultImage[] /*never empty*/
  processTime: number
  originProcessTime: number /*seconds*/
  startDate?: Ms
  respCode?: { code: number; msg: string }
  existsFeedback?: boolean
}
export type ResultImage = {
  id?: Id /*none while waiting*/
  shortId: ShortId
  traceId: TraceId
  tranceId: TraceId
  appId: ApplicationId
  appVersionId: Id
  pubId: PublicationId
  image: FileName
  cover?: FileName
  watermark?: FileName
  path?: Path /*tools: the file*/
  param: Json<GenerateParams | NodeParams | ToolBody | SwapParams>
  creationInfo: SizeTag
  sourceType: SourceType
  state: 0 | 10 /*published*/
  userScene?: UserScene
  appInfo?: Application & { generateTotal: number; downloadTotal: number }
  user: UserBrief
  relatedImage?: ResultImage /*enhanced <-> plain*/
  sourceId?: Id
  isOptimizeImage: boolean
  optimizedOperate: boolean
  isCoverImage: boolean
  isWatermarkImage: boolean
  themeColor: string
  sameTotal: number
  vipTag?: 1
  existsFeedback?: boolean
  conversation?: Partial<ChatbotGuide>
  generateSimilarStyleResult?: SimilarStyles
}
export type GalleryImage = ResultImage & {
  publishDate: DateText
  createDate: DateText
  seo: Seo
  isLiked: boolean
  likeTotal: number
  shareTotal: number
  downloadTotal: number
}
export type ReviewInfo = Record<
  | 'exposureCountLast30Days'
  | 'totalGenerationCountLast30Days'
  | 'exposureClickRateLast30Days'
  | 'exposureGenerationRateLast30Days'
  | 'aestheticsScore'
  | 'recommendStatus'
  | 'weightStatus'
  | 'publishStatus',
  number
> // in post pictures, for whiteType 70
export type HistoryImage = { id: Id; path: RootPath; image: FileName; appId: ApplicationId; appVersionId: Id }
export type SimilarStyles = {
  recommends: RecommendedAppCard[]
  abTestGroup: 'OnlineA' | 'OnlineB' | 'TestA' | 'TestB'
  canGeneration: boolean
}
export type RecommendedAppCard = {
  appId: ApplicationId
  shortId: ShortId
  name: string
  sampleImage: AppSample
  user: UserBrief
  useTotal: number
  source: 'recommend'
  componentFilter: boolean
  recommendAppId: ApplicationId
  aiRecTraceInfo: string
}
export type JobResult = { traceId: TraceId; imageResp: ResultImage[]; audioGenerateFailed?: boolean }
export type OptimizeResult = {
  traceId: TraceId
  imageResp: {
    id: Id
    sourceId: Id /*plain picture*/
    imageId: Id
    appId: ApplicationId
    appVersionId: Id
    image: FileName
  }
}
export type NodeResult = JobResult & {
  nodeId: string
  llmResp: { id: string /*output port*/; text: string; state: 0 | -1 }[]
}
