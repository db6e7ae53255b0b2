import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { Toast } from './Toast'

/** Copies a text and says whether it worked. */
export async function copyTextFunc(text: string, successMessage: string): Promise<void> {
  try {
    await copyText(text)
    Toast.success(successMessage)
  } catch (error) {
    logger.error(LogCategory.UTIL, 'a text could not be copied', error)
    Toast.error(i18n.get('Common_Failed_To_Copy_Toast'))
  }
}

/** Raises when the browser refuses. */
export async function copyText(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text)
  } catch {
    // Missing on pages without https, and closed to the page in some web views.
    copyByCommand(text)
  }
}

/** Answers the browser's own copying, which leaves the focus and the selection where they are. */
function copyByCommand(text: string): void {
  const fill = (event: ClipboardEvent) => {
    event.clipboardData?.setData('text/plain', text)
    event.preventDefault()
  }
  document.addEventListener('copy', fill)
  const isCopied = document.execCommand('copy')
  document.removeEventListener('copy', fill)
  if (!isCopied) throw new Error('The browser refused to copy')
}

/** Tells that a link is in the clipboard now. */
export function showCopyLinkToast(): void {
  Toast.success(i18n.get('Business_Share_Copy_Toast'))
}
