/*
 * Puts a selection on the clipboard twice: as readable words for other programs, and as the raw
 * text that keeps references to inputs. Cutting builds on copying, and pasting takes the raw text
 * back through the same `read` function. Each handler returns true once it has dealt with the
 * event; false passes the command on to the handlers after it. The function returned at the end
 * unregisters all three.
 */
import {
  $addUpdateTag,
  $getSelection,
  $isRangeSelection,
  COMMAND_PRIORITY_LOW,
  COPY_COMMAND,
  CUT_COMMAND,
  CUT_TAG,
  type LexicalEditor,
  mergeRegister,
  PASTE_COMMAND,
  PASTE_TAG,
  type PasteCommandType,
} from 'lexical'
import type { PromptToken } from './promptTokens'

/** Copied words with their inputs. Elsewhere the words alone arrive. */
const CLIPBOARD_TYPE = 'application/x-prompt'

/** Lets inputs be copied and moved together with the words around them. */
export function copyInputs(editor: LexicalEditor, read: (text: string) => PromptToken[]): () => void {
  function copy(event: ClipboardEvent | KeyboardEvent | null): boolean {
    const selection = $getSelection()
    const clipboard = event && 'clipboardData' in event ? event.clipboardData : null
    if (!$isRangeSelection(selection) || selection.isCollapsed() || !event || !clipboard) return false
    const text = selection.getTextContent()
    const words = read(text).map(({ value }) => value)
    clipboard.setData('text/plain', words.join(''))
    clipboard.setData(CLIPBOARD_TYPE, text)
    event.preventDefault()
    return true
  }

  function cut(event: ClipboardEvent | KeyboardEvent | null): boolean {
    const selection = $getSelection()
    // Nothing is removed unless the copy succeeded, so a cut without a clipboard loses no words.
    if (!copy(event) || !$isRangeSelection(selection)) return false
    $addUpdateTag(CUT_TAG)
    selection.removeText()
    return true
  }

  function paste(event: PasteCommandType): boolean {
    const selection = $getSelection()
    const text = 'clipboardData' in event ? event.clipboardData?.getData(CLIPBOARD_TYPE) : undefined
    // The inputs of another prompt mean nothing here.
    const isOwn = text && read(text).every(({ type, id }) => type !== 'input' || id)
    // Without raw text, or with a reference that `read` cannot resolve, other handlers get the
    // paste.
    if (!isOwn || !$isRangeSelection(selection)) return false
    event.preventDefault()
    $addUpdateTag(PASTE_TAG)
    selection.insertRawText(text)
    return true
  }

  return mergeRegister(
    editor.registerCommand(COPY_COMMAND, copy, COMMAND_PRIORITY_LOW),
    editor.registerCommand(CUT_COMMAND, cut, COMMAND_PRIORITY_LOW),
    editor.registerCommand(PASTE_COMMAND, paste, COMMAND_PRIORITY_LOW),
  )
}
