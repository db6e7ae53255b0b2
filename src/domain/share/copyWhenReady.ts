import { copyText } from '#/foundation/util/clipboard'

/**
 * Copies a text that is still on its way. Safari lets only the tap itself write to the clipboard, so the writing
 * begins at once and the text follows.
 */
export async function copyWhenReady(text: Promise<string>): Promise<void> {
  if (!navigator.clipboard?.write || !('ClipboardItem' in window)) {
    await copyText(await text)
    return
  }
  const blob = text.then(value => new Blob([value], { type: 'text/plain' }))
  await navigator.clipboard.write([new ClipboardItem({ 'text/plain': blob })])
}
