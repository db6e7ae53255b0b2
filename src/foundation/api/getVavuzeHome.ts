/*
 * Fetches the blocks of the home page for the current brand, chosen by its product and page ids.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { httpClient } from '#/foundation/net/httpClient'
import type { VavuzeBlock } from './records/apps'
import type { Reply } from './reply'

/**
 * The reply may lack either list, so callers need a fallback for both.
 */
export interface HomeBlocks {
  topicLists: VavuzeBlock[]
  bannerLists: VavuzeBlock[]
}

/** The home page as the brand's editors have composed it. */
export const getVavuzeHome = (): Reply<Partial<HomeBlocks>> =>
  httpClient.get({
    url: '/api/resources/v2/vavuze',
    data: { productId: brandConfig.productId, pageId: brandConfig.homePageId },
  })
