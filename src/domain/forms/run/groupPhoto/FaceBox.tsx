/*
 * Draws corner marks over one face box, placed by placeBox in container pixels: a button where
 * onChoose is given, a plain span otherwise.
 */
import type { CSSProperties } from 'react'
import { classNames } from '#/ui-kit/classNames'
import type { Rect } from './faceBoxes'
import { type FaceLayout, placeBox } from './faceLayout'
import styles from './GroupPhoto.module.css'

const MARK_PX = 18
/** Smaller boxes get marks of half the size. */
const MIN_MARKS = 1.1

interface FaceBoxProps {
  box: Rect
  layout: FaceLayout
  isCurrent: boolean
  isMissing?: boolean
  /** Names a face that can be chosen. */
  label?: string
  onChoose?: () => void
}

/** Four corners around a face. */
export function FaceBox({ box, layout, isCurrent, isMissing, label, onChoose }: FaceBoxProps) {
  const place = placeBox(layout, box)
  // The shorter side is measured against two marks, so the limit lies at 39.6 pixels: a side of 39
  // gets marks of 9, one of 40 keeps 18.
  const isSmall = Math.min(place.width, place.height) / (2 * MARK_PX) < MIN_MARKS
  const props = {
    className: classNames(styles.face, isCurrent && styles.current, isMissing && styles.missing),
    style: { ...place, '--mark': `${isSmall ? MARK_PX / 2 : MARK_PX}px` } as CSSProperties,
  }
  if (!onChoose) return <span {...props} />
  return <button {...props} type="button" aria-label={label} aria-pressed={isCurrent} onClick={onChoose} />
}
