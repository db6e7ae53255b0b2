/*
 * Draws an input's options as chips and turns each press into a new answer string for `onChange`.
 * The stored string is parsed on each render into chosen positions and the user's own text, so the
 * only state held here is whether the text popup is open. Pressed options and finished text both
 * go through `choose`, which writes the whole answer anew.
 */
import { useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { Chip } from '#/ui-kit/controls/Chip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import {
  type ChoiceAnswer,
  CUSTOM_OPTION_VALUE,
  readChoiceAnswer,
  tagIndexOf,
  writeChoiceAnswer,
} from '../model/choiceAnswer'
import { CustomOptionPopupInput } from './CustomOptionPopupInput'
import styles from './OptionPicker.module.css'

interface OptionPickerProps {
  options: string[]
  /** The stored answer. */
  value: string
  isMultiple: boolean
  allowCustomOption: boolean
  onChange: (value: string) => void
}

/** One or several of an input's options, and the user's own if the creator allows it. */
export function OptionPicker({ options, value, isMultiple, allowCustomOption, onChange }: OptionPickerProps) {
  const [isTyping, setIsTyping] = useState(false)
  const { selection, customText } = isMultiple
    ? readChoiceAnswer(options, value)
    : readSingleAnswer(options, value)
  const isOwnChosen = selection.includes(CUSTOM_OPTION_VALUE)

  function choose(option: number, text = customText) {
    const isChosen = selection.includes(option)
    // With several choices, a press on 2 in `[0, 2]` leaves `[0]`, and a press on 1 gives `[0, 2,
    // 1]`. A single choice starts from nothing each time.
    const kept = isMultiple ? selection.filter(other => other !== option) : []
    // The own option is chosen exactly when it has text. A single choice that is pressed again
    // stays chosen.
    const isKept = option === CUSTOM_OPTION_VALUE ? text !== '' : !isMultiple || !isChosen
    onChange(writeChoiceAnswer(options, { selection: isKept ? [...kept, option] : kept, customText: text }))
  }

  function finishTyping(text: string) {
    setIsTyping(false)
    const ownText = text.trim()
    // Emptied text goes on only when the own option was chosen, and then takes it out of the
    // selection.
    if (ownText !== customText && (ownText || isOwnChosen)) choose(CUSTOM_OPTION_VALUE, ownText)
  }

  // Empty and repeated options get no chip but still count as positions: `['a', '', 'a', 'b']`
  // shows chips for 0 and 3.
  return (
    <div className={styles.options}>
      {options.map(
        (option, index) =>
          option &&
          options.indexOf(option) === index && (
            <Chip
              key={option}
              className={styles.option}
              selected={selection.includes(index)}
              onClick={() => choose(index)}
            >
              {isMultiple && (
                // Says before the first press that there can be several.
                <span className={styles.box}>
                  <SvgIcon icon="base-check" size={12} />
                </span>
              )}
              <bdi>{option}</bdi>
            </Chip>
          ),
      )}
      {allowCustomOption && (
        <Chip
          className={styles.option}
          icon="base-edit"
          selected={isOwnChosen}
          onClick={() => setIsTyping(true)}
        >
          {customText || i18n.get('FormV2_Desc_Custom_BySelf')}
        </Chip>
      )}
      {isTyping && <CustomOptionPopupInput defaultValue={customText} onFinish={finishTyping} />}
    </div>
  )
}

/** One choice may hold commas: it is either an option, or the user's own text as a whole. */
function readSingleAnswer(options: string[], value: string): ChoiceAnswer {
  const index = tagIndexOf(options, value)
  if (index >= 0) return { selection: [index], customText: '' }
  return { selection: value ? [CUSTOM_OPTION_VALUE] : [], customText: value }
}
