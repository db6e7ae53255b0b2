/*
 * The common card for the pictures of a form: the picture, the chips for what is taken from it, a
 * footer with tools, and a popover with the settings. The editors around it pass in the picture,
 * the footer and extra settings, while the card decides when the settings may open. They open by a
 * press, or unasked when a picture changes and nothing is chosen yet. Both ways set isOpen, and
 * canOpen has the last word.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { isFastFlux, isQwenStyle } from '#/domain/forms/model/baseModel'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { triggerPopupFlags } from '#/ui-kit/controls/triggerPopupFlags'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BuildFormItemCard } from '../BuildFormItemCard'
import { BuildIconButton } from '../BuildIconButton'
import { CardPopover } from '../CardPopover'
import { CnetChipList } from '../controls/CnetChipList'
import { CnetSettingsPanel } from '../controls/CnetSettingsPanel'
import { type ControlledItem, canOpenSettings, hasSettings } from '../controls/controlRules'
import type { ItemsProps } from '../ItemProps'
import { DeleteButton } from './DeleteButton'
import styles from './ImageItemCard.module.css'

/** Not the switches, nor what takes files. */
const WRITTEN_IN = 'input:not([type="checkbox"], [type="file"]), textarea, [contenteditable="true"]'

/**
 * The item and the list are both needed, as the style that decides about the controls is read from
 * the whole list.
 */
interface ImageItemCardProps extends ItemsProps {
  item: ControlledItem
  /** Where the picture comes in. */
  picture: ReactNode
  /** At the start of the last line. */
  footer?: ReactNode
  /** Comes first in the settings. */
  settings?: ReactNode
  isBusy?: boolean
  /** The picture takes the whole width. */
  isWide?: boolean
  /** Why it has to stay. */
  deleteRefusal?: string
  onDelete: () => void
}

/** A picture, and what the app takes from it. */
export function ImageItemCard(props: ImageItemCardProps) {
  const {
    item,
    items,
    onChange,
    picture,
    footer,
    settings,
    isBusy = false,
    isWide = false,
    deleteRefusal,
    onDelete,
  } = props
  const cardRef = useRef<HTMLElement>(null)
  // Says that the settings are wanted, not that they show. If canOpen turns false, for instance
  // during an upload, the popover hides; it comes back when canOpen is true again, unless it was
  // closed.
  const [isOpen, setIsOpen] = useState(false)
  // Such a style looks at the whole picture by itself.
  const hasControls = !isQwenStyle(items)
  // The style must leave room for controls, no upload may be running, and the item itself must
  // allow it.
  const canOpen = hasControls && !isBusy && canOpenSettings(item)
  // Only a locked item can be empty, since for the others people bring the picture later.
  const isEmpty = item.isLock && !item.imgData
  // The item stays and can still be edited; the footer just shows a warning that explains it.
  const isIgnored = item.type === 'cnet' && isFastFlux(items)

  // As an effect event it reads the values of the latest render without making them triggers, so
  // that removing the last chip, say, doesn't open the settings again. It also holds back while
  // somebody types, or while triggerOpen is set, so as not to break in. A focused checkbox or file
  // input doesn't count as typing.
  const openUnasked = useEffectEvent(() => {
    const isWriting = document.activeElement?.closest(WRITTEN_IN)
    if (canOpen && !item.cnets.length && !isWriting && !triggerPopupFlags.triggerOpen) setIsOpen(true)
  })
  // The effect also runs when the card mounts. Without this flag, cards of an app that was just
  // opened would pop up their settings though no picture had come.
  const isShown = useRef(false)
  useEffect(() => {
    // A picture has come that says nothing yet.
    if (isShown.current) openUnasked()
    // Set after the check, so the first run only marks the card as shown.
    isShown.current = true
  }, [item.imgData, item.isLock, isBusy])

  // The prompt to choose a feature is left out for an empty or busy card, and for a wide one. The
  // card itself is the popover's anchor.
  return (
    <BuildFormItemCard ref={cardRef} isLock={item.isLock} active={isOpen} className={styles.card}>
      <div className={classNames(styles.body, isWide && styles.wide)}>
        {picture}
        {hasControls && (
          <CnetChipList
            item={item}
            onChange={onChange}
            isFaint={isEmpty}
            emptyText={
              isEmpty || isBusy || isWide ? undefined : i18n.get('FormV2_Image_Select_Feature_Extract')
            }
            onPressEmpty={() => setIsOpen(true)}
          />
        )}
      </div>
      <footer className={styles.footer}>
        {footer}
        <span className={styles.tools}>
          {isIgnored && (
            <Tooltip
              content={i18n.get('FormV2_WordArt_Disabled', { feature: i18n.get('Build_BuildPage_Image') })}
            >
              <button type="button" aria-label={i18n.get('Build_BuildPage_Image')} className={styles.warning}>
                <SvgIcon icon="base-warning" size={18} />
              </button>
            </Tooltip>
          )}
          {hasControls && hasSettings(item) && (
            <BuildIconButton
              icon="base-control"
              aria-label={i18n.get('FormV2_Image_Feature_Extract')}
              selected={isOpen}
              disabled={!canOpen}
              onClick={() => setIsOpen(true)}
            />
          )}
          <DeleteButton title={item.title} refusal={deleteRefusal} onDelete={onDelete} />
        </span>
      </footer>
      <CardPopover
        anchorRef={cardRef}
        isOpen={isOpen && canOpen}
        onClose={() => setIsOpen(false)}
        label={i18n.get('FormV2_Image_Feature_Extract')}
      >
        <CnetSettingsPanel item={item} items={items} onChange={onChange}>
          {settings}
        </CnetSettingsPanel>
      </CardPopover>
    </BuildFormItemCard>
  )
}
