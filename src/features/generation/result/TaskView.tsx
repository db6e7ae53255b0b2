import { useEffect, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import type { Result } from '#/domain/runs/model/readResult'
import { TaskType } from '#/domain/runs/model/taskTypes'
import { ResultGlow } from '#/domain/runs/ResultGlow'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { TaskQueueStrip } from '#/features/generation/tasks/TaskQueueStrip'
import type { Id, TaskId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { openStack, popStack, usePopupStackStore } from '#/navigation/popupStack'
import { Header } from '#/ui-kit/controls/Header'
import { ScreenName } from '#/ui-kit/feedback/ScreenName'
import { Carousel } from '#/ui-kit/lists/Carousel'
import { belongsToTask, useTaskList } from '../tasks/useTaskList'
import { MissingResult } from './MissingResult'
import { taskViewId } from './openResultEditor'
import { ResultActionBar } from './ResultActionBar'
import { ResultHeadActions } from './ResultHeadActions'
import { ResultInfoPanel } from './ResultInfoPanel'
import { TaskResultCard } from './TaskResultCard'
import styles from './TaskView.module.css'
import { useResultReports } from './useResultReports'
import { useTaskViewGestures } from './useTaskViewGestures'

const GUIDE_KEY = 'isTaskGestureGuidance'
/** The first moments of a result belong to the picture. */
const LOOKED_AT_MS = 5000

export interface TaskViewProps {
  /** The task to begin with, also by its first picture; else the current one. */
  taskId?: TaskId
  /** Opened from the task entrance, not in place of a waiting screen. */
  inTask?: boolean
  /** Where the result may be posted. */
  postPublishCommentOptions?: { relatedResourceId: Id }
}

/** The results of the user's tasks, one on each page. */
export function TaskView({ taskId, inTask = false, postPublishCommentOptions }: TaskViewProps) {
  const popupKey = useInPopup()
  const isTop = usePopupStackStore(({ stack }) => stack.at(-1)?.key === popupKey)
  const { images } = useTaskList()
  const currentTaskId = useCurrentTaskId(taskId)
  const [swipedId, setSwipedId] = useState<Id>()
  const [isPreview, setIsPreview] = useState(false)
  const [isInfoOpen, setIsInfoOpen] = useState(false)
  const index = findShown(images, currentTaskId, swipedId)
  const shown = images[index]
  const { areaRef, isStripShown } = useTaskViewGestures(inTask, changePreview)

  useEffect(() => {
    // The column of a wide window stays as it is.
    if (inTask && !platform.isWideLayout) return () => useTaskStore.getState().updateTaskViewStatus('close')
  }, [inTask])

  useSwipeGuide(isTop && !isInfoOpen && images.length > 1 && shown?.task.isSuccess === true)
  useResultReports(shown, inTask)

  function changePreview(isOn: boolean) {
    setIsPreview(isOn)
    if (!isOn) return
    setIsInfoOpen(false)
    if (!shown) return
    tracker.action.image_input_view({
      app_id: shown.makerId,
      image_id: shown.id,
      origin: inTask ? 'tasklist' : 'app_result',
    })
  }

  function showPage(page: number) {
    const { id, task } = images[page]
    tracker.action.history_click({ origin: 'tasklist', method: 'swipe' })
    setSwipedId(id)
    setIsInfoOpen(false)
    useTaskStore.setState({ currentTaskId: task.id })
  }

  return (
    <div id={taskViewId(popupKey)} className={styles.view} data-tone="night">
      <h1 hidden>{i18n.get(inTask ? 'Tasks_RecentPage_Title' : 'Business_Result_Title')}</h1>
      {/* It may stand in the place of a waiting screen, whose name the popup still has. */}
      <ScreenName />
      <ResultGlow images={images} index={index} urlOf={image => image.stillUrl} />
      <Header
        onBack={() => void popStack()}
        className={styles.header}
        end={
          shown && <ResultHeadActions image={shown} postPublishCommentOptions={postPublishCommentOptions} />
        }
      />
      <main ref={areaRef} className={styles.main}>
        {shown ? (
          <Carousel
            items={images}
            index={index}
            onSwipe={showPage}
            className={styles.pages}
            renderPage={(image, isShown) => (
              <TaskResultCard
                image={image}
                isPlaying={isShown && (isTop || !startsAnew(image))}
                isPreview={isPreview}
                onPreviewChange={changePreview}
                isInfoOpen={isInfoOpen}
                onInfoChange={setIsInfoOpen}
              />
            )}
          />
        ) : (
          <div className={styles.empty}>
            <MissingResult isNamed={currentTaskId !== ''} />
          </div>
        )}
      </main>
      <footer className={styles.foot} inert={isInfoOpen}>
        <div className={styles.strip} inert={!isStripShown}>
          <TaskQueueStrip inResult={!inTask} />
        </div>
        {shown && <ResultActionBar image={shown} isAlbumOpenAtFirst={!inTask} />}
      </footer>
      {shown?.task.isSuccess && (
        <ResultInfoPanel
          key={shown.id}
          image={shown}
          isVisible={isInfoOpen}
          isOnTop={isTop}
          onClose={() => setIsInfoOpen(false)}
        />
      )}
    </div>
  )
}

/** The task that was asked for, until another becomes the current one. */
function useCurrentTaskId(askedFor?: TaskId): Id {
  const currentTaskId = useTaskStore(state => state.currentTaskId)
  const [opened, setOpened] = useState<TaskId>()

  useEffect(() => {
    if (!askedFor) return
    useTaskStore.setState({ currentTaskId: askedFor })
    setOpened(askedFor)
  }, [askedFor])
  return askedFor && askedFor !== opened ? askedFor : currentTaskId
}

/**
 * The picture that was swiped to, as long as its task is the current one; else the first of the current task, and -1 if
 * it isn't there. While no task is the current one, the newest of all.
 */
function findShown(images: Result[], currentTaskId: Id, swipedId?: Id): number {
  if (!currentTaskId) return 0
  const isCurrent = (image: Result) => belongsToTask(image, currentTaskId)
  const swiped = images.findIndex(image => image.id === swipedId && isCurrent(image))
  return swiped < 0 ? images.findIndex(isCurrent) : swiped
}

/** A picture that was set in motion begins again when one comes back to it; other videos go on. */
const startsAnew = ({ task }: Result) => task.type === TaskType.SIMPLE_GENERATE_VIDEO

/** Says once that there is more to the side, over a result and not over the words of a waiting screen. */
function useSwipeGuide(isDue: boolean) {
  useEffect(() => {
    if (!isDue || localStorage.getItem(GUIDE_KEY)) return
    const timer = setTimeout(() => {
      localStorage.setItem(GUIDE_KEY, 'true')
      openStack(PopupId.GestureGuidancePopup, { type: 'task' })
    }, LOOKED_AT_MS)
    return () => clearTimeout(timer)
  }, [isDue])
}
