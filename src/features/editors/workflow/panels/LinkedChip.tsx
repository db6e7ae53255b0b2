/*
 * Draws an input inside a prompt as a chip that carries the name and colours of its source, or its
 * own title while nothing feeds it. The button keeps out of the tab order and does not take the
 * focus when the mouse presses it, so the caret stays in the text until `onRemove` runs.
 */
import type { CSSProperties } from 'react'
import { colorOf } from '#/domain/forms/model/flowColors'
import type { PortEntry } from '#/domain/workflows/model/buildRelationMaps'
import chip from '#/features/editors/parts/prompt/PromptChip.module.css'
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'

interface LinkedChipProps {
  /** What the input is called while nothing feeds it. */
  title: string
  /**
   * Missing while nothing feeds the input; the icon then changes as well.
   */
  link?: PortEntry
  onRemove: () => void
}

/** An input among the words: the name and colour of what feeds it. */
export const LinkedChip = ({ title, link, onRemove }: LinkedChipProps) => (
  <span
    className={chip.chip}
    style={{ '--light': colorOf(link?.color), '--dark': colorOf(link?.color, 'dark') } as CSSProperties}
  >
    <SvgIcon icon={link ? 'base-link' : 'base-input'} size={14} className={chip.kind} />
    <bdi className={chip.words}>{link?.title ?? title}</bdi>
    <button
      type="button"
      data-chip-tool
      tabIndex={-1}
      className={chip.close}
      aria-label={`${i18n.get('Common_Delete_Action')}: ${link?.title ?? title}`}
      onMouseDown={event => event.preventDefault()}
      onClick={onRemove}
    >
      <SvgIcon icon="base-close" size={10} />
    </button>
  </span>
)
