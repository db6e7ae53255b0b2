import { useLayoutEffect, useRef } from 'react'
import type { Result } from '#/domain/runs/model/readResult'
import { TaskInfoCard } from './TaskInfoCard'
import styles from './TaskSidebar.module.css'

const EDGE_PX = 16
/** The bar stays free. */
const TOP_PX = 72

interface TaskHoverCardProps {
  result: Result
  /** Where the small picture stands that it belongs to. */
  icon: DOMRect
  onOpen: () => void
  onLeave: () => void
}

/** The card of one task, beside its small picture and never past the edge of the window. */
export function TaskHoverCard({ result, icon, onOpen, onLeave }: TaskHoverCardProps) {
  const boxRef = useRef<HTMLDivElement>(null)
  const middle = icon.top + icon.height / 2

  useLayoutEffect(() => {
    const box = boxRef.current
    if (!box) return
    const lowest = window.innerHeight - EDGE_PX - box.offsetHeight
    box.style.top = `${Math.max(TOP_PX, Math.min(middle - box.offsetHeight / 2, lowest))}px`
  }, [middle, result])

  return (
    <div ref={boxRef} className={styles.hoverCard}>
      <TaskInfoCard result={result} onOpen={onOpen} onLeave={onLeave} />
    </div>
  )
}
