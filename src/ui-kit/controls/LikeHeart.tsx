/*
 * Draws a heart as outlined or filled and sends up a few small ones when isLiked turns true. An
 * effect makes the particles with random flights and hands them to the styles as custom
 * properties. One timer removes them all when the slowest must have landed. A heart that is
 * already liked when it first appears stays still.
 */
import { type CSSProperties, type ReactElement, useEffect, useRef, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './LikeHeart.module.css'

const HEART =
  'M12 19.8S3.9 15.4 3.9 9.4A4.5 4.5 0 0 1 12 6.8 4.5 4.5 0 0 1 20.1 9.4C20.1 15.4 12 19.8 12 19.8Z'
/** Particle lengths are given for a heart of this size. */
const BASE_PX = 16
const LIKED_COLOR = 'rgb(255, 84, 84)'

/**
 * Takes the text colour, which is how the color prop reaches it. The filled heart has its own
 * fixed colour and ignores that prop.
 */
const outlinedHeart = (
  <svg
    viewBox="0 0 24 24"
    fill="none"
    stroke="currentColor"
    strokeWidth="2"
    strokeLinecap="round"
    strokeLinejoin="round"
    aria-hidden="true"
  >
    <path d={HEART} />
  </svg>
)
const filledHeart = (
  <svg
    viewBox="0 0 24 24"
    fill={LIKED_COLOR}
    stroke={LIKED_COLOR}
    strokeWidth="2"
    strokeLinejoin="round"
    aria-hidden="true"
  >
    <path d={HEART} />
  </svg>
)

/**
 * How far it flies, as x and y from its start, and how large it is, all in pixels; time is its
 * flight in ms.
 */
interface Particle {
  x: number
  y: number
  size: number
  time: number
}

/**
 * Both ends are included: from 2 to 4 gives 2, 3 or 4.
 */
const randomWhole = (from: number, to: number) => from + Math.floor(Math.random() * (to - from + 1))

/** Flies up, at most 60° to either side. */
function createParticle(scale: number, time: number): Particle {
  // From 20 to 28 pixels for a heart of 16; a heart of 32 has scale 2, so 40 to 56.
  const distance = (20 + 8 * Math.random()) * scale
  // On the screen y grows downwards, so minus a quarter turn points up. The random part adds up to
  // a sixth of a turn to either side.
  const angle = -Math.PI / 2 + (Math.random() - 0.5) * ((2 * Math.PI) / 3)
  return {
    x: Math.cos(angle) * distance,
    y: Math.sin(angle) * distance,
    size: randomWhole(8, 16) * scale,
    time: (Math.random() + 0.5) * time,
  }
}

export interface LikeHeartProps {
  isLiked: boolean
  size?: number
  /** Of the outlined heart. */
  color?: string
  /** Length of the burst in ms. */
  time?: number
  /**
   * The icons replace the built-in hearts. Particles look like the liked icon unless they are
   * given their own.
   */
  iconDefault?: IconSource
  iconLiked?: IconSource
  iconParticle?: IconSource
}

/**
 * A heart that sends up small ones when it is given. It only draws: what a tap does is up to its surroundings. It names
 * the button around it, together with the count beside it.
 */
export function LikeHeart({
  isLiked,
  size = BASE_PX,
  color,
  time = 600,
  iconDefault = outlinedHeart,
  iconLiked = filledHeart,
  iconParticle = iconLiked,
}: LikeHeartProps) {
  const [particles, setParticles] = useState<Particle[]>([])
  // A ref, because changing it must not cause another render.
  const hasRendered = useRef(false)

  // Runs only when isLiked changes, so a new size or time doesn't start another burst.
  useEffect(() => {
    const isFirst = !hasRendered.current
    hasRendered.current = true
    // Taking a like back in the middle of a burst also removes the particles at once.
    if (!isLiked || isFirst) {
      setParticles([])
      return
    }
    setParticles(Array.from({ length: randomWhole(2, 4) }, () => createParticle(size / BASE_PX, time)))
    // The longest flight is 1.5 times the given time, so with 600 all are gone after 900 ms.
    const timer = setTimeout(() => setParticles([]), 1.5 * time)
    // Without this, the timer of an earlier burst could cut a new one short.
    return () => clearTimeout(timer)
  }, [isLiked])

  // The key on the main icon changes with isLiked, so it is mounted anew at each change instead of
  // being updated. Particles use their random x as key.
  return (
    <span
      role="img"
      aria-label={i18n.get('Business_Like_Action')}
      className={classNames(styles.heart, isLiked && styles.liked)}
      style={{ '--full-size': `${size}px`, color } as CSSProperties}
    >
      <HeartIcon
        key={String(isLiked)}
        icon={isLiked ? iconLiked : iconDefault}
        size={size}
        className={styles.icon}
      />
      {particles.map(particle => (
        <span
          key={`${particle.x}`}
          className={styles.particle}
          style={
            {
              '--x': `${particle.x}px`,
              '--y': `${particle.y}px`,
              '--size': `${particle.size}px`,
              '--time': `${particle.time}ms`,
            } as CSSProperties
          }
        >
          <HeartIcon icon={iconParticle} size={particle.size} />
        </span>
      ))}
    </span>
  )
}

/**
 * The box gets its size in pixels, so the main heart and each particle take up exactly the room
 * that their icon is given.
 */
function HeartIcon({
  icon,
  size,
  className,
}: {
  icon: IconSource | ReactElement
  size: number
  className?: string
}) {
  return (
    <span className={classNames(styles.box, className)} style={{ width: size, height: size }}>
      <SvgIcon icon={icon} size={size} />
    </span>
  )
}
