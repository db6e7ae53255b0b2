import type { TextKey } from '#/foundation/i18n/i18n'
import type { IconName } from '#/ui-kit/icons/iconNames'

export type Permission = 'anyone' | 'only_me'

/** Who may see an app. `status` is the word for it in events. */
export const PERMISSIONS = {
  anyone: { text: 'Remix_Publish_Permissions1', icon: 'base-unlock', status: 'public' },
  only_me: { text: 'Remix_Publish_Permissions2', icon: 'base-lock', status: 'private' },
} satisfies Record<Permission, { text: TextKey; icon: IconName; status: string }>
