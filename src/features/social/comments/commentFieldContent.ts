import { splitContent, textToContent } from '#/domain/posts/comments/commentContent'
import { stickerCatalogue } from '#/domain/posts/comments/stickerCatalogue'

const BLOCKS = ['DIV', 'P']

/** What stands in an editable field, as comments are stored. Only our stickers count as pictures. */
export function readField(field: Node): string {
  return Array.from(field.childNodes, (node, index) => {
    if (node.nodeType === Node.TEXT_NODE) return textToContent(node.textContent ?? '')
    if (node instanceof HTMLImageElement) return stickerCatalogue.has(node.alt) ? node.alt : ''
    if (node.nodeName === 'BR') return '\n'
    // Some browsers begin a new line with an element of its own.
    const isNewLine = index > 0 && BLOCKS.includes(node.nodeName)
    return (isNewLine ? '\n' : '') + readField(node)
  }).join('')
}

/** Makes the nodes for a stored comment. Nothing in it becomes markup. */
function createNodes(content: string): DocumentFragment {
  const fragment = document.createDocumentFragment()
  for (const { text, stickerUrl } of splitContent(content)) {
    if (stickerUrl) fragment.append(Object.assign(new Image(), { src: stickerUrl, alt: text }))
    else fragment.append(text)
  }
  return fragment
}

export function fillField(field: HTMLElement, content: string): void {
  field.replaceChildren(createNodes(content))
}

export function caretToEnd(field: HTMLElement): void {
  const selection = getSelection()
  selection?.selectAllChildren(field)
  selection?.collapseToEnd()
  field.scrollTop = field.scrollHeight
}

/** Puts something where the caret is, or at the end. */
export function insertIntoField(field: HTMLElement, content: string): void {
  const selection = getSelection()
  if (!selection) return
  if (!selection.anchorNode || !field.contains(selection.anchorNode)) caretToEnd(field)
  const range = selection.getRangeAt(0)
  range.deleteContents()
  range.insertNode(createNodes(content))
  range.collapse(false)
  selection.removeAllRanges()
  selection.addRange(range)
}
