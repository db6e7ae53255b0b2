import type { CSSProperties } from 'react'
import type { PageOptions } from '#/navigation/screenRow'
import { useLowSpecModeStore } from '#/ui-kit/media/useLowSpecModeStore'
import styles from './containers.module.css'
import { FullPageContainer } from './FullPageContainer'
import { type PopupContainerProps, PopupFrame } from './PopupFrame'

type CardRect = { x: number; y: number; width: number; height: number }

/** Where a page of the window's width lies when it covers the card. */
function coverCard({ x, y, width }: CardRect): CSSProperties {
  const scale = width / window.innerWidth
  return {
    '--scale': scale,
    '--tX': `${(width / 2 + x - window.innerWidth / 2) / scale}px`,
    '--tY': `${y / scale}px`,
  } as CSSProperties
}

/** A page that grows out of the card that was tapped, and returns into it. */
export function ZoomPageContainer(props: PopupContainerProps<PageOptions>) {
  const isStill = useLowSpecModeStore(state => state.isHideHighPerformanceAnimation)
  const { wrapperAnim, options, ...frame } = props
  if (!wrapperAnim || isStill) return <FullPageContainer {...props} />
  return (
    <PopupFrame
      {...frame}
      motion="zoom"
      hasMask={false}
      className={styles.page}
      style={{ ...coverCard(wrapperAnim.rect), ...options?.style }}
    />
  )
}
