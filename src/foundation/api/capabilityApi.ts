/*
 * Reads the studio's banners and its collections. A collection's id from `galleryList` opens
 * either its face swap templates or its apps, depending on which of the two methods is called.
 * Both answers carry the collection's name beside the list, so a page can show its title without
 * another request.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { httpClient } from '#/foundation/net/httpClient'
import { platform } from '#/foundation/platform/platform'
import { path } from './path'
import type { Banner, Gallery, Publication } from './records/apps'
import type { Id, PageQuery } from './records/common'
import type { FaceSwapTemplate } from './records/files'
import type { ListReply, PageReply, Reply } from './reply'

export enum BannerType {
  /** The studio's banners. */
  Atom = 1,
  Home = 2,
  HomeTop = 3,
}

/** The studio lists collections under an origin of its own inside the host app. */
const HOST_APP_ORIGIN = '20001'

/**
 * The id becomes part of the address, while `data` holds the paging and may be left out.
 */
type GalleryQuery<Query> = { collectionid: Id; data?: Query }

/** The studio's banners and collections. */
export const capabilityApi = {
  studioBanner: (query: { pageSize?: number; bannerType: BannerType }): ListReply<Banner> =>
    httpClient.get({ url: '/api/resources/v1/capability/banners/list', data: query }),

  // The origin is written after the query, so a caller cannot replace it. The app marker alone
  // decides between the two origins.
  galleryList: (query: PageQuery & { countryValue?: string }): PageReply<Gallery> =>
    httpClient.get({
      url: '/api/resources/v1/capability/collection/list',
      data: { ...query, appOrigin: platform.hasAppMarker ? HOST_APP_ORIGIN : brandConfig.appOrigin },
    }),

  videoGalleryList: ({
    collectionid,
    data,
  }: GalleryQuery<PageQuery>): Reply<{ list: FaceSwapTemplate[]; collectionName: string }> =>
    httpClient.get({
      url: path`/api/resources/v1/capability/collection/${collectionid}/template/list`,
      data,
    }),

  appGalleryList: ({
    collectionid,
    data,
  }: GalleryQuery<PageQuery>): Reply<{ list: Publication[]; collectionName: string }> =>
    httpClient.get({ url: path`/api/resources/v1/capability/collection/${collectionid}/app/list`, data }),
}
