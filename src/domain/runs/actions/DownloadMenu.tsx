import { cloneElement, type MouseEvent, type ReactElement } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { i18n } from '#/foundation/i18n/i18n'
import { DropdownMenu, type MenuEntry } from '#/ui-kit/controls/DropdownMenu'
import type { PopoverPosition } from '#/ui-kit/controls/popoverPlacement'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { Result } from '../model/readResult'

type Saved = Pick<Result, 'isWatermarkImage' | 'isVideo'>

/** With our mark or without it, which is for those who have a plan. None where there is no mark to take off. */
export function useDownloads(picture: Saved | undefined, onSave: () => void): MenuEntry[] | undefined {
  const hasNoWatermark = useCreditsStore(state => state.userBenefits.noWatermark)
  // A browser saves films as they are.
  if (hasNoWatermark || !picture?.isWatermarkImage || picture.isVideo) return undefined
  return [
    {
      key: 'clean',
      title: i18n.get('Commercial_Download_NoWM_Option'),
      end: <SvgIcon icon="base-member" size={16} />,
      onSelect: () => openPurchasePopup(PaymentLocation.removeWatermark),
    },
    { key: 'marked', title: i18n.get('Commercial_Download_WM_Option'), onSelect: onSave },
  ]
}

interface DownloadMenuProps {
  picture: Saved
  onSave: () => void
  position?: PopoverPosition
  /** One button. */
  children: ReactElement<Record<string, unknown>, string>
}

/** Saves at once where there is no mark to take off; else the button asks first. */
export function DownloadMenu({ picture, onSave, position = 'bottom', children }: DownloadMenuProps) {
  const downloads = useDownloads(picture, onSave)
  // Who clicks twice out of habit wants one file.
  const saveOnce = ({ detail }: MouseEvent) => detail < 2 && onSave()
  if (!downloads) return cloneElement(children, { onClick: saveOnce })
  return (
    <DropdownMenu position={position} aria-label={i18n.get('Business_Download_Action')} entries={downloads}>
      {children}
    </DropdownMenu>
  )
}
