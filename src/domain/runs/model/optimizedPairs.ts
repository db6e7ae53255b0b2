import { parseSizeTag } from '#/domain/apps/model/resultSize'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'

const PUBLISHED = 10

/** The other picture of a pair, as much as it takes to show it. */
const toRelated = ({ id, image, appId, appVersionId, state, shortId }: ResultImage) =>
  ({ id, image, appId, appVersionId, state, shortId }) as ResultImage

/** Has the picture a plain one that it was made from? */
const isEnhancedCopy = ({ isOptimizeImage, relatedImage }: ResultImage) =>
  isOptimizeImage && Boolean(relatedImage?.id)

/** A picture of a result list, with both addresses of its pair. */
export function normalizeGeneratedImage(image: ResultImage) {
  const { id = '', appId, appVersionId, cover, relatedImage, isOptimizeImage } = image
  const ownUrl = appImageUrl(appId, appVersionId, image.image)
  const relatedUrl = appImageUrl(appId, appVersionId, relatedImage?.image)
  const relatedId = relatedImage?.id ?? ''
  const plain = isOptimizeImage ? { id: relatedId || id, url: relatedUrl } : { id, url: ownUrl }
  const enhanced = isOptimizeImage ? { id, url: ownUrl } : { id: relatedId, url: relatedUrl }
  return {
    id: plain.id,
    compressId: plain.id,
    compressImg: plain.url,
    originSrc: plain.url,
    optimizeId: enhanced.id,
    optimizeImg: enhanced.url,
    optimizeSrc: enhanced.url,
    waterMarkId: '',
    waterMarkImg: '',
    ...parseSizeTag(image.creationInfo),
    appVersionId,
    param: image.param,
    shortId: image.shortId,
    creationInfo: image.creationInfo,
    isWatermarkImage: image.isWatermarkImage,
    isOptimizeImage,
    isPublish: image.state === PUBLISHED,
    coverImage: appImageUrl(appId, appVersionId, cover),
    relatedImage: isEnhancedCopy(image) ? toRelated(image) : relatedImage,
    preloadImageSrc: cdnImageUrl(enhanced.url || ownUrl, { resize: '500' }),
  }
}
export type GeneratedImageView = ReturnType<typeof normalizeGeneratedImage>

/** Lets the plain picture of each pair lead; the enhanced one rides along. */
export function promoteOptimizedImages(images: ResultImage[]): ResultImage[] {
  return images.map(image =>
    isEnhancedCopy(image)
      ? {
          ...image,
          ...image.relatedImage,
          state: image.state,
          isOptimizeImage: false,
          shortId: '',
          relatedImage: toRelated(image),
        }
      : { ...image, state: image.relatedImage?.state ?? image.state },
  )
}

/** Shows the plain picture of each pair under the id of the enhanced one. */
export function normalizeOptimizedPairs(images: ResultImage[]): ResultImage[] {
  return images.map(image =>
    isEnhancedCopy(image)
      ? {
          ...image,
          ...image.relatedImage,
          id: image.id,
          state: image.state,
          shortId: '',
          relatedImage: toRelated(image),
        }
      : { ...image, relatedImage: undefined, state: image.relatedImage?.state ?? image.state },
  )
}
