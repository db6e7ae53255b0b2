/*
 * Puts the user's tasks at the side of the window, either as a narrow column with a hover card or
 * as a wide panel. The task store's view status decides which, and folding, unfolding and opening
 * a result write to that status, not to local state. The open sidebar owns what both sides need:
 * the place in the list, the focus, Escape and the wheel. Presses on pictures and cards come
 * together in one function, which folds the panel if need be, reports the event and opens the
 * viewer.
 */
import {
  type KeyboardEvent as ReactKeyboardEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { useIsLogin } from '#/account/useUserStore'
import { loggingEvent } from '#/analytics/loggingEvent'
import type { Result } from '#/domain/runs/model/readResult'
import { findPressedPicture } from '#/domain/runs/results/openResult'
import { markTaskRead } from '#/domain/runs/tasks/markTaskRead'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId, TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen, openStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { VirtualList } from '#/ui-kit/lists/VirtualList'
import { TaskQueueItem } from '../tasks/TaskQueueItem'
import { useTaskList } from '../tasks/useTaskList'
import { TaskHoverCard } from './TaskHoverCard'
import { TaskPanel } from './TaskPanel'
import styles from './TaskSidebar.module.css'
import { type ListPlace, useListPlace } from './useListPlace'

const GAP_PX = 8
const ICON_PX = 18
/** Less is a hand that trembles. */
const FOLD_DELTA = 5

/**
 * Goes to the store directly and not through a hook, so that openTask, which is no component, can
 * call it too.
 */
const show = (status: 'sidebar' | 'float') => useTaskStore.getState().updateTaskViewStatus(status)

/** What the user is making and has made, at the end of the window: a column of small pictures, or a panel of cards. */
export default function TaskSidebar() {
  const status = useTaskStore(state => state.taskViewStatus)
  const isLogin = useIsLogin()
  // Without a login nothing is shown, whatever the status says.
  const isOpen = isLogin && status !== 'close'
  // Pages make room for it.
  useLayoutEffect(() => {
    // A layout effect sets this before the browser paints, so the page doesn't first appear
    // without the room and then jump.
    document.documentElement.toggleAttribute('data-has-tasks', isOpen)
  }, [isOpen])
  return isOpen && <OpenSidebar isPanel={status === 'float'} />
}

function OpenSidebar({ isPanel }: { isPanel: boolean }) {
  const sidebarRef = useRef<HTMLElement>(null)
  // Held above both sides: turning from one to the other unmounts the first, and a ref of its own
  // would be lost with it.
  const place: ListPlace = useRef<Id>(undefined)
  // An effect event sees the current isPanel, though the listener below is attached just once.
  const foldOutside = useEffectEvent(({ target, deltaY }: WheelEvent) => {
    const isInside = target instanceof Node && sidebarRef.current?.contains(target)
    // A deltaY of 5 still leaves the panel open and 6 folds it, in either direction. Scrolling
    // inside the sidebar doesn't count.
    if (isPanel && !isInside && Math.abs(deltaY) > FOLD_DELTA) show('sidebar')
  })
  useEffect(() => {
    const listener = (event: WheelEvent) => foldOutside(event)
    // The handler never cancels the event, and a passive listener lets the page scroll without
    // waiting for it.
    window.addEventListener('wheel', listener, { passive: true })
    return () => window.removeEventListener('wheel', listener)
  }, [])

  const focusFirst = () => sidebarRef.current?.querySelector('button')?.focus()
  // It stands behind all of the page: whoever opens it by a key would never get here.
  useEffect(() => {
    // :focus-visible keeps this to the keyboard. After a press with the pointer the focus stays
    // where it was.
    if (document.activeElement?.matches(`#${ElementId.taskEntrance}:focus-visible`)) focusFirst()
  }, [])

  /** The button that was pressed goes with its side. */
  function turn(status: 'sidebar' | 'float') {
    show(status)
    // The new side has to be rendered before its first button can be found, hence the wait for the
    // next frame.
    requestAnimationFrame(focusFirst)
  }

  // Escape goes back one step at a time: from the panel to the column, then from the column to the
  // button that opens the sidebar.
  function leaveOnEscape(event: ReactKeyboardEvent) {
    if (event.key !== 'Escape') return
    event.preventDefault()
    if (isPanel) turn('sidebar')
    else document.getElementById(ElementId.taskEntrance)?.focus()
  }

  return (
    <aside
      ref={sidebarRef}
      className={styles.sidebar}
      aria-label={i18n.get('Tasks_RecentPage_Title')}
      onKeyDown={leaveOnEscape}
    >
      {isPanel ? (
        <TaskPanel
          place={place}
          onFold={() => turn('sidebar')}
          onLeave={() => show('sidebar')}
          onOpen={result => openTask(result, 'popup')}
        />
      ) : (
        <TaskColumn place={place} onUnfold={() => turn('float')} />
      )}
    </aside>
  )
}

/** `origin` names what was pressed to events: a small picture of the column, the card beside it, or one of the panel. */
function openTask({ id, appId, task }: Result, origin: 'sidebar' | 'hover' | 'popup'): void {
  // This comes before the folding, which takes the panel and the pressed card off the page.
  const from = findPressedPicture()
  // The panel folds even when nothing opens afterwards, as with a task that has no result yet.
  if (origin === 'popup') show('sidebar')
  // A second press while the viewer is open must not stack another one on it.
  if (!task.isSuccess || isPopupOpen(PopupId.TaskView)) return
  loggingEvent('big_image', { imageId: id, appId, origin })
  openStack(PopupId.TaskView, { taskId: id, inTask: true, wrapperAnim: from })
}

function TaskColumn({ place, onUnfold }: { place: ListPlace; onUnfold: () => void }) {
  const { images, getTasks } = useTaskList()
  const scrollRef = useRef<HTMLDivElement>(null)
  // Just the id is kept, and the result is looked up in the list on each render. So the card
  // follows the task's progress, and goes when the task leaves the list.
  const [over, setOver] = useState<{ id: Id; icon: DOMRect }>()
  const columnRef = useRef<HTMLDivElement>(null)
  const shown = images.find(({ id }) => id === over?.id)
  // The first finished task not yet read. The column opens centred on it if no place is
  // remembered.
  const unread = images.find(({ task }) => task.isDone && task.readState === 0)
  useListPlace(place, scrollRef)

  // The focus opens a card, too, as on the way back from a result. The pointer may be elsewhere then, and wants the page.
  useEffect(() => {
    // The listeners exist only while a card is shown, so pointer moves cost nothing the rest of
    // the time.
    if (!over) return
    const leave = ({ target }: PointerEvent) => {
      if (!columnRef.current?.contains(target as Node)) setOver(undefined)
    }
    // The sidebar's own Escape handler doesn't stop the event, so one press inside the column both
    // closes the card and moves the focus to the entrance.
    const leaveOnEscape = ({ key }: KeyboardEvent) => key === 'Escape' && setOver(undefined)
    // One signal takes both listeners off again.
    const stop = new AbortController()
    window.addEventListener('pointermove', leave, { signal: stop.signal })
    window.addEventListener('keydown', leaveOnEscape, { signal: stop.signal })
    return () => stop.abort()
  }, [over])

  function lookAt(result: Result, element: Element) {
    // The rectangle holds for this moment only. Scrolling would leave the card beside the wrong
    // picture, which is why onScroll closes it.
    setOver({ id: result.id, icon: element.getBoundingClientRect() })
    markTaskRead(result.task)
  }

  return (
    <div ref={columnRef} className={styles.column} onPointerLeave={() => setOver(undefined)}>
      <div id={ElementId.taskSidebarTop} />
      <button
        type="button"
        aria-label={i18n.get('Tasks_RecentPage_Title')}
        aria-expanded={false}
        className={classNames(styles.turn, TrackClickClass.TASKLIST_OPEN)}
        onClick={onUnfold}
      >
        <SvgIcon icon="base-arrowLeft" size={ICON_PX} />
      </button>
      <div
        id={ElementId.taskQueue}
        ref={scrollRef}
        className={styles.icons}
        onScroll={() => setOver(undefined)}
      >
        <VirtualList
          originalList={images}
          scrollContainerRef={scrollRef}
          gap={GAP_PX}
          showBottomTips={false}
          openAt={() => (place.current ? { id: place.current } : { id: unread?.id, isCentred: true })}
          onReachEnd={() => void getTasks()}
          itemRender={result => (
            <TaskQueueItem
              imageInfo={result}
              activeTask={result.id === over?.id}
              className={styles.icon}
              onPointerEnter={event => lookAt(result, event.currentTarget)}
              onFocus={event => lookAt(result, event.currentTarget)}
              // A press in the card takes the focus there.
              onBlur={event => event.relatedTarget?.closest('article') || setOver(undefined)}
              onClick={() => openTask(result, 'sidebar')}
            />
          )}
        />
      </div>
      {shown && over && (
        <TaskHoverCard
          key={shown.id}
          result={shown}
          icon={over.icon}
          onOpen={() => openTask(shown, 'hover')}
          onLeave={() => setOver(undefined)}
        />
      )}
    </div>
  )
}
