import type { AppCategory, AppSample, UserScene } from '#/foundation/api/records/apps'
import type { ChatbotCharacter, ChatbotMessage } from '#/foundation/api/records/chats'
import type {
  DateText,
  Day,
  FileName,
  Folder,
  Id,
  Json,
  Ms,
  Path,
  ShortId,
  SizeTag,
  TraceId,
} from '#/foundation/api/records/common'
import type { DigitalAvatar, FaceSwapTemplate, RecentImage, StoredFile } from '#/foundation/api/records/files'
import type { UserInfo } from '#/foundation/api/records/people'
import type { BillingInfo, CreditBucket, PayChannel, RewardType } from '#/foundation/api/records/plans'
import type { CreatorDay } from '#/foundation/api/records/posts'
import type { SourceType, TaskState, TaskType } from '#/foundation/api/records/tasks'
import type { CanvasTemplate } from '#/foundation/api/records/workflows'
import type { Sheet } from '../canvases/drawSheet'
import type { Flow } from '../flows/Flow'
import type { Process } from '../pictures/processPicture'
import type { Sketch } from '../pictures/Sketch'

// What the platform remembers. Everything here is plain data, so that the whole world fits into one file.

export type Bucket = CreditBucket['type']

export type Likes = {
  apps: Id[]
  posts: Id[]
  images: Id[]
  comments: Id[]
  styles: Id[]
  canvases: Id[]
}

export type User = {
  id: Id
  name: string
  image: FileName
  introduce: string
  email: string
  phone: string
  /** Salted hash of the digest that the client sends; empty where there is no password. */
  password: string
  /** Who this is at the outside sign-in services, as "google:…" */
  outsideIds: string[]
  deviceId: string
  tourist: boolean
  createDate: DateText
  invitationCode: string
  invitedBy?: Id
  whiteType: UserInfo['whiteType']
  isPaidMember: boolean
  /** Deleted accounts sleep until somebody signs in to them again. */
  isFrozen: boolean
  follows: Id[]
  /** People outside this small world. */
  otherFollowers: number
  otherFollowing: number
  credits: Record<Bucket, number>
  plan: BillingInfo
  /** Paid for while a better one ran, with the time that is left of each. */
  plansToCome?: { plan: BillingInfo; left: Ms }[]
  trial?: { level: number; endDate: DateText }
  likes: Likes
  /** Apps that the user has had enough of. Their feeds go without. */
  hiddenApps?: Id[]
  /** Runs and downloads by app: they lock an app for those without a plan. */
  runs: Record<Id, number>
  downloads: Record<Id, number>
  recentImages: RecentImage[]
  /** The newest message when the user last opened the list. */
  seenMessageId: Id
  /** Days (UTC+8) on which the user checked in, newest first. */
  checkIns: string[]
  /** Rewards that are paid once only. */
  obtained: string[]
}

export type App = {
  id: Id
  shortId: ShortId
  versionId: Id
  userId: Id
  name: string
  summary: string
  description: string
  type: 'form' | 'node'
  formVersion: number
  form?: string
  node?: string
  appCategory: AppCategory
  cost: number
  labels: Id[]
  state: 0 | 10 | 20
  samples: AppSample[]
  userScene?: UserScene
  isForMembers: boolean
  createDate: DateText
  updateDate: DateText
  pinDate?: DateText
  digitalAvatarId?: Id
  forkedFrom?: Id
  /** Names its last save. */
  revision?: Id
  /** The content of the last test run: only a change of it opens a new version. */
  testedContent: string
  needsTest: boolean
  /** What the creator has changed since the app was published. */
  draft?: AppContent
  /** What makes a copy differ from the app it was made from, as it was then. */
  copiedEssence?: string
  /** Part of the client's own tools: everybody may run it, no list shows it. */
  isTool?: boolean
  /** What its pictures show, for whoever must be asked first. */
  tags?: string[]
  publication?: {
    id: Id
    publishDate: DateText
    useTotal: number
    favoriteTotal: number
    shareTotal: number
    forkTotal: number
    visibility: 0 | 10
    auditState: 0 | 10
    /** The editors recommend it: cards carry their mark. */
    isPicked?: boolean
  }
}

/** What a creator edits. */
export type AppContent = Pick<
  App,
  'versionId' | 'name' | 'formVersion' | 'form' | 'node' | 'appCategory' | 'cost' | 'digitalAvatarId'
>

export type Image = {
  id: Id
  shortId: ShortId
  userId: Id
  traceId: TraceId
  appId: Id
  appVersionId: Id
  image: FileName
  cover?: FileName
  path?: Path
  /** What it shows, in words. */
  title?: string
  param: string
  creationInfo: SizeTag
  sourceType: SourceType
  themeColor: string
  createDate: DateText
  /** The plain picture of an enhanced one, and the other way round. */
  relatedId?: Id
  isEnhanced: boolean
  isTest: boolean
  /** The picture of a workflow's inner node: no list shows it. */
  isStep: boolean
  isPublished: boolean
  isDeleted: boolean
  likeTotal: number
  shareTotal: number
  downloadTotal: number
  sameTotal: number
}

/** What a run was asked to do; enough to play it again after a restart. */
export type Job = {
  prompt: string
  /** What it will give; a workflow finds out on its way. */
  result?: StoredContent
  flow?: Flow
  /** Where the results' files are put. */
  folder: Folder
  event: 'generate_image' | 'optimize_image' | 'node_app_finish'
  sourceImageId?: Id
  chat?: { conversationId: Id; messageId: Id }
}

export type TaskRow = {
  id: Id
  traceId: TraceId
  userId: Id
  type: TaskType
  state: TaskState
  isRead: boolean
  /** Test runs stay out of the task list. */
  isHidden: boolean
  appId: Id
  appVersionId: Id
  param: string
  creationInfo: SizeTag
  sourceType: SourceType
  seconds: number
  createDate: DateText
  startDate?: Ms
  cost: Partial<Record<Bucket, number>>
  failure?: { code: number; msg: string }
  imageIds: Id[]
  job: Job
}

export type PostRow = {
  id: Id
  shortId: ShortId
  userId: Id
  content: string
  contentOriginLanguage?: string
  /** The English reading of a text in another language. */
  en?: string
  publishDate: DateText
  imageIds: Id[]
  subjects: Id[]
  likeTotal: number
  shareTotal: number
  useTotal: number
}

export type CommentRow = {
  id: Id
  objType: 5 | 11
  objId: Id
  userId: Id
  content: string
  languageType: string
  en?: string
  imageId?: Id
  createDate: DateText
  likeTotal: number
  /** The thread a reply belongs to, and the comment that it answers. */
  rootId?: Id
  answersId?: Id
}

export type MessageRow = {
  id: Id
  to: Id
  from: Id
  type: 1 | 2 | 3
  resType: '10' | '20' | '30' | '40'
  resId: Id
  isRead: boolean
  createDate: DateText
  postId?: Id
  appId?: Id
  commentId?: Id
  answersId?: Id
  /** Fields of things that no longer exist. */
  gone?: { post?: object; publication?: object; comment?: object }
}

export type RewardRow = {
  id: Id
  userId: Id
  type: RewardType
  value: number
  unit?: string
  resourceType?: number
  reason?: string
  createDate: DateText
  expireDate?: DateText
  /** Credits that will expire and are not spent yet. */
  left?: number
  appId?: Id
  imageId?: Id
  invitedId?: Id
}

export type ConversationRow = {
  id: Id
  userId: Id
  chatbotId: Id
  chatbot: ChatbotCharacter
  name: string
  avatar: Path
  messages: ChatbotMessage[]
  recentDate: DateText
  answerCount: number
}

/** What the store of the Android host has sold. */
export type Sale = {
  receipt: string
  productId: string
  basePlanId: string
  /** In cents. */
  amount: number
  currency: string
  /** How long an introductory price holds, where that is shorter than the plan's own time. */
  introDays?: number
  deviceId: string
  /** The money is still on its way. */
  isPending: boolean
}

export type OrderRow = {
  id: Id
  userId: Id
  priceId: Id
  createDate: DateText
  isPaid: boolean
  isUpgrade: boolean
  channel: PayChannel
  sale?: Sale
}

type ApiKeyRow = { id: Id; userId: Id; name: string; apiKey: string; createDate: DateText }
export type ApiCallRow = {
  id: Id
  userId: Id
  keyId: Id
  traceId: TraceId
  requestDate: DateText
  shortId: ShortId
  credit: number
  code: number
}

export type AnalyticsEvent = {
  theme: string
  action: string
  distinct_id: string
  time: Ms
  user_id: string
  properties: Record<string, unknown>
}

/** What lies at an address of the static network. */
export type StoredContent =
  | { kind: 'picture'; sketch: Sketch }
  | { kind: 'processed'; process: Process; of: Path; background?: Path }
  /** A scene of ours; somebody from the photo plays in it, as whom the words say, to the tune of a sound. */
  | { kind: 'clip'; seed: number; photo?: Path; words?: string; tune?: number }
  | { kind: 'clipCover'; seed: number; photo?: Path; words?: string }
  /** A picture that moves as the words say. */
  | { kind: 'film'; photo: Path; words: string; seconds: number; tune?: number }
  /** Such films, one after the other. */
  | { kind: 'joined'; films: Path[]; tune?: number }
  /** A canvas of a workflow with what came into it. */
  | { kind: 'sheet'; sheet: Sheet }
  | { kind: 'faceMask'; width: number; height: number; boxes: number[][]; shades?: number[] }
  | { kind: 'sound'; seed: number; seconds: number }
  /** The cover of a canvas template. */
  | { kind: 'canvas'; id: Id }
  /** Of photos it is known how large they are. */
  | { kind: 'upload'; name: string; type: string; width?: number; height?: number }
  | { kind: 'link'; to: Path }

export type CreatorGains = Omit<CreatorDay, 'dt'>

/** To be raised with every change of the records below: an older kept world is put aside then. */
export const WORLD_VERSION = 8

export type World = {
  version: number
  openedAt: Ms
  /** By how much somebody has moved the platform's clock. */
  clockLead: Ms
  lastId: string
  sessions: Record<string, Id>
  users: Record<Id, User>
  apps: Record<Id, App>
  images: Record<Id, Image>
  tasks: Record<TraceId, TaskRow>
  posts: Record<Id, PostRow>
  comments: Record<Id, CommentRow>
  messages: MessageRow[]
  rewards: RewardRow[]
  orders: Record<Id, OrderRow>
  avatars: Record<Id, DigitalAvatar>
  /** By creator and day: what people here brought them. */
  gains: Record<Id, Record<Day, CreatorGains>>
  templates: Record<Id, FaceSwapTemplate & { userId: Id }>
  canvases: Record<
    Id,
    {
      id: Id
      userId: Id
      name: string
      size: CanvasTemplate['size']
      labels: Id[]
      content: Json<unknown>
      cover: FileName
    }
  >
  conversations: Record<Id, ConversationRow>
  files: Record<Path, StoredContent>
  /** Uploads by user and digest, so that the same file is never sent twice. */
  digests: Record<string, StoredFile>
  /** Who started the small jobs that are no tasks (masks, cut videos), by the id of their room. */
  jobs: Record<string, Id>
  shortLinks: Record<string, string>
  /** How often a term was searched for. */
  searches: Record<string, number>
  codes: Record<string, { code: string; usage: string; until: Ms; attempts: number }>
  mail: { to: string; subject: string; text: string; date: DateText }[]
  events: AnalyticsEvent[]
  reports: { userId: Id; date: DateText; body: unknown }[]
  feedbackApps: Record<Id, Id[]>
  settings: Record<Id, Record<string, unknown>>
  apiKeys: ApiKeyRow[]
  apiCalls: ApiCallRow[]
}
