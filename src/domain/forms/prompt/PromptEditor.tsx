import {
  type MouseEvent,
  type ReactNode,
  type Ref,
  type RefObject,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { type DescriptionInputType, descriptionFormConfig } from '#/foundation/config/formConstants'
import { classNames } from '#/ui-kit/classNames'
import { attachPromptEditor } from './attachPromptEditor'
import type { InputNaming } from './createInput'
import { holdChips } from './holdChips'
import styles from './PromptEditor.module.css'
import textStyles from './PromptText.module.css'
import type { Prompt } from './promptItem'
import { promptTokens } from './promptTokens'

export interface PromptEditorHandle {
  /** Makes an input of the chosen words, or a new one at the caret. */
  addInput: (inputType?: DescriptionInputType) => DescriptionInput | undefined
  /** Puts words where one was writing. */
  write: (words: string) => void
  /** One goes on writing where one was. */
  focus: () => void
}

/** Puts words in the place of an input. */
export type ReplaceInput = (words: string) => void

interface Props extends Prompt {
  onChange: (prompt: Prompt) => void
  naming: InputNaming
  /** Of the text alone: inputs and line breaks don't count. */
  limit?: number
  placeholder?: string
  autoFocus?: boolean
  /** The field that has the focus. */
  fieldRef: RefObject<HTMLDivElement | null>
  /** A tap on an input. */
  onPressInput?: (input: DescriptionInput, replace: ReplaceInput) => void
  /** What a chip shows, if not the input's words alone. Buttons in it carry `data-chip-tool`. */
  renderChip?: (input: DescriptionInput, replace: ReplaceInput) => ReactNode
  className?: string
  'aria-label': string
  /** Stands below the text. */
  children?: ReactNode
  ref?: Ref<PromptEditorHandle>
}

/** From this share of the limit on, the length is shown. */
const NEAR_LIMIT = 0.9

/** A text to write, in which inputs stand as chips. */
export function PromptEditor({
  text,
  inputs,
  onChange,
  naming,
  limit = descriptionFormConfig.DESCRIPTION_MAX_LENGTH,
  placeholder,
  autoFocus,
  fieldRef,
  onPressInput,
  renderChip,
  className,
  children,
  ref,
  ...rest
}: Props) {
  const [chips, setChips] = useState<HTMLElement[]>([])
  const editorRef = useRef<ReturnType<typeof attachPromptEditor>>(null)
  const change = useEffectEvent(onChange)
  const attach = useEffectEvent((box: HTMLElement) => {
    const editor = attachPromptEditor(box, {
      text,
      inputs,
      naming,
      limit,
      chipClass: textStyles.input,
      onChange: prompt => change(prompt),
      onChips: renderChip && setChips,
    })
    if (autoFocus) editor.focus()
    return editor
  })
  const press = useEffectEvent((id?: string) => {
    const editor = editorRef.current
    const input = editor?.findInput(id)
    if (input) onPressInput?.(input, words => editor?.replaceInput(input.id, words))
  })

  useEffect(() => {
    const box = fieldRef.current
    if (!box) return
    const editor = attach(box)
    editorRef.current = editor
    const letGo = holdChips(box, {
      onPress: ({ dataset }) => press(dataset.input),
      onDrop: editor.moveInput,
    })
    return () => {
      letGo()
      editor.dispose()
    }
  }, [fieldRef])

  useEffect(() => editorRef.current?.show({ text, inputs }), [text, inputs])

  useImperativeHandle(
    ref,
    () => ({
      addInput: inputType => editorRef.current?.addInput(inputType),
      write: words => editorRef.current?.write(words),
      focus: () => editorRef.current?.focus(),
    }),
    [],
  )

  const replaceInput = (id: string, words: string) => editorRef.current?.replaceInput(id, words)
  const renderContent = (chip: HTMLElement, index: number) => {
    const input = inputs.find(({ id }) => id === chip.dataset.input)
    const content = input && <ChipContent input={input} render={renderChip} onReplace={replaceInput} />
    return input && createPortal(content, chip, `${input.id}-${index}`)
  }

  /** The field looks as if it went on below its text. */
  const writeOn = (event: MouseEvent) => {
    if (event.target !== event.currentTarget) return
    event.preventDefault()
    editorRef.current?.focus()
  }

  const length = promptTokens(text, inputs).reduce(
    (sum, { type, value }) => sum + (type === 'text' ? value.length : 0),
    0,
  )
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: keys reach the field itself.
    <div className={classNames(styles.frame, className)} onMouseDown={writeOn}>
      {/* biome-ignore lint/a11y/useSemanticElements: inputs stand among the words */}
      <div
        {...rest}
        ref={fieldRef}
        role="textbox"
        tabIndex={0}
        aria-multiline
        aria-placeholder={placeholder}
        contentEditable
        suppressContentEditableWarning
        className={styles.box}
      />
      {chips.map(renderContent)}
      {!text && placeholder && (
        <div aria-hidden className={styles.placeholder}>
          {placeholder}
        </div>
      )}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: as above. */}
      <footer className={styles.foot} onMouseDown={writeOn}>
        {children}
        {length > limit * NEAR_LIMIT && (
          <bdi className={styles.count}>
            {length}/{limit}
          </bdi>
        )}
      </footer>
    </div>
  )
}

interface ChipContentProps {
  input: DescriptionInput
  render: Props['renderChip']
  onReplace: (id: string, words: string) => void
}

const ChipContent = ({ input, render, onReplace }: ChipContentProps) =>
  render?.(input, words => onReplace(input.id, words))
