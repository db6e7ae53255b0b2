import { $createRangeSelection, $createTextNode, $isTextNode, $setSelection, type LexicalNode } from 'lexical'
import { $isInputNode, InputNode } from './InputNode'

/** Moves an input to another place among the words, and leaves no gap behind. */
export function $moveInput(node: LexicalNode | null, place: Range) {
  if (!$isInputNode(node)) return
  const target = $createRangeSelection()
  target.applyDOMRange(place)
  const words = target.anchor.getNode()
  if ($isTextNode(words)) {
    const text = words.getTextContent()
    const offset = nearestWordEdge(text, target.anchor.offset)
    // It is there already.
    if (words.getNextSibling() === node && !text.slice(offset).trim()) return
    if (words.getPreviousSibling() === node && !text.slice(0, offset).trim()) return
    target.setTextNodeRange(words, offset, words, offset)
  }
  const moved = new InputNode(node.inputId)
  $setSelection(target)
  target.insertNodes([moved])
  $closeGap(node)
  node.remove()
  if (wantsBlankAfter(wordsOf(moved.getPreviousSibling()))) moved.insertBefore($createTextNode(' '))
  if (wantsBlankBefore(wordsOf(moved.getNextSibling()))) moved.insertAfter($createTextNode(' '))
  moved.selectNext(0, 0)
}

const wordsOf = (node: LexicalNode | null) => ($isInputNode(node) ? 'input' : (node?.getTextContent() ?? ''))

/** Chinese, Japanese and Thai words stand close together. */
const UNSPACED = '\\p{Script=Han}\\p{Script=Hiragana}\\p{Script=Katakana}\\p{Script=Thai}'
const SPACED_END = new RegExp(`[^\\s\\p{Ps}\\p{Pi}${UNSPACED}\\u3000-\\u303f\\uff00-\\uffef]$`, 'u')
const SPACED_START = new RegExp(`^(?![${UNSPACED}])[\\p{L}\\p{N}]`, 'u')
const wantsBlankAfter = (text: string) => SPACED_END.test(text)
const wantsBlankBefore = (text: string) => SPACED_START.test(text)

/** Takes away the blank that would be one too many without this input. */
function $closeGap(node: InputNode) {
  const before = node.getPreviousSibling()
  const after = node.getNextSibling()
  const next = wordsOf(after)
  if ($isTextNode(before) && before.getTextContent().endsWith(' ') && !wantsBlankBefore(next)) {
    before.spliceText(before.getTextContentSize() - 1, 1, '')
  } else if ($isTextNode(after) && !before && next.startsWith(' ')) {
    after.spliceText(0, 1, '')
  }
}

/** Nobody drops an input into the middle of a word. */
function nearestWordEdge(text: string, offset: number): number {
  if (typeof Intl.Segmenter !== 'function') return offset
  const word = new Intl.Segmenter(undefined, { granularity: 'word' }).segment(text).containing(offset)
  if (!word) return offset
  const end = word.index + word.segment.length
  return offset - word.index <= end - offset ? word.index : end
}
