import { normalizeGeneratedImage } from '#/domain/runs/model/optimizedPairs'
import type { Id } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { nearestAspectLabel } from '#/foundation/media/mediaInfo'
import type { DraftState } from './Draft'

export type VersionWork = ResultImage & { id: Id }
export type VersionWorkImage = ReturnType<typeof toImage>

type WorksState = Pick<DraftState<unknown>, 'app' | 'works'>

const isOfVersion =
  (versionId: Id) =>
  (work: ResultImage): work is VersionWork =>
    Boolean(work.id) && work.appVersionId === versionId

export const hasVersionWorks = ({ app, works }: WorksState): boolean =>
  works.items.some(isOfVersion(app.versionId))

/**
 * What test runs have made with the present version of an open app, latest first. `images` has the same order and says how
 * each work is shown; with `isMixin`, their proportions differ.
 */
export function versionWorks({ app, works: { items } }: WorksState) {
  const works = items.filter(isOfVersion(app.versionId))
  const images = works.map(toImage)
  return { works, images, isMixin: new Set(images.map(({ ratio }) => ratio)).size > 1 }
}

/** An enhanced work is shown as its better copy. */
function toImage(work: VersionWork) {
  const { optimizeId, optimizeImg, id, compressImg, coverImage, width, height, param } =
    normalizeGeneratedImage(work)
  const ratio = nearestAspectLabel(width, height).replace(':', ' / ')
  return {
    url: optimizeImg || compressImg,
    imageId: optimizeId || id,
    isOptimize: Boolean(optimizeId),
    coverImage,
    width,
    height,
    /** As `aspect-ratio` takes it. */
    ratio,
    isLandscape: ratio === '2 / 1',
    param,
  }
}
