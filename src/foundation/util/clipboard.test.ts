// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { logger } from '#/foundation/log/logger'
import english from '../../../translations/en-US.json'
import { copyTextFunc } from './clipboard'
import { useToastStore } from './Toast'

/** The browser's own copying, as far as a page can take part in it. */
function copyByCommand(): boolean {
  // It must be cancelable, or `preventDefault` in the listener would leave no trace in
  // `defaultPrevented`, which serves as the command's answer.
  const event = new ClipboardEvent('copy', { clipboardData: new DataTransfer(), cancelable: true })
  document.dispatchEvent(event)
  copied = event.clipboardData?.getData('text/plain')
  return event.defaultPrevented
}

let copied: string | undefined

test.each([
  ['a web view that closes the clipboard', copyByCommand, 'link', 'Copied'],
  ['a browser that refuses to copy', () => false, undefined, english.Common_Failed_To_Copy_Toast],
])('in %s', async (_where, execCommand, text, toast) => {
  i18n.init('en-US', english)
  vi.spyOn(logger, 'error').mockImplementation(() => {})
  // A rejected write sends `copyText` on to `execCommand`, the path both cases are about.
  vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValue(new DOMException('', 'NotAllowedError'))
  Object.assign(document, { execCommand })
  // The refusing case dispatches no copy event, so without this it would still see the text of the
  // case before. The toast store is shared between the cases in the same way.
  copied = undefined
  useToastStore.setState({ notices: [] })

  await copyTextFunc('link', 'Copied')
  expect(copied).toBe(text)
  expect(useToastStore.getState().notices.map(({ content }) => content)).toEqual([toast])
})
