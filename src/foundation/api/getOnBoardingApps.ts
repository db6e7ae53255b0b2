import { httpClient } from '#/foundation/net/httpClient'
import type { Banner, Publication } from './records/apps'
import type { ShortId } from './records/common'
import type { Reply } from './reply'

/** `BannerType.HomeTop`, whose module the first screen does without. */
const HOME_TOP_BANNERS = 3

/** Part of `publicationApi`. New users wait for it, so it comes without the rest. */
export const getOnBoardingApps = (
  shortIdList: ShortId[],
): Reply<{ banners: Banner[]; applications: { publicationList: Publication[] } }> =>
  httpClient.post({
    url: '/api/resources/v1/capability/banners/list-with-apps',
    data: { needPostData: true, bannerType: HOME_TOP_BANNERS, shortIdList, pageSize: 50 },
  })
