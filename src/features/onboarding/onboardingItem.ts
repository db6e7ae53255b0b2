import type { Publication } from '#/foundation/api/records/apps'
import { appImageUrl, joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import type { OnboardingApp } from './fetchOnboardingApps'

const BANNER_WIDTH = '700'

/** One entry of the onboarding's carousel. */
export interface OnboardingItem {
  appDetail: Publication
  videoSrc: string
  videoPoster: string
  title: string
}

/** The picture that stands for an app: the cover of its sample. */
export function sampleCoverUrl({ resource }: Publication): string {
  const { sampleImage } = resource
  return appImageUrl(sampleImage?.appId, sampleImage?.appVersionId, sampleImage?.cover || sampleImage?.image)
}

export function toOnboardingItem({ app, banner }: OnboardingApp): OnboardingItem {
  const { name, resource } = app
  const { sampleImage } = resource
  return {
    appDetail: app,
    videoSrc:
      joinStaticBase(banner?.image ?? '') ||
      appImageUrl(sampleImage?.appId, sampleImage?.appVersionId, sampleImage?.image),
    videoPoster: joinStaticBase(banner?.secondImage ?? '') || sampleCoverUrl(app),
    title: banner?.mainTitle || name || '',
  }
}

/** What is seen of an app's banner before it moves. */
export const bannerPictureUrl = (src: string, poster: string): string =>
  cdnImageUrl((isVideoFileName(src) && poster) || src, { resize: BANNER_WIDTH })
