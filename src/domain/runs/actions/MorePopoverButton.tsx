import { type ReactNode, useState } from 'react'
import { Button } from '#/ui-kit/controls/Button'
import { Popover } from '#/ui-kit/controls/Popover'
import type { IconSource } from '#/ui-kit/icons/SvgIcon'

/** Alone, it says it all. */
const ICON_PX = 20

interface MorePopoverButtonProps {
  /** Names the button, and what it opens. */
  text: string
  icon?: IconSource
  /** What it opens. `close` is for what leads on: an open popover would hold the keys. */
  popup: (close: () => void) => ReactNode
  /** Given, it decides. */
  visible?: boolean
  onVisibleChange?: (isVisible: boolean) => void
  /** The text stands on the button, too. */
  hasWords?: boolean
  className?: string
}

/** A small button beside a title or a result: there is more behind it. */
export function MorePopoverButton({
  text,
  icon = 'base-more',
  popup,
  visible,
  onVisibleChange,
  hasWords = false,
  className,
}: MorePopoverButtonProps) {
  const [isOwnOpen, setIsOwnOpen] = useState(false)
  const isOpen = visible ?? isOwnOpen
  function change(isVisible: boolean) {
    setIsOwnOpen(isVisible)
    onVisibleChange?.(isVisible)
  }
  return (
    <Popover
      trigger="click"
      position="br"
      offset={8}
      aria-label={text}
      popupVisible={isOpen}
      onVisibleChange={change}
      popup={() => popup(() => change(false))}
    >
      <Button
        type={isOpen ? 'secondary' : 'ghost'}
        size="small"
        icon={icon}
        iconConfig={hasWords ? undefined : { size: ICON_PX }}
        aria-label={hasWords ? undefined : text}
        className={className}
      >
        {hasWords ? text : undefined}
      </Button>
    </Popover>
  )
}
