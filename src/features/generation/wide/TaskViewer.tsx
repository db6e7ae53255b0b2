/*
 * Shows one of the user's results in the viewer room, with a strip of all tasks beside it. The id
 * of the shown result is the only state: its index is searched for in the live list on each
 * render, so the same result stays in view when others are added before it. Arrow keys and presses
 * on the strip both end in the same move function.
 */
import { useEffect, useRef, useState } from 'react'
import { markTaskRead } from '#/domain/runs/tasks/markTaskRead'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import type { ContainerParams } from '#/navigation/ScreenParams'
import { VirtualList } from '#/ui-kit/lists/VirtualList'
import { MissingResult } from '../result/MissingResult'
import type { TaskViewProps } from '../result/TaskView'
import { TaskQueueItem } from '../tasks/TaskQueueItem'
import { belongsToTask, useTaskList } from '../tasks/useTaskList'
import { ViewerRoom } from './ViewerRoom'
import styles from './ViewerRoom.module.css'

const GAP_PX = 8

/** One's results on their own: each step leads to the next of all that one has made, and the strip goes with it. */
export function TaskViewer({ taskId, wrapperAnim }: TaskViewProps & Pick<ContainerParams, 'wrapperAnim'>) {
  const { images, getTasks } = useTaskList()
  const [shownId, show] = useState(taskId ?? '')
  // Without an id the first result is shown. An id that isn't in the list gives -1, so nothing is
  // found and the missing notice appears.
  const index = shownId ? images.findIndex(image => belongsToTask(image, shownId)) : 0
  const shown = images[index]
  const stripRef = useRef<HTMLDivElement>(null)

  useEffect(() => {
    // Runs again whenever the list hands over a new object for this result, so a task that changes
    // while in view is marked too.
    if (shown) markTaskRead(shown.task)
  }, [shown])
  useEffect(() => {
    if (!shown) return
    const item = stripRef.current?.querySelector('[aria-current]')
    // Depends on the id alone: an update of the same result must not pull back a strip that the
    // user has scrolled.
    item?.scrollIntoView({ behavior: smoothScroll(), block: 'center' })
  }, [shown?.id])

  function move(to: number) {
    show(images[to].id)
    // The store is given the task's id, while the state above holds the result's.
    useTaskStore.setState({ currentTaskId: images[to].task.id })
  }

  if (!shown) {
    return (
      <div className={styles.missing} data-tone="night">
        <MissingResult isNamed={shownId !== ''} />
      </div>
    )
  }
  return (
    <ViewerRoom
      images={images}
      index={index}
      origin="task"
      onMove={move}
      from={wrapperAnim}
      after={
        <nav ref={stripRef} className={styles.strip} aria-label={i18n.get('Tasks_RecentPage_Title')}>
          <VirtualList
            originalList={images}
            scrollContainerRef={stripRef}
            gap={GAP_PX}
            showBottomTips={false}
            openAt={() => ({ id: shown.id, isCentred: true })}
            onReachEnd={() => void getTasks()}
            itemRender={(image, at) => (
              <TaskQueueItem imageInfo={image} activeTask={at === index} onClick={() => move(at)} />
            )}
          />
        </nav>
      }
    />
  )
}
