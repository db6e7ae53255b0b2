/*
 * Lists the size presets as buttons, with a switch above them that says whether people choose. It
 * keeps no state: what is pressed follows from the item, and clicks and switching go to the
 * caller, who changes the item and thereby what is drawn next. The label format is shared with the
 * card that opens this list.
 */
import { useId } from 'react'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { offeredSizes } from '#/domain/forms/run/offeredSizes'
import type { SizeId } from '#/foundation/api/records/forms'
import { FORM_V2_SIZE_PRESETS, type SizePreset } from '#/foundation/config/formConstants'
import { SIZE_TYPE_LABELS } from '#/foundation/config/formTexts'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Switch } from '#/ui-kit/controls/Switch'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SizeSelector.module.css'

/** "3:4 (768x1024)" */
export const nameSize = ({ ratio, width, height }: SizePreset) => `${ratio} (${width}x${height})`

interface SizeSelectorProps {
  item: FormItemOf<'size'>
  /** In a workflow the creator decides. */
  hiddenUserChoose?: boolean
  /**
   * Receives true when people are to choose, which is the opposite of the item's isLock; the
   * caller has to invert it.
   */
  onLockChange: (isChosenByPeople: boolean) => void
  /**
   * Called for a chosen size as well, so the caller must handle a second click on the same one.
   */
  onSelectSize: (sizeId: SizeId) => void
}

/** The size of all results, or the sizes from which people choose. */
export function SizeSelector({ item, hiddenUserChoose, onLockChange, onSelectSize }: SizeSelectorProps) {
  // Ties the label to the switch, and stays unique if several selectors are on the page.
  const switchId = useId()
  const offered = offeredSizes(item)
  return (
    <div className={styles.panel}>
      {!hiddenUserChoose && (
        <div className={styles.people}>
          <label htmlFor={switchId}>{i18n.get('FormV2_Size_FromUserChoose')}</label>
          <Switch isSmall id={switchId} checked={!item.isLock} onChange={onLockChange} />
        </div>
      )}
      <ul className={classNames(!item.isLock && styles.many)}>
        {FORM_V2_SIZE_PRESETS.map(preset => {
          const { sizeId, label, builder } = preset
          // Locked, exactly the item's sizeId counts. Otherwise includes compares by identity, so
          // offeredSizes has to hand out the very objects of FORM_V2_SIZE_PRESETS; equal copies
          // would leave every button unpressed.
          const isChosen = item.isLock ? sizeId === item.sizeId : offered.includes(preset)
          return (
            <li key={sizeId}>
              <button
                type="button"
                aria-pressed={isChosen}
                className={styles.size}
                onClick={() => onSelectSize(sizeId)}
              >
                <span className={styles.frame}>
                  <span className={styles.shape} style={builder} />
                </span>
                <span className={styles.words}>
                  <bdi>{nameSize(preset)}</bdi>
                  <small>{SIZE_TYPE_LABELS[label]}</small>
                </span>
                {!item.isLock && isChosen && <SvgIcon icon="base-check" size={18} />}
              </button>
            </li>
          )
        })}
      </ul>
    </div>
  )
}
