import type { ComponentProps, ReactNode } from 'react'
import { Popover } from '#/ui-kit/controls/Popover'
import { ToolButton } from './ToolButton'

interface CardToolProps extends ComponentProps<typeof ToolButton> {
  card: () => ReactNode
  /** Whatever was shown live has to end with its card. */
  onClose?: () => void
}

/** A tool that opens a card below it. */
export function CardTool({ card, onClose, ...button }: CardToolProps) {
  return (
    <Popover
      trigger="click"
      position="bl"
      offset={10}
      scroll
      aria-label={button.label}
      popup={card}
      onVisibleChange={isVisible => !isVisible && onClose?.()}
    >
      <ToolButton {...button} />
    </Popover>
  )
}
