// Apps, their versions, and the lists that show them.
import type {
  ApplicationId,
  DateText,
  FileName,
  Id,
  Json,
  PageQuery,
  Path,
  PublicationId,
  RootPath,
  ShortId,
  SizeTag,
  UserId,
} from './common'
import type { DigitalAvatar, FaceSwapTemplate } from './files'
import type { ActionTemplate, AudioTemplate, FormItem, Style } from './forms'
import type { Author, UserBrief } from './people'
import type { GenerateParams, NodeParams } from './runs'
import type { SavedFlowGraph } from './workflows'

export type AppCategory = '0' | '1' | '2' | '3' // image, video, face swap, short film; always text
export type UserScene = 10 | 11 | 30 | 31 | 40 | 50 // emoji, ID photo, creator, dress-up, activity, builder
export type Label = { id: Id /*never "100", "101"*/; name: string; packageType?: number }
export type AppSample = {
  id: Id
  appId: ApplicationId
  appVersionId: Id
  image: FileName
  cover?: FileName
  creationInfo: SizeTag
  param: Json<GenerateParams | NodeParams>
  themeColor: string /*"aabbcc"*/
}
export type Application = {
  id: ApplicationId
  shortId: ShortId
  versionId: Id
  name: string
  type: 'form' | 'node'
  formVersion: 1 | 2
  form?: Json<FormItem[]>
  node?: Json<SavedFlowGraph> // by `type`
  appCategory: AppCategory
  cost: number
  apiCost: number
  state: 0 | 10 | 20 /*unpublished, published, disabled*/
  creationInfo: SizeTag
  sampleImage?: AppSample /*no list shows an app without*/
  coverImage?: { image: Path; cover?: Path }
  styleArr: Style[]
  digitalAvatar?: DigitalAvatar
  labels: (Label & { color?: string })[]
  userScene?: UserScene
  source?: 'Hot' | 'Recent' | 'New' | 'For you'
  aiRecTraceInfo?: string
  pubInfo?: PubInfo | null
}
export type Publication = {
  id: PublicationId
  name: string
  resource: Application
  relatedImages: AppSample[]
  user: Author
  publishDate: DateText
  isFavored: boolean
  favoriteTotal: number
  commentTotalNum?: number
  shareTotal: number
  forkTotal: number
  useTotal: number /*all runs*/
  generateTotal: number
  downloadTotal: number // the CALLER's, they lock the app
  userScene?: UserScene
  vipTag?: 1 /*members only*/
  visibility: 0 | 10 /*all, author*/
  auditState: 0 | 10 /*new, approved*/
  existsFeedback: boolean
  bigDataTags?: string[]
  vavuzeCoverImage?: Path
  vavuzeDefaultCoverImage?: Path
  forkFrom?: { id: ApplicationId; shortId: ShortId; name: string }
  seo?: Seo & {
    coverImgTitle: string
    keyFeatures: Record<string, string>
    faqs: Record<string, string>
    mergeImages: string[]
  }
}
export type Seo = { title: string; description: string; appendTitle: string }
export type PubInfo = Pick<
  Publication,
  | 'auditState'
  | 'generateTotal'
  | 'downloadTotal'
  | 'userScene'
  | 'favoriteTotal'
  | 'isFavored'
  | 'publishDate'
  | 'relatedImages'
> & { appTypeId?: Id }
export type OwnApp = Application & {
  pubId?: PublicationId
  useTotal: number
  updateDate: DateText
  isPin: boolean
  vipState: 0 | 10
  user: UserBrief
} // profile row
export type ApplicationDetail = Application & {
  audioArr: AudioTemplate[]
  actionTemplateArr: ActionTemplate[]
  forkFromId?: ApplicationId
  passTest: boolean // true = needs a test run
  revision?: Id | '' // its last save
  couldTranslate: { description: boolean; videoGen: boolean }
} // pubInfo null = never published
export type AppQuery = PageQuery & {
  selected?: boolean
  sortType: 101 | 1 | 11 | 105 | '' /*popular, new, curated, style, most run*/
  labelId?: Id | ''
  keyword?: string
  topicId?: Id
  styleTypeId?: Id
  appTypeId?: Id
  aeoGroupingId?: string
  targetAppIdForSlideFilterList?: ApplicationId
  firstPageForSlideFilterList?: boolean
  showCommentTotalNum?: true
  showFollow?: true
}
export type SaveBody = {
  appId: ApplicationId
  name: string
  form?: Json<FormItem[]>
  needTest?: boolean
  revision?: Id // names this save; made by the client
  builtOn?: Id | '' // the save that it has seen; refused if there is a newer one
  digitalAvatarId?: Id // form app
  node?: Json<SavedFlowGraph>
  nodeInfo?: { sourceImageId: Id | ''; targetImageId: Id | '' }
} // workflow app; the final mark moved
export type PublishBody = {
  appId: ApplicationId
  imageId: Id
  themeColor: string
  publishPost: boolean
  postReq?: { content: string; topicIds: Id[] }
  classify?: string
  visibility?: 10
}
export type VavuzeBlock = {
  id: Id
  name: string
  type: '1' | '2' /*row, banners*/
  weight?: number /*rows, high first*/
  position?: number /*rows before a banner*/
  pubRespList: Publication[]
}
export type AppCollection = {
  id: Id
  name: string
  summary?: string
  image: Path
  pubTotal: number
  pubRespList: Publication[]
} // topics/
export type Gallery = {
  id: Id
  name: string
  type: 3 | 4 | 5 /*apps, face-swap templates, chatbot*/
  capabilityCategoryType?: number /*1 AI video*/
  resourceList: (Publication | FaceSwapTemplate)[]
  countryList: { id: Id }[]
}
export type UserSceneItem = {
  id: Id
  coverUrl: RootPath
  resourcePubId: PublicationId
  userScene: UserScene
  resource: Publication
}
export type Banner = {
  id: Id
  image: Path
  secondImage?: Path
  url: string
  mainTitle?: string
  subTitle?: string
}
export type RankedApp = Publication & UserBrief & { pubName: string; useTotalForInc: number }
export type RankedBuilder = {
  id: UserId
  userName: string
  userImage: string
  appTotal: number
  useTotal: number
  useTotalForInc: number
}
