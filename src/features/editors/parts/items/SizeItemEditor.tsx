/*
 * Shows the size setting as a card that opens a popover with the selector. A locked item has one
 * size for all results, named on the card; an unlocked one offers people a set of sizes, and the
 * card shows how many. The selector only reports clicks, and select decides from the lock whether
 * a click replaces the size or toggles it in the set.
 */
import { useRef, useState } from 'react'
import { changeItem } from '#/domain/forms/model/changeItems'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { offeredSizes } from '#/domain/forms/run/offeredSizes'
import type { SizeId } from '#/foundation/api/records/forms'
import { FORM_V2_SIZE_PRESETS, FREE_SIZE_PICTOGRAMS } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { CardPopover } from '../CardPopover'
import type { ChangeItems } from '../ItemProps'
import { SettingCard } from '../SettingCard'
import styles from './SizeItemEditor.module.css'
import { nameSize, SizeSelector } from './SizeSelector'

/**
 * Stands in when the item's sizeId matches no preset, so the card has a shape and a name to show.
 */
const PORTRAIT = FORM_V2_SIZE_PRESETS[1]

interface SizeItemEditorProps {
  item: FormItemOf<'size'>
  onChange: ChangeItems
  hiddenUserChoose?: boolean
}

/** How large results are, or among which sizes people choose. */
export function SizeItemEditor({ item, onChange, hiddenUserChoose = false }: SizeItemEditorProps) {
  const cardRef = useRef<HTMLElement>(null)
  const [isOpen, setIsOpen] = useState(false)
  const { id, isLock, chooseSize } = item
  const preset = FORM_V2_SIZE_PRESETS.find(({ sizeId }) => sizeId === item.sizeId) ?? PORTRAIT
  const offered = offeredSizes(item)
  // Sends the id and the changed fields only, applied to the list the updater receives rather than
  // to the items of this render.
  const change = (fields: Partial<FormItemOf<'size'>>) =>
    onChange(items => changeItem(items, { id, ...fields }))

  function select(sizeId: SizeId) {
    // One size is a complete answer, so the popover closes; with several to tick it stays open.
    if (isLock) {
      change({ sizeId })
      setIsOpen(false)
      return
    }
    // The only size still offered can't be taken away, or people would have nothing to choose
    // from.
    const isLast = offered.length === 1 && offered[0].sizeId === sizeId
    // The set is a bit mask with the sizeId as bit position. With chooseSize 10, which holds sizes
    // 1 and 3, a click on size 3 flips bit 8 and leaves 2.
    if (!isLast) change({ chooseSize: chooseSize ^ (1 << Number(sizeId)) })
  }

  return (
    <SettingCard
      ref={cardRef}
      title={i18n.get('FormV2_Size_Size')}
      value={
        isLock ? (
          <bdi>{hiddenUserChoose ? preset.ratio : nameSize(preset)}</bdi>
        ) : (
          `${offered.length} ${i18n.get('FormV2_Size_SizesUserChoose')}`
        )
      }
      picture={
        <span className={styles.frame}>
          {isLock ? (
            <span className={styles.shape} style={preset.builder} />
          ) : (
            FREE_SIZE_PICTOGRAMS.map(shape => (
              <span key={shape.width} className={styles.shape} style={shape} />
            ))
          )}
        </span>
      }
      isLock={isLock}
      isOpen={isOpen}
      onOpen={() => setIsOpen(true)}
    >
      <CardPopover
        anchorRef={cardRef}
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
        label={i18n.get('FormV2_Size_Size')}
        position={hiddenUserChoose ? 'lt' : 'rt'}
      >
        <SizeSelector
          item={item}
          hiddenUserChoose={hiddenUserChoose}
          onLockChange={isForPeople => change({ isLock: !isForPeople, chooseSize: 0 })}
          onSelectSize={select}
        />
      </CardPopover>
    </SettingCard>
  )
}
