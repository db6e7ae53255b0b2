import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'

const FAILURE_SIGNS = ['Failed to fetch dynamically imported module', 'Unable to preload CSS']

/** Whether an error says that a part of the client could not be fetched. */
export const isModuleLoadFailure = (message: unknown): boolean =>
  typeof message === 'string' && FAILURE_SIGNS.some(sign => message.includes(sign))

export function showModuleLoadFailure(): void {
  Toast.error(i18n.get('Module_Loading_Failed_Toast'))
}
