/*
 * Joins the prompt editor, the chips in its text and the settings of the one input that is open.
 * An input can be added from the button or from the menu at selected words; both run through add,
 * which lets the editor make it and then opens its settings as new. The card holds no prompt of
 * its own: text and inputs are derived from item, and changes leave through onChange. Closing the
 * settings, by whatever way, returns focus to the editor.
 */
import { type ReactNode, useRef, useState } from 'react'
import { canAddInput } from '#/domain/forms/prompt/createInput'
import { PromptEditor, type PromptEditorHandle, type ReplaceInput } from '#/domain/forms/prompt/PromptEditor'
import { inputNaming, type Prompt, type PromptItem, promptOf } from '#/domain/forms/prompt/promptItem'
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { DescriptionInputType, descriptionFormConfig } from '#/foundation/config/formConstants'
import { INPUT_TYPE_OPTIONS } from '#/foundation/config/formTexts'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { DropdownMenu } from '#/ui-kit/controls/DropdownMenu'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { BuildFormItemCard } from '../BuildFormItemCard'
import { InputSettings } from './InputSettings'
import styles from './PromptCard.module.css'
import { PromptChip } from './PromptChip'
import { SelectionMenu } from './SelectionMenu'

interface PromptCardProps {
  item: PromptItem
  /**
   * Receives the whole prompt, text and inputs together, even if one input alone has changed.
   */
  onChange: (prompt: Prompt) => void
  autoFocus?: boolean
  isReadOnly?: boolean
  /** Stands inside another card. */
  isPlain?: boolean
  /** Before the button that adds an input. */
  children?: ReactNode
}

interface OpenInput {
  id: DescriptionInput['id']
  /**
   * The element that the settings popover is placed at, looked up once at opening.
   */
  chip: Element | null
  /** It was made a moment ago. */
  isNew: boolean
}

/**
 * Keyed by the type of the item: a videoGen prompt takes up to 1000, a description what the form
 * config allows.
 */
const LIMITS = { description: descriptionFormConfig.DESCRIPTION_MAX_LENGTH, videoGen: 1000 }
const PLACEHOLDERS = {
  description: 'FormV2_Desc_PlaceHolder',
  videoGen: 'Node_Video_Describe_Prompt',
} as const

/** A prompt, and in it what people change: selected words become an input, and closing the input returns them. */
export function PromptCard({ item, onChange, autoFocus, isReadOnly, isPlain, children }: PromptCardProps) {
  const { type } = item
  const { text, inputs } = promptOf(item)
  const editorRef = useRef<PromptEditorHandle>(null)
  // Serves two ends: chips are searched for in it, and SelectionMenu checks that the selection
  // lies inside it.
  const fieldRef = useRef<HTMLDivElement>(null)
  // Keeps the id and not the input, so the settings always get the present version from inputs.
  const [open, setOpen] = useState<OpenInput>()
  const [isActive, setIsActive] = useState(false)
  // Becomes undefined when the open input has left the prompt, for instance after its chip was
  // deleted in the text. The settings then vanish even though open is still set.
  const opened = inputs.find(({ id }) => id === open?.id)
  // Films offer one choice, since each of its answers is a film of its own.
  const types =
    type === 'description'
      ? INPUT_TYPE_OPTIONS
      : INPUT_TYPE_OPTIONS.filter(option => option.type === DescriptionInputType.Radio)
  // Takes away the selection menu and swaps the dropdown for a tooltip that tells of the limit.
  const isFull = !canAddInput(inputs)

  function openInput(id: DescriptionInput['id'], isNew = false) {
    // The id is escaped because it becomes part of a selector. The chip must already be in the
    // DOM; otherwise the settings open without an element to stand at.
    const chip = fieldRef.current?.querySelector(`[data-input="${CSS.escape(id)}"]`) ?? null
    setOpen({ id, chip, isNew })
  }

  function add(inputType: DescriptionInputType) {
    // The editor may return nothing, and then no settings open.
    const added = editorRef.current?.addInput(inputType)
    if (added) openInput(added.id, true)
  }

  function closeInput() {
    // Unmounts the settings first, then lets typing go on in the prompt.
    setOpen(undefined)
    editorRef.current?.focus()
  }

  // Replaces the input with the same id and keeps text and order. An id that is not there changes
  // nothing.
  const changeInput = (changed: DescriptionInput) =>
    onChange({ text, inputs: inputs.map(input => (input.id === changed.id ? changed : input)) })

  const renderChip = (input: DescriptionInput, replace: ReplaceInput) => (
    <PromptChip
      input={input}
      isOpen={input.id === open?.id}
      onRemove={words => {
        // The words take the chip's place before the focus moves to the editor.
        replace(words)
        // Keys there take it back.
        closeInput()
      }}
    />
  )

  // One element for three places: inside the tooltip, alone, or as the trigger of the dropdown. It
  // has a click handler of its own only when a single kind is offered and there is room; with
  // several kinds the menu calls add.
  const addButton = (
    <Button
      type="secondary"
      size="mini"
      icon="base-plus"
      disabled={isFull}
      interactiveDisabled
      // The words stay selected.
      onMouseDown={event => event.preventDefault()}
      onClick={types.length === 1 && !isFull ? () => add(types[0].type) : undefined}
    >
      {i18n.get('FormV2_Desc_UserInput')}
    </Button>
  )

  // The card is marked as locked while the prompt has no input, since people then have nothing to
  // change in it.
  return (
    <BuildFormItemCard
      isLock={inputs.length === 0}
      active={isActive}
      className={classNames(styles.card, isPlain && styles.plain)}
      inert={isReadOnly}
      onFocus={() => setIsActive(true)}
      onBlur={() => setIsActive(false)}
    >
      <PromptEditor
        ref={editorRef}
        fieldRef={fieldRef}
        text={text}
        inputs={inputs}
        naming={inputNaming(type)}
        limit={LIMITS[type]}
        placeholder={i18n.get(PLACEHOLDERS[type])}
        autoFocus={autoFocus}
        aria-label={i18n.get('Build_BuildPage_Describe')}
        onChange={onChange}
        onPressInput={({ id }) => (id === open?.id ? closeInput() : openInput(id))}
        renderChip={renderChip}
        className={styles.editor}
      >
        {!isReadOnly && (
          <span className={styles.tools}>
            {children}
            {isFull ? (
              <Tooltip content={i18n.get('FormV2_Desc_Upper_Limit')}>{addButton}</Tooltip>
            ) : types.length === 1 ? (
              addButton
            ) : (
              <DropdownMenu
                aria-label={i18n.get('FormV2_Desc_Check_Title')}
                entries={types.map(({ type: inputType, icon, title }) => ({
                  key: String(inputType),
                  icon,
                  title: i18n.get(title),
                  onSelect: () => add(inputType),
                }))}
              >
                {addButton}
              </DropdownMenu>
            )}
          </span>
        )}
      </PromptEditor>
      {!isFull && <SelectionMenu fieldRef={fieldRef} types={types} onChoose={add} />}
      {opened && open && (
        <InputSettings
          key={opened.id}
          input={opened}
          chip={open.chip}
          types={types}
          isNew={open.isNew}
          onChange={changeInput}
          onClose={closeInput}
        />
      )}
    </BuildFormItemCard>
  )
}
