// The records that the server and the client exchange, declared once for both.
// Fields without `?` are always sent; unknown extra fields pass through.

// texts, envelope, paging
export type Id = string // 19 digits: every stored record
export type ShortId = string // 4-6 of a-z 0-9, one digit at least: apps, images, posts
export type TraceId = string // one run; also the id of its room
export type Json<_T> = string // JSON text of _T
export type Ms = number // epoch
export type DateText = string // "YYYY-MM-DD HH:mm:ss", wall clock of UTC+8
export type Day = string // "YYYY-MM-DD"
export type FileName = string
export type Folder = string // below the static base: no "/" in front, "/" at the end
export type Path = string // folder and file below the static base, no "/" in front
export type RootPath = string // the same with "/" in front
export type SizeTag = string // holds "size:W*H"
export type Origin = string // "100000" this build, "40000" web plans, "50000" API plans
export type ApiResponse<T = null> = { code: number; msg: string; msg_cn: string; key: null; data: T }
export type PageInfo = {
  lastValue: string
  hasMore: boolean
  pageSize: number
  pageNum?: number
  total?: number
  firstValue?: string
  dataSourceCode?: string
} // newest item (follow feed); source of the page (scenes)
export type ListPage<T> = { list: T[]; page: PageInfo }

// user, rights, credits, plans
export type UserBrief = { userId: Id; userName: string; userImage: string } // file in /assets/user/image/, https address or "-"
export type FollowType = 0 | 10 | 20 | 30 // none, follows me, I follow, both
export type Author = UserBrief & { followType?: FollowType; forbiddenFollow?: boolean }
export type PublicUser = Author & {
  introduce: string
  userMember: { paidVip: boolean; freeTrailVip: boolean }
}
export type UserInfo = UserBrief & {
  tourist: boolean
  introduce: string
  email: string
  phone: string
  createDate: DateText
  invitationCode: string
  appTotal: number
  workTotal: number /*posts*/
  whiteType: (70 | 80 | 101 | 106 | 121)[] // reviewer, canvas templates, face-swap apps, long video, filter class
  annex: { countryId: Id }
  curReqInfo: { countryId: Id; countrySupportLanguageList: string[] /*"ar_SA"*/ }
}
export type LoginBody = {
  deviceId?: string
  operate?: 0 | 1 /*switch, bind the guest*/
  email?: string
  phone?: string
  password?: string /*MD5 hex*/
  code?: string
  credential?: string
  raw?: 'true'
  invitation?: string
  encryption?: string /*install referrer*/
}
export type LoginReply = {
  userId: Id
  tourist: boolean
  register: boolean
  newBind: boolean
  isLoginFromFreeze: boolean
  code?: 110008 | 110023
} // e-mail unknown; guest not bindable
export type CreditBucket = {
  type: 'free' | 'paid' | 'one_time'
  original: number
  total: number
  freeze: number
  effective: number /*spendable*/
}
export type Level = 'Free' | 'Lite' | 'Basic' | 'Pro' | 'Mega' | 'Premium' | 'Standard' | 'Plus' | 'Op' // Op: one-time
export type BillInterval = 'Wk' | 'Mo' | 'Qr' | 'Yr' | 'Op-Wk' | 'Op-Yr' | 'Once'
export type PayChannel = 'google' | 'apple' | 'onerway'
export type BenefitType =
  | 'FREE_CREDIT_DAY'
  | 'NO_ADVERTISES'
  | 'NO_WATERMARK'
  | 'IMAGE_ENHANCEMENT'
  | 'GIVING_CREDIT'
  | 'FEATURE_APP'
  | 'CREDIT_NO_LIMITED'
export type BillingInfo = {
  exist: boolean
  level: Level
  billInterval?: BillInterval
  cancel: boolean
  hasSubscribed: boolean
  hasSubscribeOnHold: boolean
  startDate: Ms
  firstStartDate: Ms
  endDate: Ms
  resetDate: Ms
  currentChannelPriceId: string
  lastChannelPriceId: string
  currentPaymentId: string
  channel: PayChannel | null
  channelCode: Origin | null
  currentHoldSubscription: { channelCode: Origin } | null
  lastExpiredSubscription: { channel: PayChannel; billInterval: BillInterval } | null
}
export type InvitationInfo = {
  invitationConfig: { inviteRewardVal: number; invitedRewardVal: number }
  inviteReward: { num: number; sum: number }
  countInviteAndActivation: number
}
export type UserProperty = {
  subscribeContent: BillingInfo
  detailList: CreditBucket[]
  invitationInfo: InvitationInfo
  currentBenefits: { type: BenefitType }[]
  currentMember: { level: number /*90 limited trial*/; userMemberRecord: { endDate: Ms } } | null
}
export type Price = {
  id: Id
  productId: Id
  priceKey: string
  levelName: Level
  billInterval: BillInterval
  amount: number
  originalAmount: number // cents
  currency: string /*"usd"*/
  discount: string /*"0" none*/
  channel: PayChannel
  coverImg?: Path
}
export type Product = {
  productKey: string
  name: string /*API: "x-y-Mo|Yr[-Once]"*/
  count: number
  memberResp?: { benefits: { type: BenefitType; name: string }[] }
  prices: Price[]
}
export type ProductList = { countryGroupName: string /*"T3" low prices*/; products: Product[] }
export type BehaviorQuery = {
  businessType?: 'ORVO'
  theme: 'behaviour' | 'commercial'
  action: string
  properties: Record<string, unknown> /*`expr` or plain values*/
}

// apps
export type AppCategory = '0' | '1' | '2' | '3' // image, video, face swap, short film; always text
export type UserScene = 10 | 11 | 30 | 31 | 40 | 50 // emoji, ID photo, creator, dress-up, activity, builder
export type Label = { id: Id /*never "100", "101"*/; name: string; packageType?: number }
export type AppSample = {
  id: Id
  appId: Id
  appVersionId: Id
  image: FileName
  cover?: FileName
  creationInfo: SizeTag
  param: Json<GenerateParams | NodeParams>
  themeColor: string /*"aabbcc"*/
}
export type Application = {
  id: Id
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
  id: Id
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
  forkFrom?: { id: Id; shortId: ShortId; name: string }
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
  pubId?: Id
  useTotal: number
  updateDate: DateText
  isPin: boolean
  vipState: 0 | 10
  user: UserBrief
} // profile row
export type ApplicationDetail = Application & {
  audioArr: AudioTemplate[]
  actionTemplateArr: ActionTemplate[]
  forkFromId?: Id
  passTest: boolean // true = needs a test run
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
  targetAppIdForSlideFilterList?: Id
  firstPageForSlideFilterList?: boolean
  showCommentTotalNum?: true
  showFollow?: true
}
export type PageQuery = { pageSize?: number; pageNum?: number; lastValue?: string }
export type SaveBody = {
  appId: Id
  name: string
  form?: Json<FormItem[]>
  needTest?: boolean
  digitalAvatarId?: Id // form app
  node?: Json<SavedFlowGraph>
  nodeInfo?: { sourceImageId: Id | ''; targetImageId: Id | '' }
} // workflow app; the final mark moved
export type PublishBody = {
  appId: Id
  imageId: Id
  themeColor: string
  publishPost: boolean
  postReq?: { content: string; topicIds: Id[] }
  classify?: string
  visibility?: 10
}
// stored form
export type SizeId = '1' | '2' | '3' | '4' | '5' | '6' | '7' // 1024x1024 768x1024 512x1024 1024x768 1024x512 1024x576 576x1024
export type CnetSetting = { cnetId: string; strength: number /*0.5-10*/; disabled: boolean }
export type DescriptionInput = {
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
export type Clip = Partial<Media> & { startMs: number; durationMs: number }
export type Sized = Media & { extra: { width: number; height: number } }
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
      maskBox: number[][] /*x y w h*/
      cnets: CnetSetting[]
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
  resourcePubId: Id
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
  id: Id /*user*/
  userName: string
  userImage: string
  appTotal: number
  useTotal: number
  useTotalForInc: number
}

// runs
export type ImageRef = { imageUrl: FileName; path?: Folder }
export type ItemRef = ImageRef & { id: string }
export type VideoSpecs = { resolution: 1 | 2 | 3 } // SD, HD, FHD
export type GenerateParams = {
  appId?: Id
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
  appId: Id
  versionId: Id
  nodeParam: { id: string /*input node*/; param: Json<ImageRef | { text: string }> }[]
}
export type RunBody = (GenerateParams | NodeParams) & {
  newDag: true
  async?: true
  postParam?: { postId: Id; userId: Id /*author*/ }
}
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
  id: Id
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
  appId: Id
  appVersionId: Id
  pubId: Id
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
export type HistoryImage = { id: Id; path: RootPath; image: FileName; appId: Id; appVersionId: Id }
export type SimilarStyles = {
  recommends: RecommendedAppCard[]
  abTestGroup: 'OnlineA' | 'OnlineB' | 'TestA' | 'TestB'
  canGeneration: boolean
}
export type RecommendedAppCard = {
  appId: Id
  shortId: ShortId
  name: string
  sampleImage: AppSample
  user: UserBrief
  useTotal: number
  source: 'recommend'
  componentFilter: boolean
  recommendAppId: Id
  aiRecTraceInfo: string
}
export type TaskNotifyMessage = {
  taskCreate?: (Task & { isHidden: boolean })[]
  taskState?: Task[]
  taskDelete?: { taskId: Id }[]
  imagePublish?: ResultImage[]
  imageDelete?: { imageId: Id }[]
  unReadInfoResp?: { count: number }
  postPublish?: Post[]
}
export type JobResult = { traceId: TraceId; imageResp: ResultImage[]; audioGenerateFailed?: boolean }
export type OptimizeResult = {
  traceId: TraceId
  imageResp: {
    id: Id
    sourceId: Id /*plain picture*/
    imageId: Id
    appId: Id
    appVersionId: Id
    image: FileName
  }
}
export type NodeResult = JobResult & {
  nodeId: string
  llmResp: { id: string /*output port*/; text: string; state: 0 | -1 }[]
}

// posts, topics, comments, follows, messages
export type Post = {
  id: Id
  shortId: ShortId
  content: string
  contentOriginLanguage?: string /*"pt_BR"*/
  publishDate: DateText
  user: Author
  isLiked: boolean
  likeTotal: number
  shareTotal: number
  useTotal: number /*runs from it*/
  commentTotalNum: number
  aiRecTraceInfo?: string
  subjects: Label[]
  resources: { type: 1; resource: GalleryImage & Partial<ReviewInfo> }[]
}
export type PostBody = {
  content?: string /*<= 500*/
  resources: { type: 1; imageId: Id; themeColor?: string }[]
  topicIds: Id[]
  publishToComment?: boolean
  commentReq?: { objType: 11; objId: Id }
}
export type Topic = {
  id: Id
  name: string
  description: string
  image: RootPath
  top: boolean
  posts: Post[]
  allAppUseTotal: number
  publishDate: DateText
} // subject/
export type Comment = {
  id: Id
  content: string /*HTML-escaped, typed [ ] as &#91; &#93;, stickers "[name-A]"*/
  images: RootPath[]
  imageId?: Id
  user: UserBrief
  createDate: DateText
  likeTotal: number
  isLiked: boolean
  languageType: string /*"en_US"*/
  replyComment?: { id: Id; user: { userName: string } }
  subComments: Comment[]
  subCommentHasMore: boolean
  replyCount: number
}
export type FollowUser = Author & { id: Id; introduce: string }
export type FoundUser = {
  id: Id /*user*/
  name: string
  image: string
  followType?: FollowType
  forbiddenFollow: boolean
  publishAppTotal: number
  followerTotal: number
}
export type UserBanner = Record<
  | 'followingTotal'
  | 'followerTotal'
  | 'postLikedTotal'
  | 'favoredTotal'
  | 'usedTotal'
  | 'publishedFilterTotal',
  number
>
export type Gone = { userId: Id; deleted: 0 | 1; state: 0 | 10 | 20 }
export type Note = {
  id: Id
  content: string
  images: RootPath[]
  deleted: 0 | 1
  status: number /*0 normal*/
}
export type Message = {
  id: Id
  type: 1 | 2 | 3 /*like, comment, follow*/
  resType: '10' | '20' | '30' | '40' /*app, user, post, comment*/
  resId: Id
  readState: 0 | 1
  createDate: DateText
  from: UserBrief
  post: (Gone & { shortId: ShortId; images: RootPath[] }) | null
  publication: (Gone & { id: Id; image: RootPath }) | null
  comment: Note | null
  replyComment: Note | null
  replyCommentUser: { userName: string } | null
}
export type SearchBody = Partial<
  Record<'appPageData' | 'postPageData' | 'userPageData' | 'recAppPageData' | 'recPostPageData', PageQuery>
> & {
  query: string
  tabType: 2 | 3 | 4 /*apps, posts, users*/
  sortType: 0 | 1 | 2 /*popular, most run, new*/
}
export type SearchReply = {
  query: string /*in English*/
  appInfo: ListPage<Publication>
  postInfo: ListPage<Post>
  userInfo: ListPage<FoundUser>
  appRecommendInfo: { list: Publication[] }
  postRecommendInfo: { list: Post[] }
}
export type ReportBody = {
  type: 1 | 2 | 3 | 4 /*app, user, post, picture*/
  resourceId: Id
  authorId: Id
  feedbackType: number /*7 none*/
  reasonCode?: number
  reasonText?: string
  appOrigin: '20001'
}

// commerce, rewards
export type OrderBody = {
  productId: Id
  lineItem: { productId: Id; priceId: Id; quantity: 1 }
  successUrl?: string
  cancelUrl?: string
  onerwayParam: Record<string, unknown>
}
export type OrderReply = {
  paymentId: string
  orderId?: string
  channelUserId?: string /*app*/
  transactionId?: string
  orderInfo?: { amount: number }
  priceInfo?: { billInterval: BillInterval } /*web*/
  redirectUrl?: string
}
export type PaymentMessage = {
  type:
    | 'subscription_create_perform'
    | 'subscription_cycle_perform'
    | 'subscription_upgrade_perform'
    | 'other'
    | 'not_subscription_perform'
  subscribeContent: BillingInfo & { paidTotalAmount: number /*cents*/; paidCurrency: string }
}
export type RewardLog = {
  continuousDays: number
  cycleInfos: { count: number; dayForWeek: number }[] /*7*/
  remainingDaysToFreeTrailMember: number
  totalNumber: number
}
export type RewardRecord = {
  id: Id
  type: RewardType
  value: number
  unit?: string
  resourceType?: number /*40: second icon*/
  reason?: string
  createDate: DateText
  expireDate?: DateText
  invitationInfo?: InvitationInfo
  resource?:
    | Publication
    | Omit<HistoryImage, 'path'>
    | { inviteUserId: Id; inviteUserName: string; inviteUserImage: string }
}
export type RewardType =
  | 0
  | 1
  | 4
  | 5
  | 9
  | 10
  | 30
  | 100
  | 101
  | 102 // register, login, desktop icon, check-in, app approved, app featured, image picked, invited, inviter, invite phase
  | 200
  | 201
  | 202
  | 203
  | 204
  | 205
  | 206
  | 207
  | 208
  | 209 // system, ph, rating, Standard, Plus, check-in, annual gift, taken back, credit pack, taken back

// uploads, avatars, templates
export type UploadType =
  | 5
  | 12
  | 101
  | 102
  | 104
  | 105
  | 106 // user picture, face, image, mask, video, LLM image, canvas
  | 301
  | 302
  | 303
  | 305
  | 310
  | 311
  | 312
  | 321
  | 322 // template video, its cover, first frame, motion video, cut-out, recolour, clear, background, its cut-out
export type StoredFile = { filename: FileName; path: Folder }
export type RecentImage = StoredFile & { id: Id }
export type DigitalAvatar = {
  id: Id
  originImage: FileName
  state: 0 | 1 /*being made, ready*/
  taskId: TraceId
  userId: Id
}
export type FaceSwapTemplate = {
  id: Id
  name: string
  url: Path
  coverUrl: Path
  width: number
  height: number
  useCount: number
  generateTotal: number
  downloadTotal: number
  source: 0 | 1 /*catalogue, own*/
}

// chatbot
export type ChatbotCharacter = {
  id: Id
  type: 0 | 1 | 2 /*official, custom, web*/
  state: 0 | 1 /*disabled, normal*/
  name: string
  introduction: string
  avatar: Path
  background: Path
  image?: Path
  personaId: Id
  personaType: string
  urlName: string
  width: number
  height: number
  prologue?: string
}
export type ChatbotMessage = {
  id: Id
  conversationId: Id
  role: 'user' | 'model' | 'system' /*picture*/
  contentType: 'text' | 'thumbnail' | 'image'
  content: string /*DRAFT: JSON {startTime ms, processTime s}*/
  state: 'SENDING' | 'WAITING' | 'SUCCESS' | 'FAILURE' | 'DRAFT'
  readState: 0 | 1
  createTime: Ms
  visible?: boolean
  previousMessageId?: Id
  isExceed?: boolean
  extra?: { taskType: 20 | 21; cover?: Path }
}
export type ChatbotConversation = {
  id: Id
  chatbot: ChatbotCharacter
  name: string
  avatar: Path
  history: ChatbotMessage[] /*newest first*/
  recentDate: DateText
  unReadCount: number
  enableSendPhoto: boolean
}
export type ChatbotCreditInfo = { creditCost: number; freeUsed: number; freeLimit: number }
export type ChatbotGuide = {
  chatbotId: Id
  conversationId: Id
  name: string
  avatar: Path
  content: string
  isRecall: boolean
  type: number
  personaId: Id
  personaType: string
}
export type SendAck = {
  errorCode?: number /*850102 reply limit, 810012 no credits*/
  message: Partial<ChatbotMessage>
  replyId: Id
}
export type ChatbotPush = {
  message: ChatbotMessage
  daily: ChatbotCreditInfo
  conversationAvatar?: { id: Id; avatar: Path }
}

// workflow graph, canvas
export type SavedFlowGraph = {
  vertexes: FlowVertex[]
  edges: { id: string; from: string; to: string; fromItem: string; toItem: string }[]
} // nodes, ports
export type FlowPort = {
  id: string /*main output: "out_" + node id*/
  type: '10' | '20' | '30' /*image, text, video*/
  title?: string
  text?: string
  imageUrl?: FileName
  path?: Folder
  position?: number
  cnetId?: string
}
export type FlowPrompt = { id: string; text: string; inputs: { id: string; title: string; color: string }[] }
export type FlowVertex = {
  id: string
  title: string
  type: '1010' | '1020' | '2010' | '2020' | '2040' | '2050' | '2060' // image in, text in, image, LLM, canvas, video, stitcher
  isFinal?: boolean
  input: FlowPort[]
  output: FlowPort[]
  extra: Json<{
    position: { x: number; y: number }
    width: number
    exampleList?: string[]
    colors: Record<string, string>
  }>
  form?: Json<FormItem[]>
  canvasInfo?: { size: { w: number; h: number }; canvasJson: Json<CanvasNode> }
  llmInfo?: {
    prompt: FlowPrompt | null
    images: (ItemRef & { title: string })[]
    outputConfig: { id: string; title: string; description: string; defaultContent?: string }[]
  }
  videoInfo?: {
    prompt: FlowPrompt | null
    selectAudioId: Id | ''
    useAi: boolean
    duration: string /*"2"-"7"*/
    frames: ItemRef[]
    action: { selectId?: Id | null }
  }
  mergeInfo?: { selectAudioId: Id | ''; seq: ItemRef[] }
}
export type CanvasNode = { className: string; attrs: Record<string, unknown>; children?: CanvasNode[] } // root "Layer", first child the artboard "Vindral:background:rect"
export type CanvasTemplate = {
  id: Id
  name: string
  size: 1 | 2 | 3 | 4 | 5 /*1024x1024 768x1024 576x1024 1024x768 1024x576*/
  coverImage: FileName
  isFavored: boolean
  content?: Json<{ json: Json<CanvasNode>; input: FlowPort[] }>
}

// developer API, blog
export type ApiKeyRecord = { id: Id; apiKey: string; createDate: DateText; generateNum: number }
export type PaymentDashboard = {
  currentProduct: string /*"Free", or lines*/
  currentExpireDate: DateText
  remainPoints: number
  usedPoints: number
}
export type Payment = { paidMethod: string; paidAmount: number /*cents*/; paidUnit: string }
export type PaymentRecord = Payment & { id: Id; paidTime: DateText }
export type InvoiceData = Payment & { paidDate: string; buyer: string; description: string }
export type ApiAction = 'Form Filter' | 'Node Filter' | 'Enhance' | 'Image to video'
export type UsageStatistics = {
  creditConsumption: number
  apiRequestTimes: number
  statisticList: { consumeDate: Day; list: { resource: ApiAction; credit: number; times: number }[] }[]
}
export type UsageRecord = {
  value: Id
  requestDate: DateText
  shortId: ShortId | ''
  integral: number
  code: number
  action: ApiAction | ''
}
export type BalanceWarningSetting = {
  email: string
  phone: string
  threshold: number | string /*0: never saved*/
  open: boolean
  location: 1 | 2 /*China, elsewhere*/
}
export type BlogArticle = {
  aId: string
  urlName: string
  urlImage: string
  title: string
  category: string
  intro: string
  updateDate: number /*s or ms*/
}
