import { useEffect, useRef, useState } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { paintMoon } from './paintMoon'
import { showParticles } from './particles/showParticles'
import styles from './WaitingMoon.module.css'

const MOON_PX = 208
const DUST_PX = 680
const DUST_GRAINS = 50
/** Measured from the moon's middle. The words below stay clear of dust, however far it drifts. */
const DUST_ENDS_PX = 124

/** A moon that is being painted, in white dust: what one looks at while a picture is made. */
export function WaitingMoon({ className }: { className?: string }) {
  const canvasRef = useRef<HTMLCanvasElement>(null)
  const dustRef = useRef<HTMLDivElement>(null)
  const [hasParticles, setHasParticles] = useState(false)
  useEffect(() => (canvasRef.current ? paintMoon(canvasRef.current, MOON_PX) : undefined), [])
  useEffect(
    () =>
      dustRef.current ? showParticles(dustRef.current, DUST_PX, () => setHasParticles(true)) : undefined,
    [],
  )

  return (
    <div className={classNames(styles.sky, className)} aria-hidden="true">
      <div className={styles.glow} />
      <div ref={dustRef} className={styles.dustField} data-particles={hasParticles || undefined}>
        {DUST.map((path, layer) => (
          <svg
            key={path}
            aria-hidden="true"
            viewBox={`${-DUST_PX / 2} ${-DUST_PX / 2} ${DUST_PX} ${DUST_PX}`}
            className={styles.dust}
            data-layer={layer}
          >
            <path d={path} />
          </svg>
        ))}
      </div>
      <div className={styles.moon}>
        <canvas ref={canvasRef} />
      </div>
    </div>
  )
}

/** Stands in where there are no particles: grains as zero-length lines with round ends, the same at every visit. */
const DUST = [3, 5, 8].map(drawDust)

function drawDust(seed: number): string {
  let state = seed * 7919
  const random = () => {
    state = (state * 48271) % 2147483647
    return state / 2147483647
  }
  return Array.from({ length: DUST_GRAINS }, () => {
    const angle = random() * 2 * Math.PI
    const distance = 112 + random() ** 1.7 * 220
    const [x, y] = [Math.cos(angle) * distance, Math.sin(angle) * distance]
    return y + Math.abs(x) / 4 < DUST_ENDS_PX ? `M${x.toFixed(1)} ${y.toFixed(1)}h0` : ''
  }).join('')
}
