import type { OwnApp, PubInfo, Publication } from '#/foundation/api/records/apps'

const NO_PUB_INFO: PubInfo = {
  auditState: 0,
  generateTotal: 0,
  downloadTotal: 0,
  favoriteTotal: 0,
  isFavored: false,
  publishDate: '',
  relatedImages: [],
}

/** An app as its owner's list names it, in the shape that cards read. */
export function ownAppToPublication(app: OwnApp, visibility: Publication['visibility']): Publication {
  const { pubId = '', pubInfo, name, user, useTotal = 0, userScene } = app
  return {
    userScene,
    ...NO_PUB_INFO,
    // Spread, it also tells when the server was asked: later likes and runs are laid over it.
    ...pubInfo,
    id: pubId,
    name,
    resource: app,
    user,
    useTotal,
    shareTotal: 0,
    forkTotal: 0,
    visibility,
    existsFeedback: false,
  }
}
