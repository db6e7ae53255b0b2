import type { Result } from '#/domain/runs/model/readResult'
import type { Id } from '#/foundation/api/records/common'
import { nearestAspectLabel } from '#/foundation/media/mediaInfo'
import type { DraftState } from './Draft'

export type VersionWorkImage = ReturnType<typeof toImage>

type WorksState = Pick<DraftState<unknown>, 'app' | 'works'>

const isOfVersion = (versionId: Id) => (work: Result) => Boolean(work.id) && work.appVersionId === versionId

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
function toImage({ plain, enhanced, cover, stillUrl, width, height }: Result) {
  const ratio = nearestAspectLabel(width, height).replace(':', ' / ')
  const { id: imageId, url } = enhanced ?? plain
  return {
    url,
    imageId,
    isOptimize: enhanced !== undefined,
    coverImage: cover ? stillUrl : '',
    width,
    height,
    /** As `aspect-ratio` takes it. */
    ratio,
    isLandscape: ratio === '2 / 1',
  }
}
