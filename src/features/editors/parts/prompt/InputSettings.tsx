/*
 * Shows a popover at an input's chip where its title, kind and answers are edited. It keeps no
 * copy of the input: each edit builds a whole new one, hands it to onChange and shows what comes
 * back as a prop. Local state covers only which answer is being written and whether an empty field
 * for another is open. For a new input, Enter leads from one proposed answer to the next.
 */
import { useRef, useState } from 'react'
import { Dialog } from 'react-aria-components/Dialog'
import { Popover } from 'react-aria-components/Popover'
import { flushSync } from 'react-dom'
import { isProposal } from '#/domain/forms/prompt/createInput'
import { AutoWidthTitleInput } from '#/domain/forms/run/AutoWidthTitleInput'
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { DescriptionInputType, descriptionFormConfig } from '#/foundation/config/formConstants'
import { INPUT_TYPE_INDEX, type INPUT_TYPE_OPTIONS } from '#/foundation/config/formTexts'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { DropdownMenu } from '#/ui-kit/controls/DropdownMenu'
import popover from '#/ui-kit/controls/Popover.module.css'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { EditableTag } from '../EditableTag'
import styles from './InputSettings.module.css'

type InputTypes = readonly (typeof INPUT_TYPE_OPTIONS)[number][]
/**
 * The first limits how many answers can be added, the second the length of each one.
 */
const { MAX_OPTIONS, VARIABLE_TEXT_MAX } = descriptionFormConfig
/**
 * The title field grows with its text up to this width.
 */
const TITLE_PX = 240

interface InputSettingsProps {
  /**
   * Every edit starts from this object, so the parent has to pass the changed input back for the
   * next edit to build on it.
   */
  input: DescriptionInput
  /** Where it stands in the prompt. */
  chip: Element | null
  /** The kinds that it can have. */
  types: InputTypes
  /** It was made a moment ago: one writes its first answer. */
  isNew: boolean
  onChange: (input: DescriptionInput) => void
  onClose: () => void
}

/** How people fill in one input: with their own words, or by choosing. */
export function InputSettings({ input, chip, types, isNew, onChange, onClose }: InputSettingsProps) {
  // An input without a type is treated as one that people fill in with their own words.
  const { title, tags, inputType = DescriptionInputType.Input, value, allowCustomOption } = input
  // The field for another answer is kept apart from tags, so nothing empty enters the input while
  // it is open.
  const [isAdding, setIsAdding] = useState(false)
  /** Which answer is being written, of those that came with the input. */
  const [written, setWritten] = useState(isNew ? 0 : undefined)
  const addRef = useRef<HTMLButtonElement>(null)
  // The input's type may be missing from the offered kinds, as with a text input where only Radio
  // is offered. The first kind then lends its icon and texts, while isChoice still follows the
  // input's own type.
  const present = types.find(({ type }) => type === inputType) ?? types[0]
  const isChoice = inputType !== DescriptionInputType.Input
  // The patch is laid over the input of this render. Two calls in one event would both start from
  // it and the second would undo the first, so fields that change together belong in one patch.
  const change = (patch: Partial<DescriptionInput>) => onChange({ ...input, ...patch })

  /** A choice offers one thing at least. */
  const changeTags = (next: string[]) => change({ tags: next.length || !isChoice ? next : [value || title] })

  function endAdding() {
    // The add button is disabled while isAdding is true, and a disabled button cannot take focus.
    // The state has to reach the DOM before the next line runs.
    flushSync(() => setIsAdding(false))
    // At MAX_OPTIONS answers the button is no longer rendered, the ref is null and focus is not
    // moved.
    addRef.current?.focus()
  }

  /** From one answer of a new choice to the next: those that it came with, and then others. */
  function goOn(index: number) {
    // With 3 proposed answers and written at 0, Enter on the first moves written to 1, then to 2.
    // Enter on the last one opens the field for a further answer, but only in a choice. A next
    // answer that is no longer a proposal is not opened.
    if (isProposal(tags[index + 1] ?? '')) setWritten(index + 1)
    else if (isChoice && index === written && index + 1 === tags.length) setIsAdding(true)
  }

  // Type and tags go in one patch. An input without answers gets one here, its value or else its
  // title: no tags, no value and the title "Colour" give ["Colour"]. Answers that exist survive
  // the change of kind.
  const changeType = (type: DescriptionInputType) =>
    change({ inputType: type, tags: tags.length ? tags : [value || title] })

  // Open for as long as it is mounted: closing only calls onClose, and the parent then has to stop
  // rendering it.
  return (
    <Popover
      isOpen
      // One sees at once what people will, and can try it.
      isNonModal
      triggerRef={{ current: chip }}
      placement="bottom start"
      offset={8}
      className={`${popover.popover} ${styles.popover}`}
      onOpenChange={isOpen => !isOpen && onClose()}
    >
      <Dialog aria-label={title} className={styles.panel}>
        <header className={styles.header}>
          {types.length > 1 && (
            <DropdownMenu
              aria-label={i18n.get(present.title)}
              position="bl"
              entries={types.map(({ type, icon, title: name }) => ({
                key: String(INPUT_TYPE_INDEX[type]),
                icon,
                title: i18n.get(name),
                isActive: type === inputType,
                onSelect: () => changeType(type),
              }))}
            >
              <button type="button" className={styles.type} aria-label={i18n.get(present.title)}>
                <SvgIcon icon={present.icon} size={16} />
              </button>
            </DropdownMenu>
          )}
          <AutoWidthTitleInput
            defaultValue={title}
            maxWidth={TITLE_PX}
            onChange={changed => change({ title: changed })}
          />
        </header>
        <div className={styles.tags}>
          {tags.map((tag, index) => (
            <EditableTag
              // Two answers can be alike, and none moves. The one that is next begins anew, as a field.
              key={index === written ? `written-${index}` : index}
              editable
              createByEdit={index === written}
              deletable={!isChoice || tags.length > 1}
              maxLength={VARIABLE_TEXT_MAX}
              label={`${i18n.get(present.addText)} ${index + 1}`}
              onChange={text => changeTags(tags.with(index, text))}
              onClose={() => changeTags(tags.toSpliced(index, 1))}
              onEnter={() => goOn(index)}
            >
              {tag}
            </EditableTag>
          ))}
          {isChoice && allowCustomOption && (
            <EditableTag
              deletable
              label={i18n.get('FormV2_Desc_Custom_ByUser')}
              onClose={() => change({ allowCustomOption: false })}
            >
              {i18n.get('FormV2_Desc_Custom_ByUser')}
            </EditableTag>
          )}
          {isAdding && (
            <EditableTag
              editable
              createByEdit
              maxLength={VARIABLE_TEXT_MAX}
              label={i18n.get(present.addText)}
              onChange={text => {
                // The answer joins the end of the list, so the index keys of the others stay
                // valid.
                changeTags([...tags, text])
                endAdding()
              }}
              onClose={endAdding}
              onEnter={() => tags.length + 1 < MAX_OPTIONS && setIsAdding(true)}
            >
              {''}
            </EditableTag>
          )}
        </div>
        <footer className={styles.actions}>
          {tags.length < MAX_OPTIONS && (
            <Button
              ref={addRef}
              type="secondary"
              size="mini"
              icon="base-plus"
              disabled={isAdding}
              onClick={() => setIsAdding(true)}
            >
              {i18n.get(present.addText)}
            </Button>
          )}
          {isChoice && types.length > 1 && !allowCustomOption && (
            <Button
              type="ghost"
              size="mini"
              icon="base-plus"
              onClick={() => change({ allowCustomOption: true })}
            >
              {i18n.get('FormV2_Desc_Custom_Option')}
            </Button>
          )}
        </footer>
      </Dialog>
    </Popover>
  )
}
