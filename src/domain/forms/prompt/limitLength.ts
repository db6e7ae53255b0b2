import {
  $getRoot,
  $getSelection,
  $hasUpdateTag,
  $isElementNode,
  $isRangeSelection,
  $isTextNode,
  HISTORIC_TAG,
  type LexicalEditor,
  type LexicalNode,
  RootNode,
} from 'lexical'

/** For changes that are no typing: they may leave the text longer than allowed. */
export const ANY_LENGTH_TAG = 'any-length'

/** Refuses what is typed or pasted beyond a length. A text that was longer already may stay so, but not grow. */
export function limitLength(editor: LexicalEditor, limit: number): () => void {
  let allowed = Math.max(limit, editor.read($getLength))
  return editor.registerNodeTransform(RootNode, () => {
    if (editor.isComposing()) return
    const isTyped = !$hasUpdateTag(ANY_LENGTH_TAG) && !$hasUpdateTag(HISTORIC_TAG)
    const excess = $getLength() - allowed
    if (isTyped && excess > 0) $cutBeforeCaret(excess)
    allowed = Math.max(limit, $getLength())
  })
}

/** Inputs and line breaks don't count. */
const $getLength = () =>
  $getRoot()
    .getAllTextNodes()
    .reduce((sum, node) => sum + node.getTextContentSize(), 0)

/** Takes back the last of what was typed or pasted. */
function $cutBeforeCaret(excess: number) {
  const selection = $getSelection()
  const { anchor } = $isRangeSelection(selection) ? selection : $getRoot().selectEnd()
  const place = anchor.getNode()
  let node = $isElementNode(place) ? place.getChildAtIndex(anchor.offset - 1) : place
  let end = $isElementNode(place) ? undefined : anchor.offset
  let left = excess
  while (node && left > 0) {
    const before: LexicalNode | null = node.getPreviousSibling()
    if ($isTextNode(node)) {
      const text = node.getTextContent().slice(0, end)
      // Half a letter would be no letter.
      const kept = text.slice(0, Math.max(0, text.length - left)).replace(/[\ud800-\udbff]$/, '')
      node.spliceText(kept.length, text.length - kept.length, '', true)
      left -= text.length - kept.length
    }
    end = undefined
    node = before
  }
}
