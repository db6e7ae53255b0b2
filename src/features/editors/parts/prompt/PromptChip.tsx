/*
 * Draws one input as a coloured chip with the icon of its kind, its label and a button that turns
 * it back into plain words. The button stays out of the tab order and prevents the default on
 * mouse down, so that pressing it does not move the focus.
 */
import type { CSSProperties } from 'react'
import { colorOf, normalizeColorName } from '#/domain/forms/model/flowColors'
import { isProposal } from '#/domain/forms/prompt/createInput'
import type { ReplaceInput } from '#/domain/forms/prompt/PromptEditor'
import { inputLabel } from '#/domain/forms/prompt/promptTokens'
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { DescriptionInputType } from '#/foundation/config/formConstants'
import { INPUT_TYPE_INDEX, INPUT_TYPE_OPTIONS } from '#/foundation/config/formTexts'
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './PromptChip.module.css'

interface PromptChipProps {
  input: DescriptionInput
  isOpen: boolean
  /** Hears the words that stand there instead. */
  onRemove: ReplaceInput
}

/** An input among the words, in its own colour. Closed, it leaves its words behind. */
export function PromptChip({ input, isOpen, onRemove }: PromptChipProps) {
  // Also what remains after removal: a chip labelled "red hat" leaves "red hat", while a label
  // that is still a proposal leaves nothing.
  const label = inputLabel(input)
  // Both shades of the colour go to the stylesheet as custom properties.
  const color = normalizeColorName(input.color)
  // An input without a type gets the icon of the text kind.
  const { icon } = INPUT_TYPE_OPTIONS[INPUT_TYPE_INDEX[input.inputType ?? DescriptionInputType.Input]]
  return (
    <span
      className={styles.chip}
      data-open={isOpen}
      style={{ '--light': colorOf(color), '--dark': colorOf(color, 'dark') } as CSSProperties}
    >
      <SvgIcon icon={icon} size={14} className={styles.kind} />
      <bdi className={styles.words}>{label}</bdi>
      <button
        type="button"
        data-chip-tool
        tabIndex={-1}
        className={styles.close}
        aria-label={`${i18n.get('Common_Delete_Action')}: ${label}`}
        onMouseDown={event => event.preventDefault()}
        onClick={() => onRemove(isProposal(label) ? '' : label)}
      >
        <SvgIcon icon="base-close" size={10} />
      </button>
    </span>
  )
}
