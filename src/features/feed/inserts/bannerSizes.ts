interface BannerSize {
  width: number
  height: number
}

const UNMEASURED: BannerSize = { width: 3, height: 4 }
const sizes = new Map<string, BannerSize>()

/** The sizes of banner pictures: the feed measures them, the cards keep their place by them. */
export const bannerSizes = {
  set: (bannerId: string, size: BannerSize): void => void sizes.set(bannerId, size),
  get: (bannerId: string): BannerSize => sizes.get(bannerId) ?? UNMEASURED,
}
