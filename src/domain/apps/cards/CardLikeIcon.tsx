/*
 * Picks the heart's colour by what it stands on, white over a picture and the theme's accent
 * elsewhere, and leaves the icons and the drawing to LikeHeart.
 */
import { LikeHeart, type LikeHeartProps } from '#/ui-kit/controls/LikeHeart'

interface CardLikeIconProps extends Pick<LikeHeartProps, 'iconDefault' | 'iconLiked' | 'size'> {
  isActive: boolean
  /** Stands on a picture. */
  isFaceSwapFilter?: boolean
}

/** The heart of an app's card. */
export function CardLikeIcon({ isActive, isFaceSwapFilter = false, size = 24, ...icons }: CardLikeIconProps) {
  const color = isFaceSwapFilter ? 'var(--white-83)' : 'var(--theme-color-accent-foreground)'
  return <LikeHeart isLiked={isActive} size={size} color={color} {...icons} />
}
