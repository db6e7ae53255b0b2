import { useEntryStore } from '#/account/useEntryStore'
import { isFormApp } from '#/domain/apps/model/appKind'
import { readStoredForm } from '#/domain/apps/model/storedParam'
import { getOnBoardingApps } from '#/foundation/api/getOnBoardingApps'
import type { Application, Banner, Publication } from '#/foundation/api/records/apps'
import type { ShortId } from '#/foundation/api/records/common'

/** An app of the onboarding with the banner that presents it. */
export interface OnboardingApp {
  app: Publication
  banner?: Banner
}

/** Whether an app asks for anything. The form itself is read when the app is tried. */
const hasForm = (resource: Application) =>
  isFormApp(resource) ? readStoredForm(resource.form).length > 0 : Boolean(resource.node)

function idInUrl(url: string): string | null {
  return URL.canParse(url, window.location.origin)
    ? new URL(url, window.location.origin).searchParams.get('id')
    : null
}

/** Apps that the entry link named come first, in its order. */
function sortByEntryLink(apps: Publication[], wanted: ShortId[]): Publication[] {
  const rankOf = ({ resource }: Publication) => {
    const index = wanted.indexOf(resource.shortId)
    return index < 0 ? wanted.length : index
  }
  return apps.toSorted((a, b) => rankOf(a) - rankOf(b))
}

/** The apps that new users are shown first; none when the server doesn't answer. */
export async function fetchOnboardingApps(): Promise<OnboardingApp[]> {
  const { onBoardingTopAppIds } = useEntryStore.getState()
  try {
    const { code, data } = await getOnBoardingApps(onBoardingTopAppIds)
    if (code !== 0 || !data) return []
    return sortByEntryLink(data.applications.publicationList, onBoardingTopAppIds)
      .filter(({ resource }) => hasForm(resource))
      .map(app => ({ app, banner: data.banners.find(({ url }) => idInUrl(url) === app.resource.shortId) }))
  } catch {
    return []
  }
}
