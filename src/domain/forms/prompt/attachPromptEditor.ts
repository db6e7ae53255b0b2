import { buildEditorFromExtensions, defineExtension } from '@lexical/extension'
import { HistoryExtension } from '@lexical/history'
import { PlainTextExtension } from '@lexical/plain-text'
import {
  $createLineBreakNode,
  $createParagraphNode,
  $createTextNode,
  $getNearestNodeFromDOMNode,
  $getRoot,
  $getSelection,
  $isElementNode,
  $isRangeSelection,
  $isTextNode,
  type EditorState,
  HISTORY_PUSH_TAG,
  type LexicalNode,
  mergeRegister,
  SKIP_DOM_SELECTION_TAG,
  TextNode,
} from 'lexical'
import type { DescriptionInput } from '#/foundation/api/records/forms'
import type { DescriptionInputType } from '#/foundation/config/formConstants'
import { copyInputs } from './copyInputs'
import { canAddInput, createInput, type InputNaming } from './createInput'
import { $isInputNode, InputNode } from './InputNode'
import { ANY_LENGTH_TAG, limitLength } from './limitLength'
import { $moveInput } from './moveInput'
import type { Prompt } from './promptItem'
import { inputLabel, promptTokens, softenSpaces } from './promptTokens'
import { reconcileInputs } from './reconcileInputs'

/** Stands in an empty line while its first letter is being composed. */
const COMPOSITION_FILLER = /\u200b/g

interface Options extends Prompt {
  naming: InputNaming
  /** Of the text alone: inputs and line breaks don't count. */
  limit: number
  chipClass: string
  onChange: (prompt: Prompt) => void
  /** Fills the chips, where they show more than the input's words. */
  onChips?: (chips: HTMLElement[]) => void
}

/** Makes a prompt editor of a box. */
export function attachPromptEditor(box: HTMLElement, options: Options) {
  const { naming, limit, chipClass, onChange, onChips } = options
  /** Every input there has been: one that comes back, by undoing or pasting, comes back whole. */
  let known = options.inputs
  let shown = ''

  const learn = (inputs: DescriptionInput[]) => {
    known = [...known.filter(({ id }) => !inputs.some(input => input.id === id)), ...inputs]
  }

  const $nodesOf = (text: string): LexicalNode[] =>
    promptTokens(text, known).map(({ type, id, value }) => {
      if (type === 'newline') return $createLineBreakNode()
      return id ? new InputNode(id) : $createTextNode(value)
    })

  function $write(text: string) {
    const paragraph = $createParagraphNode().append(...$nodesOf(text))
    $getRoot().clear().append(paragraph)
  }

  /** What was typed or pasted shows at once as it will be read again. */
  function $settleText(node: TextNode) {
    if (editor.isComposing()) return
    const text = node.getTextContent()
    const tokens = promptTokens(text, known)
    if (tokens.every(({ type, id }) => type === 'text' || (type === 'input' && !id))) {
      const soft = softenSpaces(text)
      if (soft !== text) node.setTextContent(soft)
      return
    }
    const selection = $getSelection()
    const hasCaret = $isRangeSelection(selection) && selection.anchor.key === node.getKey()
    const caret = hasCaret ? selection.anchor.offset : undefined
    const parts = $nodesOf(text)
    for (const part of parts) node.insertBefore(part)
    if (caret !== undefined) {
      const index = tokens.findLastIndex(({ at }) => at < caret)
      const part = parts[Math.max(0, index)]
      const offset = caret - tokens[Math.max(0, index)].at
      if ($isTextNode(part)) part.select(offset, offset)
      else part.selectNext(0, 0)
    }
    node.remove()
  }

  function labelChips() {
    const chips = [...box.querySelectorAll<HTMLElement>('[data-input]')]
    if (onChips) return onChips(chips)
    for (const chip of chips) {
      const input = known.findLast(({ id }) => id === chip.dataset.input)
      const label = input ? inputLabel(input) : ''
      if (chip.textContent !== label) chip.textContent = label
    }
  }

  function report({ editorState }: { editorState: EditorState }) {
    const isComposing = editor.isComposing()
    const content = editorState.read(() => $getRoot().getTextContent())
    const text = isComposing ? content.replace(COMPOSITION_FILLER, '') : content
    if (text === shown) return
    shown = text
    const inputs = reconcileInputs(text, known, naming.defaultName)
    learn(inputs)
    onChange({ text, inputs })
  }

  const editor = buildEditorFromExtensions(
    PlainTextExtension,
    HistoryExtension,
    defineExtension({
      name: 'prompt',
      namespace: 'prompt',
      nodes: [InputNode],
      theme: { input: chipClass },
      $initialEditorState: () => $write(options.text),
    }),
  )
  shown = editor.read(() => $getRoot().getTextContent())
  const stop = mergeRegister(
    editor.registerNodeTransform(TextNode, $settleText),
    limitLength(editor, limit),
    copyInputs(editor, text => promptTokens(text, known)),
    editor.registerMutationListener(InputNode, labelChips),
    editor.registerUpdateListener(report),
  )
  editor.setRootElement(box)

  /** A change that is undone in one step. Without the focus it stays away, and so does the keyboard. */
  function edit(change: () => void) {
    const tag = [HISTORY_PUSH_TAG, ANY_LENGTH_TAG]
    if (document.activeElement !== box) tag.push(SKIP_DOM_SELECTION_TAG)
    editor.update(change, { tag, discrete: true })
  }

  const $findInputs = (id: DescriptionInput['id']) =>
    $getRoot()
      .getChildren()
      .flatMap(paragraph => ($isElementNode(paragraph) ? paragraph.getChildren() : []))
      .filter($isInputNode)
      .filter(({ inputId }) => inputId === id)

  return {
    /** Follows what others have changed. */
    show({ text, inputs }: Prompt) {
      learn(inputs)
      labelChips()
      const next = softenSpaces(text.replaceAll('\\n', '\n'))
      if (next === shown || editor.isComposing()) return
      shown = next
      edit(() => {
        $write(text)
        $getRoot().selectEnd()
      })
    },

    focus: () => editor.focus(undefined, { defaultSelection: 'rootEnd' }),

    findInput: (id?: string) => known.findLast(input => input.id === id),

    /** Words at the caret, also while the field has lost the focus. */
    write: (words: string) =>
      edit(() => {
        const selection = $getSelection() ?? $getRoot().selectEnd()
        selection.insertText(words)
      }),

    /** Puts words in the place of an input. */
    replaceInput: (id: DescriptionInput['id'], words: string) =>
      edit(() => {
        for (const node of $findInputs(id)) node.replace($createTextNode(words))
      }),

    /** Makes an input of the chosen words, or a new one at the caret. */
    addInput(inputType?: DescriptionInputType): DescriptionInput | undefined {
      let added: DescriptionInput | undefined
      edit(() => {
        const selection = $getSelection() ?? $getRoot().selectEnd()
        const inputs = reconcileInputs(shown, known, naming.defaultName)
        if (!$isRangeSelection(selection) || !canAddInput(inputs)) return
        if (!selection.isCollapsed() && selection.getNodes().some($isInputNode)) return
        const chosen = selection.getTextContent()
        const words = chosen.trim()
        const input = createInput(inputs, naming, { words, inputType })
        learn([input])
        // Spaces chosen with the words stay in the text: other answers would stick to their neighbours.
        const [before, after = ''] = words ? chosen.split(words) : [chosen]
        selection.insertNodes([...$nodesOf(before), new InputNode(input.id), ...$nodesOf(after)])
        added = input
      })
      return added
    },

    moveInput(chip: HTMLElement, place: Range) {
      edit(() => $moveInput($getNearestNodeFromDOMNode(chip), place))
    },

    dispose() {
      stop()
      editor.setRootElement(null)
      editor.dispose()
    },
  }
}
