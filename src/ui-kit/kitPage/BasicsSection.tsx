/*
 * Draws the kit's design tokens as live samples: type sizes, colours, corner radii and shadows,
 * then the brand logo and the moon phases. The token lists hold bare name parts, and rendering
 * turns each into a CSS variable reference, so the stylesheet stays the source of the values. The
 * section keeps no state.
 */
import type { CSSProperties } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { MoonPhase } from '#/ui-kit/feedback/MoonPhase'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import styles from './KitPage.module.css'
import { Sample } from './Sample'

/**
 * Each entry is both the printed label and the end of a variable name: 'moon-100' becomes
 * var(--moon-100). Entries also serve as React keys, so a name may appear once. The inner spreads
 * merely keep colour families on their own lines.
 */
const COLORS = [
  ...[
    'purple-50',
    'purple-100',
    'purple-200',
    'purple-300',
    'purple-500',
    'purple-600',
    'purple-700',
    'purple-900',
  ],
  ...['moon', 'moon-100', 'moon-500', 'moon-700'],
  ...['gray-50', 'gray-100', 'gray-200', 'gray-300', 'gray-400', 'gray-500', 'gray-600', 'gray-900'],
  ...['red-50', 'red-500', 'red-700', 'green-50', 'green-500', 'green-700'],
  ...['night', 'night-1', 'night-2', 'night-3', 'dusk', 'scrim'],
]
const SIZES = [28, 22, 18, 16, 15, 14, 13, 12, 11]
/**
 * Numbers and 'full' go through the same template, giving --radius-4 and --radius-full.
 */
const RADII = [4, 8, 12, 16, 24, 'full']
const SHADOWS = ['shadow-1', 'shadow-2', 'shadow-sheet', 'shadow-primary']

const box = (style: CSSProperties) => <div className={styles.swatch} style={style} />

export function BasicsSection() {
  // A size without its own --tracking variable falls back to a letter spacing of 0.
  return (
    <>
      <Sample name="Type" layout="stack">
        <div className={styles.type}>
          {SIZES.map(size => (
            <p
              key={size}
              style={{ font: `var(--type-${size})`, letterSpacing: `var(--tracking-${size}, 0)` }}
            >
              {size} {i18n.get('Discover_Likes_Empty_Desc')}
            </p>
          ))}
        </div>
      </Sample>
      <Sample name="Colour" layout="stack">
        <div className={styles.swatches}>
          {COLORS.map(name => (
            <div key={name}>
              {box({ background: `var(--${name})` })}
              {name}
            </div>
          ))}
        </div>
      </Sample>
      <Sample name="Corners and shadows" layout="stack">
        <div className={styles.swatches}>
          {RADII.map(radius => (
            <div key={radius}>
              {box({ borderRadius: `var(--radius-${radius})`, background: 'var(--gray-100)' })}
              {radius}
            </div>
          ))}
          {SHADOWS.map(name => (
            <div key={name}>
              {box({ boxShadow: `var(--${name})` })}
              {name}
            </div>
          ))}
        </div>
      </Sample>
      <Sample name="BrandLogo">
        <BrandLogo />
      </Sample>
      <Sample name="MoonPhase">
        {[0, 0.12, 0.38, 0.5, 0.68, 1].map(phase => (
          <MoonPhase key={phase} phase={phase} size={32} />
        ))}
      </Sample>
    </>
  )
}
