/*
 * Draws a square box with a user's picture in it, or a letter on a coloured ground when there is
 * none. The letter is built up front because it serves twice: in place of a missing source, and as
 * the error component of a picture that fails to load. Mask and badge come after either one,
 * independent of which was drawn.
 */
import type { CSSProperties, MouseEvent, ReactNode } from 'react'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { classNames } from '#/ui-kit/classNames'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from './BaseImage'
import { avatarColor, avatarLetter } from './letterAvatar'
import { NO_AVATAR, resolveAvatarUrl } from './resolveAvatarUrl'
import styles from './UserAvatar.module.css'

/** Larger ones fetch a larger picture. */
const SMALL_PX = 80
/**
 * Chosen up to and including SMALL_PX: a size of 80 asks for 100, a size of 81 for 500.
 */
const SMALL_WIDTH = '100'
const LARGE_WIDTH = '500'
const BADGE_PX = 18

interface UserAvatarProps {
  size?: number
  /** The stored avatar, or an address. */
  imageSrc?: string | null
  name?: string
  userId?: string
  /**
   * Font size of the letter. Left out, it is half of size, so 22 for the default 44.
   */
  textSize?: number
  hasHover?: boolean
  /** Darkens the picture and shows `triggerIcon` on it: the avatar can be changed. */
  hasMask?: boolean
  /**
   * Rendered inside the mask, so it does not appear without hasMask.
   */
  triggerIcon?: ReactNode
  bottomRightIcon?: IconSource
  onClick?: (event: MouseEvent) => void
  className?: string
  /**
   * Spread after width and height and can override them, but the picture's width and the letter's
   * font size still follow size.
   */
  style?: CSSProperties
}

export function UserAvatar({
  size = 44,
  imageSrc,
  name,
  userId,
  textSize,
  hasHover = false,
  hasMask = false,
  triggerIcon,
  bottomRightIcon,
  onClick,
  className,
  style,
}: UserAvatarProps) {
  const letter = (
    <span
      className={classNames(styles.letter, userId && styles.colored)}
      style={{ backgroundColor: avatarColor(userId), fontSize: textSize ?? size / 2 }}
    >
      {avatarLetter(name)}
    </span>
  )
  // The same onClick test decides the tag, its type and its label, so a plain avatar is a span
  // without button attributes.
  const Box = onClick ? 'button' : 'span'
  return (
    <Box
      type={onClick && 'button'}
      aria-label={onClick && name}
      className={classNames(styles.avatar, hasHover && styles.hover, className)}
      style={{ width: size, height: size, ...style }}
      onClick={onClick}
    >
      {imageSrc && imageSrc !== NO_AVATAR ? (
        <BaseImage
          className={styles.picture}
          src={cdnImageUrl(resolveAvatarUrl(imageSrc), {
            resize: size > SMALL_PX ? LARGE_WIDTH : SMALL_WIDTH,
          })}
          alt=""
          errorComponent={letter}
        />
      ) : (
        letter
      )}
      {hasMask && <span className={styles.mask}>{triggerIcon}</span>}
      {bottomRightIcon && (
        <span className={styles.badge}>
          <SvgIcon icon={bottomRightIcon} size={BADGE_PX} />
        </span>
      )}
    </Box>
  )
}
