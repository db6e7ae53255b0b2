import { type CSSProperties, type RefObject, useLayoutEffect, useState } from 'react'
import { Dialog } from 'react-aria-components/Dialog'
import { Modal, ModalOverlay } from 'react-aria-components/Modal'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { i18n } from '#/foundation/i18n/i18n'
import { clamp } from '#/foundation/util/clamp'
import { useTriggerPopupFlag } from '#/ui-kit/controls/triggerPopupFlags'
import { BuildIconButton } from '../BuildIconButton'
import type { ItemsProps } from '../ItemProps'
import { useFieldBelow } from '../useFieldBelow'
import { createStyleLibrary } from './createStyleLibrary'
import { StyleLibrary } from './StyleLibrary'
import styles from './StylePickerPopover.module.css'

const EDGE_PX = 20
const GAP_PX = 16
const [LEAST_PX, MOST_PX] = [800, 1300]

interface StylePickerPopoverProps extends ItemsProps {
  item: FormItemOf<'style'>
  anchorRef: RefObject<HTMLElement | null>
  isOpen: boolean
  onClose: () => void
  /** The card stands at the end of the window, and the library before it. */
  isBuildFlow?: boolean
}

/** The library of styles beside the card that it belongs to. It is found as it was left, as long as the card is there. */
export function StylePickerPopover(props: StylePickerPopoverProps) {
  const { anchorRef, isOpen, onClose, isBuildFlow = false, ...library } = props
  const [state] = useState(createStyleLibrary)
  useTriggerPopupFlag(isOpen)
  const writeBelow = useFieldBelow(isOpen)
  const [place, setPlace] = useState<CSSProperties>()

  useLayoutEffect(() => {
    const card = anchorRef.current
    if (!isOpen || !card) return
    const measure = () => setPlace(placeBeside(card, isBuildFlow))
    measure()
    window.addEventListener('resize', measure)
    return () => window.removeEventListener('resize', measure)
  }, [isOpen, isBuildFlow, anchorRef])

  function change(willOpen: boolean) {
    if (willOpen) return
    onClose()
    writeBelow()
  }

  return (
    <ModalOverlay isOpen={isOpen} isDismissable onOpenChange={change} className={styles.around}>
      <Modal className={styles.picker} style={place}>
        <Dialog aria-label={i18n.get('FormV2_Style_Pre_Title')} className={styles.dialog}>
          <StyleLibrary {...library} state={state} />
          <BuildIconButton
            icon="base-close"
            aria-label={i18n.get('Common_Close_Action')}
            className={styles.close}
            onClick={onClose}
          />
        </Dialog>
      </Modal>
    </ModalOverlay>
  )
}

/** All the room from the card to the window's edge, and more where that is too little. */
function placeBeside(card: HTMLElement, isBuildFlow: boolean): CSSProperties {
  const { left, right } = card.getBoundingClientRect()
  const isRtl = getComputedStyle(card).direction === 'rtl'
  const isOnRight = isBuildFlow === isRtl
  const room = (isOnRight ? window.innerWidth - right : left) - EDGE_PX - GAP_PX
  const width = clamp(room, LEAST_PX, MOST_PX)
  return { width, [isOnRight ? 'right' : 'left']: EDGE_PX, transformOrigin: isOnRight ? 'left' : 'right' }
}
