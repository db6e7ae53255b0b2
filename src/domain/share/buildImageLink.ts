import { path } from '#/foundation/api/path'
import type { Id, ShortId } from '#/foundation/api/records/common'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { buildShareQuery } from './buildShareQuery'

/** The link behind the code on a picture's poster. */
export async function buildImageLink(imageId: Id | ShortId = ''): Promise<string> {
  const query = await buildShareQuery()
  return `${window.location.origin}${localizePath(path`/i/${imageId}`)}?${query}`
}
