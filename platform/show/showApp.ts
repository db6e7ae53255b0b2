import type { Publication } from '#/foundation/api/records'
import type { Platform } from '../Platform'
import type { App, User } from '../World'
export function showPublication(_platform: Platform, _app: App, _viewer: User | undefined): Publication {
  throw new Error('later')
}
