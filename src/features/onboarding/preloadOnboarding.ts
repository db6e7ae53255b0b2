import { getCachedDominantColor } from '#/foundation/media/dominantColor'
import { wait } from '#/foundation/util/wait'
import type { OnboardingApp } from './fetchOnboardingApps'
import { bannerPictureUrl, toOnboardingItem } from './onboardingItem'

const LIMIT_MS = 2500

/** Fetches the picture that the onboarding begins with, unless that takes long. */
export async function preloadOnboarding([firstApp]: OnboardingApp[]): Promise<void> {
  const { videoSrc, videoPoster } = toOnboardingItem(firstApp)
  const url = bannerPictureUrl(videoSrc, videoPoster)
  const picture = new Image()
  // The pictures of the page below are on their way too.
  picture.fetchPriority = 'high'
  picture.src = url
  const isThere = picture
    .decode()
    .then(() => getCachedDominantColor(url))
    .catch(() => {})
  await Promise.race([isThere, wait(LIMIT_MS)])
}
