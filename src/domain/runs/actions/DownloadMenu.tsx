import { cloneElement, type MouseEvent, type ReactElement } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { i18n } from '#/foundation/i18n/i18n'
import { DropdownMenu, type MenuEntry } from '#/ui-kit/controls/DropdownMenu'
import type { PopoverPosition } from '#/ui-kit/controls/popoverPlacement'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'

/** With our mark or without it: that is for those who have a plan. */
export const listDownloads = (onSave: () => void): MenuEntry[] => [
  {
    key: 'clean',
    title: i18n.get('Commercial_Download_NoWM_Option'),
    end: <SvgIcon icon="base-member" size={16} />,
    onSelect: () => openPurchasePopup(PaymentLocation.removeWatermark),
  },
  { key: 'marked', title: i18n.get('Commercial_Download_WM_Option'), onSelect: onSave },
]

interface DownloadMenuProps {
  /** The picture carries our mark. */
  isWatermarkImage?: boolean
  onSave: () => void
  position?: PopoverPosition
  /** One button. */
  children: ReactElement<Record<string, unknown>, string>
}

/** Saves at once where there is no mark to take off; else the button asks first. */
export function DownloadMenu({
  isWatermarkImage = true,
  onSave,
  position = 'bottom',
  children,
}: DownloadMenuProps) {
  const hasNoWatermark = useCreditsStore(state => state.userBenefits.noWatermark)
  // Who clicks twice out of habit wants one file.
  const saveOnce = ({ detail }: MouseEvent) => detail < 2 && onSave()
  if (hasNoWatermark || !isWatermarkImage) return cloneElement(children, { onClick: saveOnce })
  return (
    <DropdownMenu
      position={position}
      aria-label={i18n.get('Business_Download_Action')}
      entries={listDownloads(onSave)}
    >
      {children}
    </DropdownMenu>
  )
}
