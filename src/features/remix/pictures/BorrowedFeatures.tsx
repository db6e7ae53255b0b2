/*
 * Draws a row of small pictures: an example first, then what is taken from it, one tile for each
 * control net that is known here. The drawings are built from one another, the head within the
 * figure and the figure before a landscape, so a change to a basic shape shows in several tiles.
 * Ids lead through a table to a label and a drawing, and a tile puts the two together.
 */
import type { ReactNode } from 'react'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './BorrowedFeatures.module.css'

/**
 * Counts the tiles after the arrow; the example is not among them.
 */
const MOST_SHOWN = 4

/**
 * Coordinates are in the 100 by 100 box that `Tile` sets up. Later shapes cover earlier ones, so
 * the order matters: hair behind, neck, face, then the hair in front and the features.
 */
const HEAD = (
  <>
    <path className={styles.near} d="M33 68V44c0-24 34-24 34 0v24Z" fill="#3a2440" />
    <path className={styles.near} d="M45 58h10v16H45Z" fill="#d98f6c" />
    <path className={styles.near} d="M37 44c0-18 26-18 26 0v8c0 18-26 18-26 0Z" fill="#eeb08c" />
    <path
      className={styles.near}
      d="M36 46c0-8 3-11 9-12 6 4 12 4 19 2 0-9-6-11-14-11s-14 5-14 21Z"
      fill="#3a2440"
    />
    <g className={styles.detail} fill="#2b2140">
      <circle cx="44.5" cy="48" r="1.6" />
      <circle cx="55.5" cy="48" r="1.6" />
      <path d="M46.5 58q3.5 2.6 7 0" fill="none" stroke="#2b2140" strokeWidth="1.5" strokeLinecap="round" />
    </g>
  </>
)

/**
 * The raised arm comes first so that the body covers its lower end, and the head comes last.
 */
const FIGURE = (
  <>
    <path className={styles.near} d="M62 78 78 42c3-6 11-3 9 3L74 88Z" fill="#eeb08c" />
    <path className={styles.near} d="M20 100c0-22 12-28 30-28s28 6 28 28Z" fill="var(--purple-600)" />
    {HEAD}
  </>
)

const PLACE = (
  <>
    <path className={styles.far} d="M0 0h100v100H0Z" fill="var(--purple-200)" />
    <circle className={styles.far} cx="20" cy="22" r="9" fill="var(--moon-300)" />
    <path className={styles.middle} d="M0 66q24-20 48-7t52-9v50H0Z" fill="#9bd0b4" />
  </>
)

const WHOLE = (
  <>
    {PLACE}
    {FIGURE}
  </>
)

/**
 * The neck starts where the head ends: the circle reaches down to 46 + 11 = 57. The right arm is
 * raised as in `FIGURE`.
 */
const POSE = (
  <g fill="none" stroke="var(--purple-600)" strokeWidth="4" strokeLinecap="round" strokeLinejoin="round">
    <circle cx="50" cy="46" r="11" />
    <path d="M50 57v33M24 94l8-20h36l14-30" />
  </g>
)

/**
 * The scale applies before the shift. The middle of the face, about (50, 48), goes to 2.24 × 50 -
 * 62 = 50 and 2.24 × 48 - 58 ≈ 49.5, so it stays in the centre while it grows.
 */
const FACE = <g transform="translate(-62 -58) scale(2.24)">{HEAD}</g>
/**
 * Same shapes as `WHOLE`; the class on the group is the one difference, here and in `DEPTH`, so
 * their looks are up to the stylesheet.
 */
const OUTLINE = <g className={styles.outline}>{WHOLE}</g>
const DEPTH = <g className={styles.depth}>{WHOLE}</g>

interface Feature {
  /**
   * A key, not a text: it is translated while rendering, so these constants hold no language.
   */
  label: TextKey
  drawing: ReactNode
}
const FEATURES = {
  whole: { label: 'Build_BuildPage_Integral', drawing: WHOLE },
  figure: { label: 'Build_BuildPage_Character', drawing: FIGURE },
  depth: { label: 'Build_BuildPage_Depth', drawing: DEPTH },
  face: { label: 'Build_BuildPage_FaceNew', drawing: FACE },
  pose: { label: 'Build_BuildPage_Pose', drawing: POSE },
  outline: { label: 'Build_BuildPage_Precise', drawing: OUTLINE },
} satisfies Record<string, Feature>

/** By control net. Those of older forms have ids of their own. */
const FEATURE_OF_NET: Partial<Record<string, Feature>> = {
  26: FEATURES.whole,
  1: FEATURES.whole,
  28: FEATURES.figure,
  18: FEATURES.figure,
  30: FEATURES.depth,
  9: FEATURES.depth,
  27: FEATURES.face,
  21: FEATURES.face,
  31: FEATURES.pose,
  5: FEATURES.pose,
  29: FEATURES.outline,
  2: FEATURES.outline,
}

/** Shows with an example what an app takes from its reference picture. */
export function BorrowedFeatures({ netIds }: { netIds: string[] }) {
  // Unknown ids give an empty list and vanish before the cut, so they use up no place: 28, 999 and
  // 31 leave the figure and the pose.
  const features = netIds.flatMap(id => FEATURE_OF_NET[id] ?? []).slice(0, MOST_SHOWN)
  // Without a known net the heading and the example would explain nothing.
  if (!features.length) return null
  return (
    <section>
      <h3 className={styles.title}>{i18n.get('Remix_Extracting_Reference_Features')}</h3>
      <div className={styles.row}>
        <Tile label={i18n.get('Remix_RefExample_Text')} drawing={WHOLE} isExample />
        <SvgIcon icon="base-arrowRight" size={20} className={styles.arrow} />
        {features.map(({ label, drawing }) => (
          <Tile key={label} label={i18n.get(label)} drawing={drawing} />
        ))}
      </div>
    </section>
  )
}

interface TileProps {
  label: string
  drawing: ReactNode
  isExample?: boolean
}

/**
 * The caption names the tile, so the drawing is hidden from screen readers.
 */
function Tile({ label, drawing, isExample = false }: TileProps) {
  return (
    <figure className={classNames(styles.tile, isExample && styles.example)}>
      <svg viewBox="0 0 100 100" aria-hidden>
        {drawing}
      </svg>
      <figcaption>{label}</figcaption>
    </figure>
  )
}
