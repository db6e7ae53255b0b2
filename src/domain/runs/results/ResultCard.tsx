import { type ReactNode, useState } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { EnhancedTag } from '#/ui-kit/feedback/EnhancedTag'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { ResultCorner } from '../actions/ResultCorner'
import type { SaveOrigin } from '../actions/saveResult'
import type { Result } from '../model/readResult'
import styles from './ResultCard.module.css'
import { ResultMedia } from './ResultMedia'

const MARK_PX = 16

interface ResultCardProps {
  result: Result
  /** Where it stands, as events name it. */
  origin: SaveOrigin
  /** Pixels of the copy that is asked for. */
  copyWidth?: number
  /** In place of share and save. */
  corner?: ReactNode
  /** Opens it, or chooses it. */
  onPress: () => void
  /** Of one that is to be chosen: whether it is. */
  isChosen?: boolean
  /** Lies over the picture. */
  children?: ReactNode
  className?: string
}

/** A result in a list. Its tools wait in its corner for the pointer, or for a key. */
export function ResultCard(props: ResultCardProps) {
  const { result, origin, copyWidth = 500, onPress, isChosen, children, className } = props
  const corner = props.corner === undefined ? <ResultCorner result={result} origin={origin} /> : props.corner
  const [isOver, setIsOver] = useState(false)
  const isEnhanced = result.enhanced !== undefined && result.task.isSuccess
  return (
    <div
      className={classNames(styles.card, isChosen && styles.chosen, className)}
      onPointerEnter={() => setIsOver(true)}
      onPointerLeave={() => setIsOver(false)}
    >
      <ResultMedia
        result={result}
        copyWidth={copyWidth}
        isOver={isOver}
        onOpen={onPress}
        isChosen={isChosen}
      />
      {isEnhanced && <EnhancedTag className={styles.tag} />}
      {corner && result.task.isSuccess && <div className={styles.corner}>{corner}</div>}
      {isChosen && (
        <span className={styles.mark}>
          <SvgIcon icon="base-check" size={MARK_PX} />
        </span>
      )}
      {children}
    </div>
  )
}
