/*
 * Lists the tasks as cards in a scrolling panel with a button that folds it. The panel keeps no
 * state of its own: the list comes from useTaskList, the place in it from the caller, and folding,
 * leaving and opening are handed back through callbacks. Reaching the end of the list calls
 * getTasks.
 */
import { useRef } from 'react'
import type { Result } from '#/domain/runs/model/readResult'
import { markTaskRead } from '#/domain/runs/tasks/markTaskRead'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { classNames } from '#/ui-kit/classNames'
import { RedDot } from '#/ui-kit/feedback/RedDot'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { VirtualList } from '#/ui-kit/lists/VirtualList'
import { useTaskList } from '../tasks/useTaskList'
import { TaskInfoCard } from './TaskInfoCard'
import styles from './TaskSidebar.module.css'
import { type ListPlace, useListPlace } from './useListPlace'

const GAP_PX = 12
const ICON_PX = 18

interface TaskPanelProps {
  /**
   * A ref owned by the caller, so it outlives this panel. The list opens at the id it holds.
   */
  place: ListPlace
  onFold: () => void
  /** A card has led to another page. */
  onLeave: () => void
  onOpen: (result: Result) => void
}

/** All tasks as cards. */
export function TaskPanel({ place, onFold, onLeave, onOpen }: TaskPanelProps) {
  const { images, getTasks } = useTaskList()
  // One element serves both the virtual list and useListPlace, so the two have to be given the
  // same ref.
  const scrollRef = useRef<HTMLDivElement>(null)
  const title = i18n.get('Tasks_RecentPage_Title')
  useListPlace(place, scrollRef)
  // Pointing at a card is enough to call markTaskRead. The dot needs a task that is done and has a
  // readState of 0, so a running task has none.
  return (
    <div className={styles.panel}>
      <header className={styles.head}>
        <h2>{title}</h2>
        <button
          type="button"
          aria-label={title}
          aria-expanded
          className={classNames(styles.turn, TrackClickClass.TASKLIST_CLOSE)}
          onClick={onFold}
        >
          <SvgIcon icon="base-arrowRight" size={ICON_PX} />
        </button>
      </header>
      <div ref={scrollRef} className={styles.cards}>
        <VirtualList
          originalList={images}
          scrollContainerRef={scrollRef}
          gap={GAP_PX}
          showBottomTips={false}
          openAt={() => ({ id: place.current })}
          onReachEnd={() => void getTasks()}
          itemRender={result => (
            <div className={styles.slot} onPointerEnter={() => markTaskRead(result.task)}>
              <TaskInfoCard result={result} mode="float" onOpen={() => onOpen(result)} onLeave={onLeave} />
              {result.task.isDone && result.task.readState === 0 && <RedDot className={styles.news} />}
            </div>
          )}
        />
      </div>
    </div>
  )
}
