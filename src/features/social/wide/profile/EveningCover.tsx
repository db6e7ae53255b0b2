/*
 * Draws the decorative landscape behind a profile, from back to front: a fading sky with a halo,
 * the moon, then three rows of hills. The shapes take their colours from gradients in `defs`,
 * which they find by name through `fill`. It takes no props and is hidden from screen readers.
 */
import { useId } from 'react'
import styles from './EveningCover.module.css'

/** The evening over every profile. */
export function EveningCover() {
  // Ids in an SVG count for the whole document. A prefix for each mounted cover keeps two of them
  // from using each other's gradients.
  const id = useId()
  // Serves the mask as well as the fills. Each name passed in needs an element in `defs` whose id
  // has the same prefix.
  const fill = (name: string) => `url(#${id}${name})`
  // `slice` fills the box and crops what is over, while `YMax` holds the bottom edge, so the hills
  // stay and the sky is cut. The mask grows from nothing at y 64 to full at 144, which is half at
  // 104. The moon starts at 118 - 52 = 66 and would nearly lose its top in there, so it is drawn
  // outside the masked group.
  return (
    <svg
      viewBox="0 64 1440 172"
      preserveAspectRatio="xMidYMax slice"
      aria-hidden="true"
      className={styles.cover}
    >
      <defs>
        <linearGradient id={`${id}dusk`} x2=".25" y2="1">
          <stop stopColor="#b9a6ff" />
          <stop offset=".55" stopColor="#f3c9d8" />
          <stop offset="1" stopColor="#ffd9a8" />
        </linearGradient>
        <radialGradient id={`${id}halo`}>
          <stop stopColor="#fff3d6" />
          <stop offset="1" stopColor="#fff3d6" stopOpacity="0" />
        </radialGradient>
        <linearGradient id={`${id}moon`} x2="1" y2="1">
          <stop stopColor="#ffc56e" />
          <stop offset="1" stopColor="#ff9d6e" />
        </linearGradient>
        <linearGradient id={`${id}far`} x2="0" y2="1">
          <stop stopColor="#a58df2" />
          <stop offset="1" stopColor="#c5b0f5" />
        </linearGradient>
        <linearGradient id={`${id}middle`} x2="0" y2="1">
          <stop stopColor="#7c60e6" />
          <stop offset="1" stopColor="#9a82f0" />
        </linearGradient>
        <linearGradient id={`${id}near`} x2="0" y2="1">
          <stop stopColor="#4a35b8" />
          <stop offset="1" stopColor="#6a50dc" />
        </linearGradient>
        <linearGradient id={`${id}dawn`} gradientUnits="userSpaceOnUse" x2="0" y1="64" y2="144">
          <stop stopColor="#fff" stopOpacity="0" />
          <stop offset="1" stopColor="#fff" />
        </linearGradient>
        <mask id={`${id}sky`}>
          <rect y="64" width="1440" height="172" fill={fill('dawn')} />
        </mask>
      </defs>
      {/* The sky begins in the light of the bar above. The moon is whole. */}
      <g mask={fill('sky')}>
        <rect width="1440" height="236" fill={fill('dusk')} />
        <circle cx="1010" cy="118" r="190" fill={fill('halo')} />
      </g>
      <circle cx="1010" cy="118" r="52" fill={fill('moon')} />
      <path d="M0 176C150 120 260 128 420 160S700 96 880 136 1160 190 1440 112V236H0Z" fill={fill('far')} />
      <path
        d="M0 206C190 160 330 190 520 196S880 150 1080 188 1300 200 1440 166V236H0Z"
        fill={fill('middle')}
      />
      <path d="M0 228C240 196 420 226 700 218S1180 232 1440 206V236H0Z" fill={fill('near')} />
    </svg>
  )
}
