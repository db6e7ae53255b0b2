import { platform } from '#/foundation/platform/platform'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { isAppListed } from './isAppOffered'

const InstallGuideBanner = createLazyComponent(async () => ({
  default: (await import('./InstallGuideBanner')).InstallGuideBanner,
}))

/** The way into the app for those who read in a phone's browser, `lift` pixels above the lower edge. */
export const InstallBanner = ({ lift }: { lift: number }) =>
  platform.isMobile && !platform.isInApp && isAppListed() && <InstallGuideBanner lift={lift} />
