import { normalizeGeneratedImage } from '#/domain/runs/model/optimizedPairs'
import { useWorkListStore } from '#/domain/runs/works/useWorkListStore'
import type { Id } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { nearestAspectLabel } from '#/foundation/media/mediaInfo'

export type VersionWork = ResultImage & { id: Id }
export type VersionWorkImage = ReturnType<typeof toImage>

/**
 * What test runs have made with this version of the open app, the latest run's first. `images` has the same order and says
 * how each work is shown; with `isMixin`, their proportions differ.
 */
export function useVersionWorks(versionId: Id) {
  const { result, history } = useWorkListStore(({ workListMap }) => workListMap)
  const isOfVersion = (work: ResultImage): work is VersionWork =>
    Boolean(work.id) && work.appVersionId === versionId
  const latest = result.filter(isOfVersion)
  const isLatest = new Set(latest.map(({ id }) => id))
  const earlier = history.filter(isOfVersion).filter(({ id }) => !isLatest.has(id))
  const images = [
    ...latest.map(work => toImage(work, 'result')),
    ...earlier.map(work => toImage(work, 'history')),
  ]
  const isMixin = new Set(images.map(({ ratio }) => ratio)).size > 1
  return { works: [...latest, ...earlier], images, isMixin }
}

/** An enhanced work is shown as its better copy. */
function toImage(work: VersionWork, source: 'result' | 'history') {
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
    source,
  }
}
