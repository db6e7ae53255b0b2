/*
 * Wraps the prompt editor for nodes whose inputs are filled by other nodes. An edit arrives in
 * `store`, which writes the prompt into the graph through the caller's `write` and brings back the
 * lines of inputs that reappear. New inputs come from the button's menu or from a typed brace, and
 * both lead to `add`, which can connect a source at once. An input's id serves as the port's id
 * throughout, so chips, lines and prompt agree on it.
 */
import { type KeyboardEvent, type ReactNode, useRef, useState } from 'react'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { canAddInput } from '#/domain/forms/prompt/createInput'
import { PromptEditor, type PromptEditorHandle, type ReplaceInput } from '#/domain/forms/prompt/PromptEditor'
import type { Prompt } from '#/domain/forms/prompt/promptItem'
import type { PortEntry } from '#/domain/workflows/model/buildRelationMaps'
import { connect } from '#/domain/workflows/model/connect'
import type { FlowGraph } from '#/domain/workflows/model/FlowNode'
import { PortType } from '#/domain/workflows/model/nodeTypes'
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { DescriptionInputType } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { Button } from '#/ui-kit/controls/Button'
import { DropdownMenu, type MenuEntry } from '#/ui-kit/controls/DropdownMenu'
import { PortChip } from '../board/PortChip'
import { LinkedChip } from './LinkedChip'
import styles from './LinkedPrompt.module.css'
import { SourceMenu } from './SourceMenu'
import { useKnownLinks, useLinks } from './useNode'

const MAX_LENGTH = 2000
/**
 * Kept outside the component, so that the editor gets the same object each time it is drawn.
 */
const NAMING = { defaultName: 'input', idPrefix: 'description' } as const

/** As workflows keep the inputs of a prompt. */
type LinkedInput = Pick<DescriptionInput, 'id' | 'title' | 'color'> & Partial<DescriptionInput>

interface LinkedPromptProps {
  nodeId: string
  text: string
  inputs: LinkedInput[]
  /** Writes a prompt into the node. */
  write: (graph: FlowGraph, prompt: Prompt) => FlowGraph
  placeholder: string
  label: string
  /** Inputs can only be taken away. */
  isFixed?: boolean
  isReadOnly?: boolean
  autoFocus?: boolean
  children?: ReactNode
}

/** A prompt whose inputs other nodes fill in. Each wears the colour of its source. */
export function LinkedPrompt(props: LinkedPromptProps) {
  const { nodeId, text, inputs, write, placeholder, label, isFixed, isReadOnly, autoFocus, children } = props
  const { change } = useWorkflowDraft()
  const { offered, find } = useLinks(nodeId, PortType.Text)
  // Remembers the lines of inputs, so that an input that was deleted and returns is fed by the
  // same source again.
  const links = useKnownLinks(nodeId)
  const editorRef = useRef<PromptEditorHandle>(null)
  const fieldRef = useRef<HTMLDivElement>(null)
  // Where the menu of sources stands after a brace was typed. Undefined while that menu is closed.
  const [caret, setCaret] = useState<DOMRect>()

  function store(prompt: Prompt) {
    const before = inputs.map(({ id }) => id)
    // Has to come before the change, while inputs that the edit takes out still have their lines.
    links.note(before)
    // Inputs that the prompt has now and did not have before. With a and b before and b and c now,
    // a and b are noted and c is what `restore` is asked about. A wholly new input has nothing
    // noted under its id.
    const back = prompt.inputs.map(({ id }) => id).filter(id => !before.includes(id))
    // The prompt is written first, so that `restore` gets a graph in which the returning inputs
    // exist.
    change(graph => links.restore(write(graph, prompt), back), 'step')
  }

  function add(source?: PortEntry) {
    setCaret(undefined)
    // The words that are selected stay.
    document.getSelection()?.collapseToEnd()
    // The input must exist before the line, which needs its id as the target's handle. If the
    // editor adds none, nothing is connected and the focus stays where it is.
    const added = editorRef.current?.addInput()
    if (!added) return
    const line = source && {
      source: source.nodeId,
      sourceHandle: source.id,
      target: nodeId,
      targetHandle: added.id,
    }
    // `connect` can give nothing back for a line; the graph then stays as it is, and the new input
    // remains without a source.
    if (line) change(graph => connect(graph, line) ?? graph, 'step')
    editorRef.current?.focus()
  }

  // Listens in the capture phase, so it gets the key before the editor does and can keep the brace
  // out of the text.
  function pressKey(event: KeyboardEvent) {
    // Where inputs cannot be added, the brace is a letter like others.
    if (event.key !== '{' || isFixed) return
    event.preventDefault()
    // At the limit no menu opens, and the brace is not written either, as the key was already
    // stopped.
    if (canAddInput(inputs as DescriptionInput[])) setCaret(caretRect(fieldRef.current))
    else Toast.info(i18n.get('Workflow_Text_Variant_MaxNum_Limit'))
  }

  /** Somebody meant the letter. */
  function writeBrace() {
    // Runs when the menu at the caret is left. The key press that opened it was stopped, so the
    // brace has to be written here.
    setCaret(undefined)
    editorRef.current?.write('{')
    editorRef.current?.focus()
  }

  // Shared by the button's menu and the one at the caret. The last entry adds an input without a
  // source, so the list is not empty even if no node offers a text.
  const entries: MenuEntry[] = [
    ...offered.map(source => ({
      key: source.id,
      title: source.title,
      icon: <PortChip type={source.type} color={source.color} />,
      onSelect: () => add(source),
    })),
    {
      key: 'empty',
      title: i18n.get('Workflow_NodeDetail_Text_EmptyV'),
      icon: 'base-plus' as const,
      onSelect: () => add(),
    },
  ]
  const renderChip = (input: DescriptionInput, replace: ReplaceInput) => (
    <LinkedChip
      title={input.title}
      link={find(input.id)}
      onRemove={() => {
        // Puts no text in the chip's place, which takes the input out of the prompt.
        replace('')
        // Keys there take it back.
        editorRef.current?.focus()
      }}
    />
  )

  return (
    <div className={styles.prompt} inert={isReadOnly} onKeyDownCapture={pressKey}>
      <PromptEditor
        ref={editorRef}
        fieldRef={fieldRef}
        text={text}
        inputs={inputs.map(toEditorInput)}
        naming={NAMING}
        limit={MAX_LENGTH}
        placeholder={placeholder}
        autoFocus={autoFocus}
        aria-label={label}
        onChange={store}
        renderChip={renderChip}
        className={styles.editor}
      >
        {children}
        {!isFixed && (
          <span className={styles.tools}>
            <span className={styles.hint}>{i18n.get('Workflow_NodeDetail_Text_Hotkey')}</span>
            <DropdownMenu
              position="br"
              aria-label={i18n.get('Workflow_NodeDetail_Text_AddV')}
              entries={entries}
            >
              <Button
                type="secondary"
                size="mini"
                icon="base-plus"
                disabled={!canAddInput(inputs as DescriptionInput[])}
                onMouseDown={event => event.preventDefault()}
              >
                {i18n.get('Workflow_NodeDetail_Text_AddV')}
              </Button>
            </DropdownMenu>
          </span>
        )}
      </PromptEditor>
      {caret && <SourceMenu place={caret} entries={entries} onLeave={writeBrace} />}
    </div>
  )
}

/** The editor shows inputs of forms, too, which say more. */
const toEditorInput = (input: LinkedInput): DescriptionInput => ({
  description: '',
  userValue: '',
  value: '',
  inputType: DescriptionInputType.Input,
  allowCustomOption: false,
  ...input,
  tags: [''],
})

/**
 * Where the caret is on the screen. A caret without a box of its own, as can happen in an empty
 * line, gives no rectangle, and the box of the whole field is used instead.
 */
function caretRect(field: HTMLElement | null): DOMRect | undefined {
  const selection = document.getSelection()
  // `getRangeAt(0)` throws if nothing is selected, hence the count first.
  const range = selection?.rangeCount ? selection.getRangeAt(0) : undefined
  const [rect] = range?.getClientRects() ?? []
  return rect ?? field?.getBoundingClientRect()
}
