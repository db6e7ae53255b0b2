import { useEntryStore } from '#/account/useEntryStore'
import { type AppDetail, parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { getOnBoardingApps } from '#/foundation/api/getOnBoardingApps'
import type { Banner, Publication } from '#/foundation/api/records/apps'
import type { ShortId } from '#/foundation/api/records/common'

/** An app of the onboarding with the banner that presents it. */
export type OnboardingApp = AppDetail & { banner?: Banner }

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
      .map(app => ({
        ...parseAppDetail(app),
        banner: data.banners.find(({ url }) => idInUrl(url) === app.resource.shortId),
      }))
      .filter(({ completeFormNode }) => completeFormNode.length > 0)
  } catch {
    return []
  }
}
