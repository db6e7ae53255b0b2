/*
 * Turns publications into card data with picture links, texts and sizes worked out in advance. A
 * list first loses the apps without a main sample and has its trace infos saved; then each app's
 * main and related samples become views. What holds for the whole app travels to them in a
 * `SampleContext`. Parameters of node apps are converted to form shape before they are read, so
 * the later steps know only one format.
 */
import { saveTraceInfoList } from '#/analytics/context/loggingContext'
import { collectRefIds } from '#/domain/forms/model/referringItems'
import type { Application, AppSample, Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import {
  appFormAssetUrl,
  appImageUrl,
  digitalAvatarCoverUrl,
  formAssetUrl,
} from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isNodeApp } from './appKind'
import { nodeParamToForm } from './nodeParams'
import { parseSizeTag } from './resultSize'
import { listOf, readObject, readStoredForm } from './storedParam'

const MAX_TEXTS = 5

/** What a collection of the studio holds. */
export enum CollectionItemType {
  APP = 3,
  VIDEO = 4,
  CHATBOT = 5,
}

/** What a card shows of the inputs that a sample was made from. */
type SampleComposition = { type: 'image' | 'text' | 'mix'; texts: string[]; images: string[] }

/** One sample of an app, ready to be shown. */
export type AppSampleView = {
  sampleImg: string
  appCover: string
  coverImage: string
  /**
   * Empty if the sample names none.
   */
  themeColor: string
  /** Wider than high. */
  isWide?: boolean
  /** Creation parameters as a form app has them. */
  param: string
  digitalAvatar?: string
  description?: string[]
  /** The group photo first. */
  cNetImg?: string[]
  artisticWordImg?: string
  /**
   * Absent without a video, but empty if there is one and no link could be made for it.
   */
  videoSrc?: string
  composition: SampleComposition
}

/** A publication, ready for cards. */
export type AppCardData = Publication & {
  /** The main sample first. */
  samples: AppSampleView[]
  /**
   * Previews in the same order and number as `samples`, though their links use each sample's own
   * `appId` instead of the publication's id.
   */
  relatedListData: string[]
  /**
   * A GIF counts as well as an MP4, and so does a video among the parameters of any sample.
   */
  hasVideo: boolean
  resource: Application & { width: number; height: number }
}

type SampleContext = { refIds: string[]; id: Id; appType: Application['type'] }

const preview = (url?: string) => cdnImageUrl(url, { resize: '700' })
/**
 * Looks at the very end of the name: `a.mp4` matches, `a.mp4?x=1` doesn't.
 */
const isMoving = (file = '') => /\.(mp4|gif)$/.test(file)

/** The cards of a list; apps without a main sample have none. */
export function normalizeAppList(list: Publication[] = []): AppCardData[] {
  const shown = listOf(list).filter(({ resource }) => resource?.sampleImage)
  saveTraceInfoList(
    shown.map(({ resource }) => ({ app_id: resource.id, traceInfo: resource.aiRecTraceInfo })),
  )
  return shown.map(normalizeAppItem)
}

export function normalizeAppItem(publication: Publication): AppCardData {
  const { resource, relatedImages } = publication
  const samples = [...(resource.sampleImage ? [resource.sampleImage] : []), ...listOf(relatedImages)]
  // Worked out once from the app's own form, then shared by all its samples.
  const context: SampleContext = {
    refIds: collectRefIds(readStoredForm(resource.form)),
    id: resource.id,
    appType: isNodeApp(resource) ? 'node' : 'form',
  }
  const cards = samples.map(sample => toSampleCard(context, sample))
  return {
    ...publication,
    samples: cards,
    relatedListData: samples.map(({ appId, appVersionId, image }) =>
      preview(appImageUrl(appId, appVersionId, image)),
    ),
    hasVideo: samples.some(({ image }) => isMoving(image)) || cards.some(({ videoSrc }) => videoSrc),
    resource: { ...resource, ...parseSizeTag(resource.sampleImage?.creationInfo) },
  }
}

export function toSampleCard({ refIds, id, appType }: SampleContext, sample: AppSample): AppSampleView {
  const { appVersionId, image, cover, themeColor } = sample
  const { width, height } = parseSizeTag(sample.creationInfo)
  // Unreadable form parameters become an empty object, which gives a card without inputs instead
  // of an error.
  const param = appType === 'node' ? nodeParamToForm(sample.param) : (readObject(sample.param) ?? {})
  const { digitalAvatarId, artisticWord, groupPhoto } = param
  const sampleImg = preview(appImageUrl(id, appVersionId, image))
  const avatar = digitalAvatarId && preview(digitalAvatarCoverUrl(digitalAvatarId))
  // An avatar takes the place of the input pictures. Otherwise those without an image are skipped,
  // as are those whose id is among `refIds`.
  const pictures = avatar
    ? []
    : listOf(param.cnet).filter(entry => entry.imageUrl && !refIds.includes(entry.id))
  const cNetImg = [...(groupPhoto ? [groupPhoto] : []), ...pictures].map(({ imageUrl, path }) =>
    preview(appFormAssetUrl(id, imageUrl, path)),
  )
  const artisticWordImg = artisticWord && preview(appFormAssetUrl(id, artisticWord.imageUrl))
  // A missing description stays `undefined`: the view then has no such key, and `compose` falls
  // back to its empty list.
  const description = param.description && listOf(param.description).map(({ value }) => value)
  // Only the first video is shown.
  const [video] = listOf(param.video)
  return {
    sampleImg,
    appCover: sampleImg,
    coverImage: preview(appImageUrl(id, appVersionId, cover)),
    themeColor: themeColor ?? '',
    ...(width > height && { isWide: true }),
    param: appType === 'node' ? JSON.stringify(param) : sample.param,
    ...(avatar && { digitalAvatar: avatar }),
    ...(description && { description }),
    ...(cNetImg.length && { cNetImg }),
    ...(artisticWord && { artisticWordImg }),
    ...(video && { videoSrc: formAssetUrl(video.mediaUrl, video.mediaPath || video.path) ?? '' }),
    composition: compose(description, [avatar, artisticWordImg, ...cNetImg]),
  }
}

function compose(description: string[] = [], pictures: (string | undefined)[]): SampleComposition {
  const images = pictures.filter((url): url is string => Boolean(url))
  // Empty texts go first, so that they don't use up any of the five places.
  const texts = description.filter(Boolean).slice(0, MAX_TEXTS)
  // True if exactly one of the two lists is empty. Two pictures and no text give `image`; both
  // kinds together give `mix`, and so does a sample with neither.
  const isOneKind = (images.length === 0) !== (texts.length === 0)
  return { type: isOneKind ? (images.length ? 'image' : 'text') : 'mix', texts, images }
}
