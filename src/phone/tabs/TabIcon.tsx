import { useEffect, useRef } from 'react'
import type { BrandAnimation } from '#/foundation/config/BrandAnimation'
import styles from './MainTabBar.module.css'

const LIGHT_UP_MS = 500

interface TabIconProps {
  icon: BrandAnimation
  isOpen: boolean
  /** Grows with each tap on the open tab: the moon rises once more. */
  taps: number
}

function animate(drawing: HTMLElement, { keyframes }: BrandAnimation, isOpen: boolean, isStill: boolean) {
  const animations = Object.entries(keyframes).flatMap(([id, frames]) => {
    const timing = { duration: LIGHT_UP_MS, fill: 'both', direction: isOpen ? 'normal' : 'reverse' } as const
    return drawing.querySelector(`#${id}`)?.animate(frames, timing) ?? []
  })
  if (isStill) for (const animation of animations) animation.finish()
  return animations
}

/** A tab's drawing: its moon rises into place when the tab opens, and sets when it closes. */
export function TabIcon({ icon, isOpen, taps }: TabIconProps) {
  const ref = useRef<HTMLSpanElement>(null)
  const isDrawn = useRef(false)

  useEffect(() => {
    if (!ref.current) return
    const isStill = !isDrawn.current || window.matchMedia('(prefers-reduced-motion: reduce)').matches
    isDrawn.current = true
    // Drawings rest as closed.
    if (isStill && !isOpen) return
    const animations = animate(ref.current, icon, isOpen, isStill)
    return () => {
      for (const animation of animations) animation.cancel()
    }
  }, [icon, isOpen, taps])

  // biome-ignore lint/security/noDangerouslySetInnerHtml: the markup is one of the brand's own drawings.
  return <span ref={ref} className={styles.icon} aria-hidden dangerouslySetInnerHTML={{ __html: icon.svg }} />
}
