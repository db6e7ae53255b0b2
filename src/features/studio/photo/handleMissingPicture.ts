import type { SyntheticEvent } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { retryOnline } from '#/ui-kit/media/retryOnline'

/** For the picture that an editor was opened with: without it nothing can be done, and somebody must say so. */
export function handleMissingPicture(event: SyntheticEvent<HTMLImageElement>): void {
  Toast.error(i18n.get('Module_Loading_Failed_Toast'))
  if (!navigator.onLine) retryOnline(event)
}
