import type { CSSProperties } from 'react'
import { brandResources } from '#/foundation/config/brandResources'

interface UseLimitVipBadgeProps {
  /** In px. */
  width?: number
  height?: number
  className?: string
  style?: CSSProperties
}

/** Marks an app that the user has run as often as their plan allows. */
export function UseLimitVipBadge({ width = 39.73, height = 22, className, style }: UseLimitVipBadgeProps) {
  return (
    <img
      src={brandResources.image.Limit_Count_Vip_Icon}
      alt="VIP"
      className={className}
      style={{ width, height, ...style }}
    />
  )
}

export const UseLimitVipBadgeSmall = (props: Omit<UseLimitVipBadgeProps, 'width' | 'height'>) => (
  <UseLimitVipBadge width={31.75} height={20} {...props} />
)
