/*
 * Gives the types of the world's written content and reads it from JSON files, one for each top
 * key of `Catalogue`. `readCatalogue` goes through the list of parts and has `readPart` load each
 * one, moving dates in the raw text before parsing. Many records refer to each other by id or
 * short id, so whoever uses them looks the other record up. The parsed JSON is only cast to these
 * types: a missing field or a dangling id is not noticed here.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Label, UserScene } from '#/foundation/api/records/apps'
import type { DateText, Id, Ms, ShortId } from '#/foundation/api/records/common'
import type { ControlNet, FormItem, SizeId, Style } from '#/foundation/api/records/forms'
import type { UserInfo } from '#/foundation/api/records/people'
import type { BenefitType, BillInterval, Level, Product, RewardType } from '#/foundation/api/records/plans'
import type { SavedFlowGraph } from '#/foundation/api/records/workflows'
import type { StoreOffer } from '../store/localPrices'
import { dateText, timeOf } from '../util/clock'

// The content that the world opens with, as it is written in world/*.json. Its README explains the fields.

export type SceneWords = { seed: number; prompt: string; size?: SizeId }

export type StoredSample = {
  id: Id
  image: string
  cover?: string
  seed: number
  size: SizeId
  style: Id
  themeColor: string
  with: string[]
  prompt: string
}

export type StoredApp = {
  id: Id
  versionId: Id
  /** Missing where nobody has published it yet. */
  pubId?: Id
  shortId: ShortId
  name: string
  userId: Id
  summary: string
  description: string
  labels: Id[]
  /**
   * The compiler does not tie this to `form` and `node` below: both are optional, whichever type
   * is written, so readers have to allow for undefined.
   */
  type: 'form' | 'node'
  formVersion: number
  appCategory: '0' | '1' | '2' | '3'
  cost: number
  useTotal: number
  favoriteTotal: number
  shareTotal: number
  publishDate: DateText
  /**
   * Either the items themselves or a string, so check which it is before walking through it.
   */
  form?: FormItem[] | string
  node?: SavedFlowGraph
  samples: StoredSample[]
  userScene?: UserScene
  /** Its pictures have the shape of the given photo, not one of the usual sizes. */
  keepsShape?: true
  vipTag?: true
  /** The client's tools run it; no list shows it. */
  isTool?: true
  /** Published once, and taken back. */
  isWithdrawn?: true
  /** Only its creator sees it. */
  isPrivate?: true
  pinDate?: DateText
  /** The app that it is a remix of; it stands further up. */
  forkedFrom?: ShortId
  tags?: string[]
}

type StoredPlan = {
  level: Level
  exist: boolean
  hasSubscribed: boolean
  priceKey?: string
  lastPriceKey?: string
  billInterval?: BillInterval
  startDate?: DateText
  resetDate?: DateText
  endDate?: DateText
}

/**
 * Creators and accounts both have this shape. Fields such as `email`, `password` and `credits` are
 * optional, so code that reads one has to cope with a user that lacks it.
 */
export type StoredUser = {
  userId: Id
  userName: string
  introduce: string
  country?: string
  picture: SceneWords
  followerTotal: number
  followingTotal?: number
  paidVip?: boolean
  createDate: DateText
  follows?: Id[]
  tourist?: boolean
  deviceId?: string
  email?: string
  password?: string
  invitationCode?: string
  credits?: { free: number; paid: number; one_time: number }
  plan?: StoredPlan
  trial?: { level: number; endDate: DateText }
  avatars?: { id: Id; originImage: string; state: 0 | 1; taskId: string }[]
  whiteType?: UserInfo['whiteType']
  likes?: { apps: ShortId[]; posts: ShortId[] }
}

export type StoredPicture = { picture: ShortId; with: string[]; size?: SizeId; seed: number }

/**
 * The first picture lies in the post itself, as the fields of `StoredPicture`, and `second` holds
 * another of the same shape. Code that goes through a post's pictures has to take the post and
 * then `second`, if there is one.
 */
export type StoredPost = StoredPicture & {
  id: Id
  shortId: ShortId
  userId: Id
  app: ShortId
  /** A second picture, made with the same app. */
  second?: StoredPicture
  content: string
  contentOriginLanguage?: string
  en?: string
  publishDate: DateText
  likeTotal: number
  useTotal: number
  subjects?: Id[]
}

type StoredLine = { content: string; languageType?: string; en?: string }
/**
 * Answers nest as comments of the same type, which sets no limit to the depth; a walk over one
 * level misses those below.
 */
type StoredComment = StoredLine & {
  id: Id
  userId: Id
  createDate: DateText
  likeTotal: number
  subComments?: StoredComment[]
}

/**
 * `labels` is taken out of the API's type and put back as ids; `image` is taken out and not
 * replaced, so a style has only its `covers` here.
 */
export type StoredStyle = Omit<Style, 'image' | 'labels'> & {
  medium: string
  look: string
  palette: string[]
  labels: Id[]
  covers: string[]
  apps: number
  images: number
  updateDate: DateText
}

type StoredMessage = {
  id: Id
  to: Id
  from: Id
  type: 1 | 2 | 3
  /**
   * A string, while `type` above is a number: strict comparison tells '10' from 10, so the JSON
   * has to keep the quotes.
   */
  resType: '10' | '20' | '30' | '40'
  createDate: DateText
  readState: 0 | 1
  post?: ShortId
  app?: ShortId
  comment?: Id
  answers?: Id
  liked?: Id
  gone?: { post?: object; publication?: object; comment?: object }
}

type StoredReward = {
  id: Id
  userId: Id
  type: RewardType
  value: number
  createDate: DateText
  expireDate?: DateText
  unit?: string
  resourceType?: number
  reason?: string
  app?: ShortId
  picture?: ShortId
  user?: Id
}

export type StoredChatbot = {
  id: Id
  type: 0 | 1 | 2
  state: 0 | 1
  name: string
  urlName: string
  introduction: string
  personaId: Id
  personaType: string
  width: number
  height: number
  avatar: SceneWords
  background: SceneWords
  /** Where the character stands in a chat; left out, it is shown as on its card. */
  photo?: string
  prologue: string
  answers: string[]
}

/**
 * A language added here is required at once in `ChatWords` and `ChatLine`, as both are records
 * over this union. The JSON is not checked against them, so its texts have to be added by hand.
 */
export type ChatLanguage = 'en' | 'es' | 'ja' | 'ar'
/** What a message must hold, in each language. */
export type ChatWords = Record<ChatLanguage, string[]>
export type ChatKind =
  | 'greeting'
  | 'who'
  | 'sad'
  | 'glad'
  | 'picture'
  | 'story'
  | 'compliment'
  | 'rude'
  | 'goodbye'
  | 'theme'
  | 'silence'
  | 'unknown'
export type ChatLine = Record<ChatLanguage, string> & {
  chatbot: Id
  kind: ChatKind
  about?: ChatWords
  /** Stories come in parts, from 1. */
  part?: number
}

export type StoredCollection = {
  id: Id
  name: string
  summary: string
  top: boolean
  picture: SceneWords
  publishDate: DateText
  apps: ShortId[]
}

/**
 * A translation is whole: where an article has `ja` or `de`, that holds its own title, intro and
 * body. Both are optional there, while a guide must have its `zh`.
 */
type ArticleText = { title: string; intro: string; body: string[] }
export type StoredArticle = ArticleText & {
  id: Id
  urlName: string
  category: Id
  userId: Id
  cover: SceneWords
  apps: ShortId[]
  updateDate: DateText
  reads: number
  ja?: ArticleText
  de?: ArticleText
}

/** How to make apps; `image` is the article whose picture it shares. */
type StoredGuide = ArticleText & { urlName: string; image: Id; apps: ShortId[]; zh: ArticleText }

/**
 * One shape serves all kinds, so the compiler does not demand a `text` for a 'text' element or a
 * `picture` for an 'image'; whoever draws them has to allow for gaps.
 */
type StoredElement = {
  kind: 'image' | 'text' | 'Rect' | 'RoundedRect' | 'Circle' | 'Star' | 'Triangle' | 'RectMsg'
  x: number
  y: number
  width: number
  height?: number
  rotation?: number
  opacity?: number
  fill?: string
  stroke?: string
  strokeWidth?: number
  cornerRadius?: number
  picture?: SceneWords & { style: Id }
  text?: string
  fontFamily?: string
  fontSize?: number
  fontStyle?: string
  align?: 'left' | 'center' | 'right'
}
export type StoredCanvas = {
  id: Id
  name: string
  size: 1 | 2 | 3 | 4 | 5
  labels: Id[]
  language: string
  background: string
  /** The lowest first. */
  elements: StoredElement[]
}

type LabelKind =
  | 'app'
  | 'post'
  | 'style'
  | 'image'
  | 'faceSwap'
  | 'sound'
  | 'action'
  | 'emoji'
  | 'background'
  | 'idPhoto'
  | 'dressUp'
  | 'template'

export type Catalogue = {
  apps: {
    paths: { photos: string; clips: string }
    photos: Record<string, { seed: number; size: SizeId; prompt: string; faces?: number[][] }>
    clips: Record<string, { seed: number; width: number; height: number; seconds: number; prompt: string }>
    apps: StoredApp[]
  }
  users: { creators: StoredUser[]; accounts: StoredUser[] }
  posts: { posts: StoredPost[] }
  comments: {
    /**
     * Keyed by the post's short id, not its long one. The type promises a list for any key, but
     * looking up a post that has no entry gives undefined.
     */
    posts: Record<ShortId, StoredComment[]>
    apps: Record<ShortId, StoredComment[]>
    /** What each creator says to a new post and to a comment. */
    reactions: { userId: Id; post: StoredLine; answer: StoredLine }[]
  }
  styles: {
    /** Every style shows these beside its own covers, so that styles can be compared. */
    scenes: string[]
    styles: StoredStyle[]
    controlNets: (ControlNet & { version: number })[]
    sounds: { id: Id; name: string; filePath: string; seconds: number; labels: Id[] }[]
    actions: {
      id: Id
      name: string
      labels: Id[]
      prompt: string
      audios: Id[]
      cover: string
      useCount: number
      selected: boolean
      updateDate: DateText
    }[]
  }
  labels: {
    categories: { id: Id; code: string; name: string }[]
    /**
     * A kind may have no list at all, so reading one needs a fallback.
     */
    labels: Partial<Record<LabelKind, (Label & { color?: string })[]>>
    postLabelOfCategory: Record<Id, Id>
    selected: ShortId[]
    topics: {
      id: Id
      name: string
      description: string
      picture: SceneWords
      top: boolean
      publishDate: DateText
      apps: ShortId[]
    }[]
    searches: { hot: string[]; guess: string[] }
  }
  home: {
    topicLists: { id: Id; name: string; type: '1'; weight: number; apps: ShortId[] }[]
    bannerLists: {
      id: Id
      name: string
      type: '2'
      position: number
      apps: { app: ShortId; picture: SceneWords }[]
    }[]
    banners: {
      id: Id
      bannerType: number
      mainTitle: string
      subTitle: string
      url: string
      picture: SceneWords
    }[]
  }
  plans: {
    countryGroupName: string
    app: Product[]
    web: Product[]
    api: Product[]
    retired: {
      priceKey: string
      levelName: Level
      billInterval: BillInterval
      amount: number
      count: number
      currency: string
    }[]
    store: { subscriptions: StoreOffer[]; oneTime: StoreOffer[] }
    levels: { level: string; limit: number; benefits: BenefitType[] }[]
  }
  chatbots: {
    daily: { freeLimit: number; creditCost: number }
    personas: { id: Id; name: string; collections: { id: Id; name: string; apps: ShortId[] }[] }[]
    chatbots: StoredChatbot[]
    /** Those in front are looked for first. */
    kinds: { kind: ChatKind; about?: ChatWords }[]
    lines: ChatLine[]
  }
  rewards: {
    cycle: { dayForWeek: number; count: number }[]
    grants: Record<
      | 'register'
      | 'daily'
      | 'addDesktop'
      | 'invited'
      | 'invite'
      | 'invitePhase'
      | 'rate'
      | 'yearOfPlus'
      | 'appFeatured'
      | 'picturePicked',
      number
    >
    records: StoredReward[]
  }
  messages: { messages: StoredMessage[] }
  collections: { collections: StoredCollection[] }
  articles: { categories: { id: Id; name: string }[]; articles: StoredArticle[]; guides: StoredGuide[] }
  canvases: { labels: Label[]; templates: StoredCanvas[] }
  templates: { templates: { id: Id; name: string; seed: number; label: Id; useTotal: number }[] }
}

/**
 * The moment that stands for the opening in the written dates. Changing it moves the whole content
 * against the real clock; dates written after it lie in the future when the world opens.
 */
const ANCHOR: DateText = '2026-01-01 12:00:00'
/**
 * Only a whole string in this form counts, quotes included: a date within a longer sentence, or
 * one without its time, stays as written.
 */
const QUOTED_DATE = /"(\d{4}-\d\d-\d\d \d\d:\d\d:\d\d)"/g
/**
 * A misspelt name fails to compile, a forgotten one does not: the cast in `readCatalogue` hides
 * it, and the part is undefined when it is used. A new part needs its key in `Catalogue`, its name
 * here and its JSON file.
 */
const PARTS: (keyof Catalogue)[] = [
  'apps',
  'users',
  'posts',
  'comments',
  'styles',
  'labels',
  'home',
  'plans',
  'chatbots',
  'rewards',
  'messages',
  'collections',
  'articles',
  'canvases',
  'templates',
]

/** Reads the written content with all its dates moved, so that the world is as fresh as on its first day. */
export function readCatalogue(openedAt: Ms): Catalogue {
  return Object.fromEntries(PARTS.map(part => [part, readPart(part, openedAt)])) as Catalogue
}

/**
 * The dates it finds all move by the same span, so the distances between them stay. Opened ten
 * days after the anchor, a date two days before the anchor lands eight days after it, still two
 * days before the opening.
 */
export function readPart<Part extends keyof Catalogue>(part: Part, openedAt: Ms): Catalogue[Part] {
  const shift = openedAt - timeOf(ANCHOR)
  // The match takes in both quotes, so they are put back; without them the text would no longer be
  // JSON.
  const moveDate = (_match: string, date: DateText) => `"${dateText(timeOf(date) + shift)}"`
  const file = join(import.meta.dirname, '../world', `${part}.json`)
  // Moving dates in the text reaches them at any depth without knowing the fields. A missing or
  // broken file throws here and stops `readCatalogue` as a whole.
  return JSON.parse(readFileSync(file, 'utf8').replace(QUOTED_DATE, moveDate))
}
