/*
 * Shows the results as a horizontal strip and keeps it in step with the task store. The store's
 * currentTaskId is the single source of the selection: a press only writes it, and the new value
 * comes back to mark the item, scroll to it and mark its task as read. Reaching the end of the
 * list asks for more tasks.
 */
import { type MouseEvent, useEffect, useEffectEvent, useRef } from 'react'
import { tracker } from '#/analytics/tracker'
import type { Result } from '#/domain/runs/model/readResult'
import { markTaskRead } from '#/domain/runs/tasks/markTaskRead'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { ElementId, MarkerClass } from '#/foundation/markers'
import { vibrate } from '#/foundation/platform/hostBridge'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { HorizontalVirtualList } from '#/ui-kit/lists/HorizontalVirtualList'
import { TaskQueueItem } from './TaskQueueItem'
import styles from './TaskQueueStrip.module.css'
import { tryOpenRatingGuide } from './tryOpenRatingGuide'
import { belongsToTask, useTaskList } from './useTaskList'

const GAP_PX = 8
const SPINNER_PX = 20
const VIBRATION_MS = 10

interface TaskQueueStripProps {
  /** Stands under the result of a run instead of in the list of tasks. */
  inResult?: boolean
  className?: string
}

/** All results in one row, newest first: a touch shows one of them. */
export function TaskQueueStrip({ inResult = false, className }: TaskQueueStripProps) {
  const { images, getTasks } = useTaskList()
  // The spinner is for further pages; while the list is still empty it stays away.
  const isLoading = useTaskStore(({ paging, tasks }) => paging.isLoading && tasks.length > 0)
  const currentTaskId = useTaskStore(state => state.currentTaskId)
  const scrollerRef = useRef<HTMLDivElement>(null)
  // When no result belongs to the current task this is -1, and images[-1] gives undefined, so no
  // item is active and nothing is marked as read.
  const current = images.findIndex(image => belongsToTask(image, currentTaskId))
  const shownTask = images[current]?.task

  useEffect(() => {
    if (shownTask) markTaskRead(shownTask)
  }, [shownTask])

  useEffect(tryOpenRatingGuide, [])

  // Finds the item by the aria-current that TaskQueueItem sets. If several results share the task,
  // the first one in the row is centred. Without a match nothing scrolls.
  const showCurrent = useEffectEvent(() => {
    const scroller = scrollerRef.current
    const item = scroller?.querySelector('[aria-current]')
    item?.scrollIntoView({ behavior: smoothScroll(), inline: 'center', block: 'nearest' })
  })
  // Depends on the id alone, so a list that grows or changes does not pull the row back while the
  // user scrolls.
  useEffect(() => {
    if (currentTaskId) showCurrent()
  }, [currentTaskId])

  function choose(event: MouseEvent, { task }: Result) {
    event.stopPropagation()
    // Tasks are compared as objects. A press on the result already shown is neither tracked nor
    // felt as a vibration.
    if (task === shownTask) return
    tracker.action.history_click({ origin: inResult ? 'result' : 'tasklist', method: 'click' })
    vibrate(VIBRATION_MS)
    useTaskStore.setState({ currentTaskId: task.id })
  }

  return (
    <div className={classNames(styles.strip, className)}>
      <div id={ElementId.taskSidebarTop} />
      <div id={ElementId.taskQueue} ref={scrollerRef} className={styles.scroller}>
        <HorizontalVirtualList
          originalList={images}
          scrollContainerRef={scrollerRef}
          gap={GAP_PX}
          selectedIndex={current}
          onReachEnd={() => void getTasks()}
          className={MarkerClass.taskList}
          itemRender={image => (
            <TaskQueueItem
              imageInfo={image}
              activeTask={image.task === shownTask}
              onClick={event => choose(event, image)}
            />
          )}
        />
        {isLoading && <Spinner size={SPINNER_PX} color="currentColor" />}
      </div>
    </div>
  )
}
