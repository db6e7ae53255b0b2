import type { ReactNode, RefObject } from 'react'
import { Dialog } from 'react-aria-components/Dialog'
import { Popover } from 'react-aria-components/Popover'
import { classNames } from '#/ui-kit/classNames'
import popover from '#/ui-kit/controls/Popover.module.css'
import { type PopoverPosition, placementOf } from '#/ui-kit/controls/popoverPlacement'
import { useTriggerPopupFlag } from '#/ui-kit/controls/triggerPopupFlags'
import styles from './CardPopover.module.css'
import { useFieldBelow } from './useFieldBelow'

interface CardPopoverProps {
  /** The card that it belongs to. */
  anchorRef: RefObject<HTMLElement | null>
  isOpen: boolean
  onClose: () => void
  /** Names it for screen readers. */
  label: string
  position?: PopoverPosition
  offset?: number
  className?: string
  children: ReactNode
}

/** What is set for a card, beside it. It grows out of the card and goes back into it. */
export function CardPopover(props: CardPopoverProps) {
  const { anchorRef, isOpen, onClose, label, position = 'rt', offset = 12, className, children } = props
  useTriggerPopupFlag(isOpen)
  const writeBelow = useFieldBelow(isOpen)

  function change(willOpen: boolean) {
    if (willOpen) return
    onClose()
    writeBelow()
  }

  return (
    <Popover
      triggerRef={anchorRef}
      isOpen={isOpen}
      onOpenChange={change}
      placement={placementOf(position)}
      offset={offset}
      className={classNames(popover.popover, styles.popover, className)}
    >
      <Dialog aria-label={label} className={popover.dialog}>
        {children}
      </Dialog>
    </Popover>
  )
}
