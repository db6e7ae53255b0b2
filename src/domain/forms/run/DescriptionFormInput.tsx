/*
 * Turns the inputs of one item into titled cards, each with a text field or a set of options. The
 * type of an input decides between the two, and for text the look decides how its ideas are
 * offered. Every control reports to `answer`, which writes a new `inputs` array to the run form's
 * store, and the new value returns through `item`.
 */
import { useState } from 'react'
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { DescriptionInputType, descriptionFormConfig } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { Chip } from '#/ui-kit/controls/Chip'
import { TagSuggestInput } from '#/ui-kit/controls/TagSuggestInput'
import type { FormItemOf } from '../model/FormItem'
import styles from './DescriptionFormInput.module.css'
import { FormItemCard } from './FormItemCard'
import { useFormLook } from './formLook'
import { IdeasField } from './IdeasField'
import { OptionPicker } from './OptionPicker'
import { useRunForm } from './useRunForm'

const MAX_PLACEHOLDER_LENGTH = 30

interface DescriptionFormInputProps {
  item: FormItemOf<'description' | 'videoGen'>
  /** Of inputs that don't say it. */
  defaultType?: DescriptionInputType
  hasTextInputs?: boolean
  /** Shows only the first ones. */
  limit?: number
  isMissing?: boolean
}

/** The open words of a prompt, each with its own field or choice. */
export function DescriptionFormInput({
  item,
  defaultType = DescriptionInputType.Input,
  hasTextInputs = true,
  limit,
  isMissing = false,
}: DescriptionFormInputProps) {
  const changeFormNode = useRunForm(state => state.changeFormNode)

  // Maps over all inputs of the item and not just those within `limit`, because the store replaces
  // the array as a whole and hidden answers would otherwise be lost.
  function answer(inputId: string, userValue: string) {
    // An empty id could match several inputs at once and give them all the same answer.
    if (!inputId) return
    const inputs = item.inputs.map(input => (input.id === inputId ? { ...input, userValue } : input))
    changeFormNode({ id: item.id, inputs })
  }

  return item.inputs.slice(0, limit).map(input => {
    // Type 0 is a real type, so only a missing one may take the default; `||` would override it.
    const type = input.inputType ?? defaultType
    const isChoice = type === DescriptionInputType.Checkbox || type === DescriptionInputType.Radio
    // There would be nothing under its name.
    if (isChoice && !input.allowCustomOption && !input.tags.some(Boolean)) return null
    return (
      <FormItemCard
        key={input.id}
        title={input.title}
        titleOf={{ id: item.id, inputId: input.id }}
        isMissing={isMissing && !input.userValue}
      >
        {type === DescriptionInputType.Input && hasTextInputs && (
          <TextAnswer
            input={input}
            isMissing={isMissing && !input.userValue}
            onChange={value => answer(input.id, value)}
          />
        )}
        {isChoice && (
          <OptionPicker
            options={input.tags}
            value={input.userValue}
            isMultiple={type === DescriptionInputType.Checkbox}
            allowCustomOption={input.allowCustomOption}
            onChange={value => answer(input.id, value)}
          />
        )}
      </FormItemCard>
    )
  })
}

interface TextAnswerProps {
  input: DescriptionInput
  isMissing: boolean
  onChange: (text: string) => void
}

function TextAnswer({ input, isMissing, onChange }: TextAnswerProps) {
  // Blank ideas are dropped, so they can neither be pressed nor show up as empty quotes in the
  // placeholder.
  const tags = (input.tags ?? []).filter(Boolean)
  const look = useFormLook()
  // They stay when one of them is pressed.
  const [wasMissing, setWasMissing] = useState(isMissing)
  // Set while rendering, so React renders again at once with the ideas in view. It is never set
  // back: after pressing "red" the mark goes, but the ideas stay and another can be tried.
  if (isMissing && !wasMissing) setWasMissing(true)
  if (look !== 'phone') {
    // Whoever only passes by sees at once what one could say, and so does who has left it out.
    const areSeen = wasMissing ? tags.length > 0 : look === 'short' && tags.length > 1
    // Ideas appear in one place only, either below as options or inside the field. In a short form
    // two ideas stand below and a single one goes into the field, unless the input was marked.
    return (
      <>
        <IdeasField
          aria-label={input.title}
          value={input.userValue}
          // The ideas stand below.
          placeholder={placeholderOf([])}
          ideas={areSeen ? [] : tags}
          maxLength={descriptionFormConfig.DESCRIPTION_MAX_LENGTH}
          onChange={onChange}
        />
        {areSeen && (
          <div className={styles.ideas}>
            <OptionPicker
              options={tags}
              value={input.userValue}
              isMultiple={false}
              allowCustomOption={false}
              onChange={onChange}
            />
          </div>
        )}
      </>
    )
  }
  // On a phone the ideas serve three times: as suggestions, as chips and, in quotes, as the
  // placeholder.
  return (
    <TagSuggestInput
      aria-label={input.title}
      value={input.userValue}
      placeholder={placeholderOf(tags)}
      tags={tags}
      maxLength={descriptionFormConfig.DESCRIPTION_MAX_LENGTH}
      onChange={onChange}
    >
      {tags.length > 0 && (
        <div className={styles.tags}>
          {tags.map(tag => (
            <Chip key={tag} selected={tag === input.userValue} onClick={() => onChange(tag)}>
              <bdi>{tag}</bdi>
            </Chip>
          ))}
        </div>
      )}
    </TagSuggestInput>
  )
}

/**
 * The ideas red and blue give "red","blue", 12 characters with the quotes, which fits. Anything
 * over 30 is cut to 27 characters and three dots, so the result never exceeds 30.
 */
function placeholderOf(tags: string[]) {
  if (!tags.length) return `${i18n.get('Build_BuildPage_EnterSth_Placeholder')}...`
  const text = tags.map(tag => `"${tag}"`).join(',')
  return text.length > MAX_PLACEHOLDER_LENGTH ? `${text.slice(0, MAX_PLACEHOLDER_LENGTH - 3)}...` : text
}
