/*
 * Lets the creator set how one input of a prompt is answered, by free text or by a choice of
 * options. The rows live in local state under keys of their own, so that one can be blank while it
 * is typed in; the draft gets only their written texts, as the input's tags. Saving goes through
 * changeInput, which also adapts the answer already given and writes nothing if the input stays
 * the same. Removal is left to a confirm dialog, which calls back into the prompt editor through
 * onDelete.
 */
import { useRef, useState } from 'react'
import { useStore } from 'zustand'
import { tracker } from '#/analytics/tracker'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { changeItem } from '#/domain/forms/model/changeItems'
import { findItem } from '#/domain/forms/model/FormItem'
import type { PromptItem } from '#/domain/forms/prompt/promptItem'
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { DescriptionInputType, descriptionFormConfig } from '#/foundation/config/formConstants'
import { INPUT_TYPE_INDEX, INPUT_TYPE_OPTIONS } from '#/foundation/config/formTexts'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Chip } from '#/ui-kit/controls/Chip'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { useKeyboardOffset } from '#/ui-kit/hooks/useKeyboardOffset'
import styles from './DescriptionCheckPopup.module.css'
import { followOptions } from './followOptions'
import { OptionRow } from './OptionRow'

export interface DescriptionCheckPopupProps {
  draft: FormDraft
  itemType: PromptItem['type']
  inputId: DescriptionInput['id']
  /** Puts these words in place of the input. */
  onDelete: (text: string) => void
}

interface Option {
  key: number
  text: string
}

const { MAX_OPTIONS } = descriptionFormConfig
/**
 * Room between the keyboard and the end of the sheet, added only while a keyboard is open.
 */
const KEYBOARD_GAP_PX = 12
const EDITORS = { description: PopupId.DescriptionEditPopup, videoGen: PopupId.EditVideoGenPopup } as const

const close = () => popStack(PopupId.DescriptionCheckPopup)

/** How people fill in one input of a prompt: with their own words, or by choosing. */
export function DescriptionCheckPopup({ draft, itemType, inputId, onDelete }: DescriptionCheckPopupProps) {
  const sheetRef = useRef<HTMLElement>(null)
  const { bottom: keyboard } = useKeyboardOffset(sheetRef)
  const appId = useStore(draft, ({ app }) => app.id)
  const found = useStore(draft, ({ content }) =>
    findItem(content, itemType)?.inputs.find(({ id }) => id === inputId),
  )
  const [original] = useState(found)
  // It is gone before its settings are.
  const input = found ?? original
  // Read once, on opening: later changes to the tags in the draft do not reach these rows.
  const [options, setOptions] = useState(() => input?.tags.map(toOption) ?? [])
  // The highest key given so far. Three tags have the keys 1 to 3, so the next row gets 4, even if
  // row 2 was deleted before; a key used twice would let React carry one row's field over to
  // another.
  const [lastKey, setLastKey] = useState(options.length)
  if (!input) return null

  // An input without a type counts as one for free text.
  const typeIndex = INPUT_TYPE_INDEX[input.inputType ?? DescriptionInputType.Input]
  const { type, icon, title, addText } = INPUT_TYPE_OPTIONS[typeIndex]
  const isChoice = type !== DescriptionInputType.Input
  // A video prompt has neither the type switch nor the button that allows a custom option.
  const canChangeType = itemType === 'description'

  const save = (change: Partial<DescriptionInput>) => changeInput(draft, itemType, inputId, change)

  function changeType() {
    // The remainder leads from the last type back to the first: with two types, index 1 goes to (1
    // + 1) % 2 = 0.
    const next = INPUT_TYPE_OPTIONS[(typeIndex + 1) % INPUT_TYPE_OPTIONS.length].type
    const offered = offer(options, next)
    setOptions(offered)
    save({ inputType: next, tags: tagsOf(offered) })
  }

  function change(changed: Option[]) {
    setOptions(changed)
    // The rows keep their blanks while the draft gets the list without them: "red" and an empty
    // row are saved as "red" alone. The rows themselves are tidied when a field is left.
    save({ tags: tagsOf(offer(changed, type)) })
  }

  /** A choice offers one thing at least. */
  function offer(list: Option[], inputType: DescriptionInputType): Option[] {
    // Blanks only decide whether an option counts; the text that stays is not trimmed.
    const written = list.filter(({ text }) => text.trim())
    if (written.length || inputType === DescriptionInputType.Input || !input) return written
    // If every row of a choice is blank, the input's value becomes its one option, or its title if
    // there is no value.
    return [{ key: 0, text: input.value || input.title }]
  }

  function add() {
    // Stays out of the draft until something is typed. Carrying the last key and no text is what
    // marks the row as new, so that it takes the focus.
    setOptions([...options, { key: lastKey + 1, text: '' }])
    setLastKey(lastKey + 1)
  }

  function remove() {
    tracker.action.remove_input_click({ app_id: appId })
    // The words that take the input's place: its first option, or else its value. An input with
    // the tags "red" and "blue" leaves "red" in the prompt.
    const words = input ? input.tags[0] || input.value : ''
    openStack(PopupId.DesVarDeleteConfirm, { appId, onRemove: () => onDelete(words) })
  }

  async function closeAll() {
    // Closes this sheet together with the editor it was opened from, which depends on the kind of
    // prompt.
    await Promise.all([close(), popStack(EDITORS[itemType])])
  }

  return (
    <section
      ref={sheetRef}
      className={styles.sheet}
      style={{ paddingBlockEnd: keyboard ? keyboard + KEYBOARD_GAP_PX : undefined }}
    >
      <header className={styles.header}>
        <HeaderButton
          icon="base-arrowLeft"
          aria-label={i18n.get('Common_PreviousPage_Action')}
          onClick={close}
        />
        <h2 className={styles.title}>{i18n.get('Remix_Describe_Var_Edit_Title')}</h2>
        <HeaderButton icon="base-close" aria-label={i18n.get('Common_Close_Action')} onClick={closeAll} />
      </header>
      {canChangeType && (
        <Chip icon={icon} className={styles.type} onClick={changeType}>
          {i18n.get(title)}
        </Chip>
      )}
      <ul className={styles.options}>
        {options.map(({ key, text }, index) => (
          <OptionRow
            key={key}
            icon={isChoice ? icon : undefined}
            text={text}
            label={`${i18n.get(addText)} ${index + 1}`}
            isNew={key === lastKey && !text}
            onChange={value =>
              change(options.map(other => (other.key === key ? { key, text: value } : other)))
            }
            onLeave={() => setOptions(list => offer(list, type))}
            onDelete={
              isChoice && options.length < 2
                ? undefined
                : () => change(options.filter(other => other.key !== key))
            }
          />
        ))}
        {isChoice && input.allowCustomOption && (
          <OptionRow
            icon={icon}
            text={i18n.get('FormV2_Desc_Custom_ByUser')}
            onDelete={() => save({ allowCustomOption: false })}
          />
        )}
      </ul>
      <div className={styles.actions}>
        {options.length < MAX_OPTIONS && (
          <Button type="secondary" size="small" icon="base-plus" onClick={add}>
            {i18n.get(addText)}
          </Button>
        )}
        {isChoice && canChangeType && !input.allowCustomOption && (
          <Button
            type="secondary"
            size="small"
            icon="base-plus"
            onClick={() => save({ allowCustomOption: true })}
          >
            {i18n.get('FormV2_Desc_Custom_Option')}
          </Button>
        )}
        <Button type="danger" size="small" onClick={remove}>
          {i18n.get('Remix_Describe_Remove_button')}
        </Button>
      </div>
    </section>
  )
}

/**
 * Counts from 1, which leaves key 0 to the fallback option of a choice.
 */
const toOption = (text: string, index: number): Option => ({ key: index + 1, text })
const tagsOf = (options: Option[]) => options.map(({ text }) => text)

/** Looking at the settings changes nothing: only what differs is saved. */
function changeInput(
  draft: FormDraft,
  type: PromptItem['type'],
  inputId: DescriptionInput['id'],
  change: Partial<DescriptionInput>,
) {
  // Read from the draft at this moment, not from the last render, so that changes in quick
  // succession build on each other.
  const item = findItem(draft.getState().content, type)
  const input = item?.inputs.find(({ id }) => id === inputId)
  if (!item || !input) return
  const changed = { ...input, ...change }
  // Needs the tags from before and after: if "calm" was the answer and the first of two options is
  // renamed from "calm" to "proud", the answer becomes "proud".
  changed.userValue = followOptions(input.userValue, input.tags, changed.tags)
  // The copy keeps the order of the fields, so equal inputs give equal strings. A space typed into
  // a new row beside written ones leaves the tags as they were, and so adds no step to the draft.
  if (JSON.stringify(changed) === JSON.stringify(input)) return
  // Comparing by reference works because input was taken from this very list.
  const inputs = item.inputs.map(other => (other === input ? changed : other))
  draft.change(items => changeItem(items, { id: item.id, inputs }), 'step')
}
