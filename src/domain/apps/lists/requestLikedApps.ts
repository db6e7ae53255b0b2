/*
 * Fetches one page of a user's liked apps and turns its rows into cards.
 */
import { publicationApi } from '#/foundation/api/publicationApi'
import type { UserId } from '#/foundation/api/records/common'
import { mapPage } from '#/foundation/state/mapPage'
import type { PageCursor } from '#/foundation/state/pagedList'
import { normalizeAppList } from '../model/appCards'

/** A page of the apps that somebody likes, the latest first. */
export async function requestLikedApps(userId: UserId, { lastValue }: Pick<PageCursor, 'lastValue'>) {
  // The first page has an empty cursor, which is left out of the query.
  const reply = await publicationApi.getFavoriteAppList({ userId, lastValue: lastValue || undefined })
  // Rows without a main sample drop out, so a page can have fewer cards than rows.
  return mapPage(reply, rows => normalizeAppList(rows.map(({ resource }) => resource)))
}
