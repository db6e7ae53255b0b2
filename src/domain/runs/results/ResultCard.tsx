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
  /** What nobody else can open yet can't be shared. */
  isShareable?: boolean
  /** Pixels of the copy that is asked for. */
  copyWidth?: number
  hasCorner?: boolean
  /** Opens it, or chooses it. */
  onPress: () => void
  /** Lies over the picture. */
  children?: ReactNode
  className?: string
}

/** A result in a list. Share and save wait in its corner for the pointer, or for a key. */
export function ResultCard(props: ResultCardProps) {
  const {
    result,
    origin,
    isShareable,
    copyWidth = 500,
    hasCorner = true,
    onPress,
    children,
    className,
  } = props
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
      {hasCorner && result.task.isSuccess && (
        <div className={styles.corner}>
          <ResultCorner result={result} origin={origin} isShareable={isShareable} />
        </div>
      )}
      {children}
    </div>
  )
}
