/*
 * Draws small sample portraits as inline SVG and frames each in a figure with a tick or cross
 * badge. The `kind` prop picks an entry of `KINDS`, which pairs a drawing with an optional good
 * mark, and that mark decides the background, the badge and the extra class. The drawings are
 * elements made once, when the module loads, and share one canvas of 112 by 100 units. The groups
 * and the distant figure reuse `FrontFace` through a transform, so a change to its paths shows in
 * them too.
 */
import type { ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureBadge } from '#/ui-kit/media/PictureBadge'
import styles from './PhotoExample.module.css'

const INK = '#2b2140'

interface Person {
  skin: string
  /**
   * Paints the neck, a darker tone than `skin` so that the chin stands out against it.
   */
  shade: string
  hair: string
  clothes: string
}
const MIRA: Person = { skin: '#eeb08c', shade: '#d98f6c', hair: '#3a2440', clothes: 'var(--purple-600)' }
const TEO: Person = { skin: '#9a6242', shade: '#7f4d32', hair: '#1f1a2b', clothes: 'var(--moon-500)' }

/**
 * SVG paints in source order, so the layers run from back to front: hair behind, clothes, neck,
 * face, fringe, then the features. `isCovered` swaps the two eyes for one dark shape across them,
 * and the mouth stays.
 */
function FrontFace({ isCovered = false, person = MIRA }: { isCovered?: boolean; person?: Person }) {
  const { skin, shade, hair, clothes } = person
  return (
    <>
      <path d="M25 96c0-22 10-66 10-66 2-16 40-16 42 0 0 0 10 44 10 66Z" fill={hair} />
      <path d="M18 100c2-18 18-22 30-22h16c12 0 28 4 30 22Z" fill={clothes} />
      <path d="M48 68h16v14c0 8-16 8-16 0Z" fill={shade} />
      <path d="M36 42c0-28 40-28 40 0v12c0 28-40 28-40 0Z" fill={skin} />
      <path d="M35 46c0-10 3-16 12-18 10 6 20 6 30 2 0 0 0-16-21-16S35 30 35 46Z" fill={hair} />
      {isCovered ? (
        <path d="M38 43h15l3 2 3-2h15c0 16-16 15-18 5-2 10-18 11-18-5Z" fill={INK} />
      ) : (
        <g fill={INK}>
          <circle cx="47" cy="48" r="2.4" />
          <circle cx="65" cy="48" r="2.4" />
        </g>
      )}
      <path d="M51 64q5 4 10 0" fill="none" stroke={INK} strokeWidth="2.2" strokeLinecap="round" />
    </>
  )
}

const SIDE_FACE = (
  <>
    <path d="M24 96c0-16 2-40 10-62 8-20 40-20 42 2l-10 60Z" fill={MIRA.hair} />
    <path d="M18 100c2-18 18-22 30-22h14c12 0 26 4 28 22Z" fill={MIRA.clothes} />
    <path d="M46 64h16v18c0 8-16 8-16 0Z" fill={MIRA.shade} />
    <path d="M46 30c16-10 32-4 32 10l7 12-7 3v8c0 8-10 10-18 8-10-2-18-14-14-41Z" fill={MIRA.skin} />
    <path d="M44 44c0-12 12-18 34-12-2-18-40-18-42 2v26c6 0 8-8 8-16Z" fill={MIRA.hair} />
    <circle cx="71" cy="46" r="2.2" fill={INK} />
    <path d="M70 62q4 1 7-1" fill="none" stroke={INK} strokeWidth="2.2" strokeLinecap="round" />
  </>
)

/**
 * Scaling applies before the shift: the middle of a face, x 56, lands at 56 × .76 − 14 ≈ 29 on the
 * left and at about 83 on the right. The shoulders end at y 102, just past the canvas, so no gap
 * shows below them.
 */
const TWO_FACES = (
  <>
    <g transform="translate(-14 26) scale(.76)">
      <FrontFace />
    </g>
    <g transform="translate(40 26) scale(.76)">
      <FrontFace person={TEO} />
    </g>
  </>
)

const TOY = (
  <>
    <path d="M22 100c2-20 18-26 34-26s32 6 34 26Z" fill="#b98254" />
    <g fill="#a06c42">
      <circle cx="33" cy="28" r="11" />
      <circle cx="79" cy="28" r="11" />
    </g>
    <circle cx="56" cy="48" r="30" fill="#b98254" />
    <ellipse cx="56" cy="58" rx="13" ry="11" fill="#ecd0ac" />
    <g fill={INK}>
      <circle cx="44" cy="43" r="3" />
      <circle cx="68" cy="43" r="3" />
      <ellipse cx="56" cy="54" rx="4" ry="3" />
    </g>
  </>
)

const FAR_FACE = (
  <>
    <path d="M0 74q30-14 58-4t54-6v36H0Z" fill="var(--gray-300)" />
    <g transform="translate(41 48) scale(.26)">
      <FrontFace />
    </g>
  </>
)

/**
 * `satisfies` checks the entries yet keeps their names, from which the `kind` prop gets its type.
 * Leaving `isGood` out means a cross. `incompleteFace` is cut by the canvas edge: its face reaches
 * x 76 × 1.1 + 40 ≈ 124, beyond 112.
 */
const KINDS = {
  clearFace: { isGood: true, drawing: <FrontFace /> },
  clearFaces: { isGood: true, drawing: TWO_FACES },
  sideView: { drawing: SIDE_FACE },
  faceCovered: { drawing: <FrontFace isCovered /> },
  incompleteFace: {
    drawing: (
      <g transform="translate(40 14) scale(1.1)">
        <FrontFace />
      </g>
    ),
  },
  onePerson: { drawing: <FrontFace /> },
  notReal: { drawing: TOY },
  tooSmall: { drawing: FAR_FACE },
} satisfies Record<string, { isGood?: true; drawing: ReactNode }>

interface PhotoExampleProps {
  kind: keyof typeof KINDS
  label?: string
  isWide?: boolean
}

/** A drawn photo that shows what works, with a tick, or what doesn't, with a cross. */
export function PhotoExample({ kind, label, isWide = false }: PhotoExampleProps) {
  const { drawing } = KINDS[kind]
  // Tests that the key is there, not its value, which is why the type of `KINDS` allows no
  // `false`.
  const isGood = 'isGood' in KINDS[kind]
  return (
    <figure className={classNames(styles.example, isGood && styles.good, isWide && styles.wide)}>
      <svg viewBox="0 0 112 100" preserveAspectRatio="xMidYMid slice" className={styles.photo} aria-hidden>
        <rect width="112" height="100" fill={isGood ? 'var(--purple-100)' : 'var(--gray-200)'} />
        {drawing}
      </svg>
      <PictureBadge size={20} className={styles.mark}>
        <SvgIcon icon={isGood ? 'base-check' : 'base-close'} size={12} />
      </PictureBadge>
      {label && <figcaption className={styles.label}>{label}</figcaption>}
    </figure>
  )
}
