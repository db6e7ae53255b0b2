/*
 * Wraps one focusable child in react-aria's tooltip trigger, so that hovering or focusing it shows
 * the content. The caller's position name goes through `placementOf` to become a placement
 * react-aria knows. An optional small button follows the content and takes over the tooltip's
 * `light` look.
 */
import type { ComponentProps, ReactElement, ReactNode } from 'react'
import { Focusable } from 'react-aria/Focusable'
import { Tooltip as AriaTooltip, TooltipTrigger } from 'react-aria-components/Tooltip'
import { classNames } from '#/ui-kit/classNames'
import { type PopoverPosition, placementOf } from './popoverPlacement'
import styles from './Tooltip.module.css'

const ENTER_DELAY_MS = 300
const GAP_PX = 4

interface TooltipProps {
  /** Without content there is no tooltip. */
  content?: ReactNode
  /** A small button after the content, such as the key that does the same. */
  buttonText?: ReactNode
  position?: PopoverPosition
  light?: boolean
  /**
   * Keeps the trigger around the child and only stops it from opening, so switching this doesn't
   * mount the child anew.
   */
  disabled?: boolean
  triggerProps?: { mouseEnterDelay?: number; mouseLeaveDelay?: number; offset?: number }
  className?: string
  /** One element that can take the focus. */
  children: ReactElement<Record<string, unknown>, string>
}

export function Tooltip({
  content,
  buttonText,
  position = 'top',
  light = false,
  disabled = false,
  triggerProps = {},
  className,
  children,
}: TooltipProps) {
  // Empty content, `0` and an empty string included, gives the bare child. Content that comes or
  // goes later changes the tree around the child, so React mounts it anew and its state is lost.
  if (!content) return children
  // Defaults apply key by key: `{ offset: 8 }` still waits 300 ms to open and closes without
  // delay.
  const { mouseEnterDelay = ENTER_DELAY_MS, mouseLeaveDelay = 0, offset = GAP_PX } = triggerProps
  return (
    <TooltipTrigger delay={mouseEnterDelay} closeDelay={mouseLeaveDelay} isDisabled={disabled}>
      <Focusable>{children}</Focusable>
      <AriaTooltip
        placement={placementOf(position)}
        offset={offset}
        className={classNames(styles.tooltip, light && styles.light, className)}
      >
        {content}
        {buttonText && (
          <>
            {' '}
            <BuildInButton light={light}>{buttonText}</BuildInButton>
          </>
        )}
      </AriaTooltip>
    </TooltipTrigger>
  )
}

/** The small button inside a tooltip's text. */
function BuildInButton({
  light = false,
  className,
  ...rest
}: ComponentProps<'button'> & { light?: boolean }) {
  return (
    <button type="button" {...rest} className={classNames(styles.button, light && styles.light, className)} />
  )
}
