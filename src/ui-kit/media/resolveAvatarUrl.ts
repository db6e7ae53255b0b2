import { templatedAssetUrl } from '#/foundation/media/assetUrls'

/** Stored for a user without a picture. */
export const NO_AVATAR = '-'

/** The address of a user's stored avatar. */
export function resolveAvatarUrl(stored?: string | null): string | undefined {
  if (!stored) return undefined
  if (stored === NO_AVATAR || stored.startsWith('http') || stored.startsWith('data:image')) return stored
  return templatedAssetUrl('userAvatar', stored)
}
