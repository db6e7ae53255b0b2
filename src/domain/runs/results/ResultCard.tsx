import { type ReactNode, useState } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { EnhancedTag } from '#/ui-kit/feedback/EnhancedTag'
import { ResultCorner } from '../actions/ResultCorner'
import type { SaveOrigin } from '../actions/saveResult'
import type { Result } from '../model/readResult'
import styles from './ResultCard.module.css'
import { ResultMedia } from './ResultMedia'

interface ResultCardProps {
  result: Result
  /** Where it stands, as events name it. */
  origin: SaveOrigin
  /** Pixels of the copy that is asked for. */
  copyWidth?: number
  /** In place of share and save. */
  corner?: ReactNode
  /** Opens it. */
  onPress: () => void
  /** Lies over the picture. */
  children?: ReactNode
  className?: string
}

/** A result in a list. Its tools wait in its corner for the pointer, or for a key. */
export function ResultCard(props: ResultCardProps) {
  const { result, origin, copyWidth = 500, onPress, children, className } = props
  const corner = props.corner === undefined ? <ResultCorner result={result} origin={origin} /> : props.corner
  const [isOver, setIsOver] = useState(false)
  const isEnhanced = result.enhanced !== undefined && result.task.isSuccess
  return (
    <div
      className={classNames(styles.card, className)}
      onPointerEnter={() => setIsOver(true)}
      onPointerLeave={() => setIsOver(false)}
    >
      <ResultMedia result={result} copyWidth={copyWidth} isOver={isOver} onOpen={onPress} />
      {isEnhanced && <EnhancedTag className={styles.tag} />}
      {corner && result.task.isSuccess && <div className={styles.corner}>{corner}</div>}
      {children}
    </div>
  )
}
