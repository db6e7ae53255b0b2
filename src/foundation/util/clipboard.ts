import { i18n } from '#/foundation/i18n/i18n'
import { logger } from '#/foundation/log/logger'
import { Toast } from './Toast'

/** Copies a text and says whether it worked. */
export async function copyTextFunc(text: string, successMessage: string): Promise<void> {
  try {
    await copyText(text)
    Toast.success(successMessage)
  } catch (error) {
    logger.error('copyTextFunc方法', 'copy link失败', error)
    Toast.error(i18n.get('Common_Failed_To_Copy_Toast'))
  }
}

/** Copies without a word; share sheets have their own. */
export async function copySiteUrl(text = window.location.origin): Promise<void> {
  await copyText(text).catch(() => {})
}

async function copyText(text: string): Promise<void> {
  // Missing on pages without https and in older web views.
  if (navigator.clipboard) return navigator.clipboard.writeText(text)
  const field = document.createElement('textarea')
  field.value = text
  field.style.position = 'fixed'
  field.style.opacity = '0'
  document.body.append(field)
  field.select()
  const isCopied = document.execCommand('copy')
  field.remove()
  if (!isCopied) throw new Error('The browser refused to copy')
}
