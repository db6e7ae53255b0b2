/*
 * Draws the dark room around one result: the glow, the close button, the picture with its
 * comparison, the actions, and whatever the caller puts before and after. The caller owns the
 * index; arrow keys only ask for another one through onMove, and the room renders again with the
 * new result. A press on the empty space, the button and Escape all close it by popping the popup
 * stack. Keys are heard on the window, but only while this popup is the topmost visible one.
 */
import {
  type CSSProperties,
  type MouseEvent,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import { usePairNow } from '#/domain/runs/actions/enhancements'
import type { SaveOrigin } from '#/domain/runs/actions/saveResult'
import type { Result } from '#/domain/runs/model/readResult'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { ResultGlow } from '#/domain/runs/ResultGlow'
import { ResultMedia } from '#/domain/runs/results/ResultMedia'
import type { Id } from '#/foundation/api/records/common'
import { taskEvents } from '#/foundation/events/taskEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { popStack, usePopupStackStore } from '#/navigation/popupStack'
import type { ContainerParams } from '#/navigation/ScreenParams'
import { Button } from '#/ui-kit/controls/Button'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { useGrowth, useReturn } from '#/wide-kit/useGrowth'
import { ViewerActions } from './ViewerActions'
import styles from './ViewerRoom.module.css'

const COPY_PX = 1600
const ICON_PX = 16
/** The strip beside a picture leads downwards. */
const ARROWS = ['ArrowLeft', 'ArrowRight', 'ArrowUp', 'ArrowDown']

interface ViewerRoomProps {
  images: Result[]
  /**
   * Has to point into images, as the result there is read without a check.
   */
  index: number
  /** Where it was opened, as events name it. */
  origin: SaveOrigin
  onMove: (index: number) => void
  /** Where the picture stood that was pressed. */
  from?: ContainerParams['wrapperAnim']
  before?: ReactNode
  after: ReactNode
}

/** The night room that a result stands in, with all that one can do with it. */
export function ViewerRoom({ images, index, origin, onMove, from, before, after }: ViewerRoomProps) {
  const pictureRef = useRef<HTMLDivElement>(null)
  // The index at opening, never set again.
  const [firstIndex] = useState(index)
  useGrowth(pictureRef, from)
  // The way back to the pressed picture makes sense only for that picture: opened at 3 and moved
  // to 4, the room has no place to return to; back at 3 it has one again.
  useReturn(pictureRef, index === firstIndex ? from : undefined)
  const result = usePairNow(images[index])
  const { plain, enhanced, width, height, task } = result
  // Lists that were handed over stay as they were.
  const [deleted, setDeleted] = useState<Id[]>([])
  // Adding to the earlier ids through the updater lets this subscribe once and still miss none.
  useEffect(() => taskEvents.on('resultsDeleted', ids => setDeleted(earlier => [...earlier, ...ids])), [])
  // Two sources, as a live list may carry the deleted state while a handed-over one hears of it
  // only by the event. The picture stays in view, but its actions give way to a notice.
  const isGone = task.state === TaskState.DELETED || deleted.includes(result.id)
  const [isComparing, setIsComparing] = useState(false)
  // Comparing needs an enhanced copy, a still picture and an address for the plain one.
  const isComparable = enhanced !== undefined && !result.isVideo && plain.url !== ''
  const close = () => void popStack()
  useViewerKeys({
    close,
    // There is no wrapping round: at index 0 a step of -1 finds nothing and is dropped.
    step: by => images[index + by] && onMove(index + by),
    // Letting go always ends the comparison, even if the result can't be compared any more.
    compare: isOn => setIsComparing(isOn && isComparable),
  })

  // Only a press on the element itself closes, not one on something inside it. A press on the
  // stand bubbles up to the room, where target and currentTarget differ, so the room isn't closed
  // twice.
  const closeBeside = ({ target, currentTarget }: MouseEvent) => target === currentTarget && close()
  const text = i18n.get('Common_Close_Action')
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: Escape and the button do the same.
    <div className={styles.room} data-tone="night" onClick={closeBeside}>
      <h1 hidden>{result.appInfo?.name || i18n.get('Common_Picture_Label')}</h1>
      <ResultGlow images={images} index={index} urlOf={({ stillUrl }) => stillUrl} />
      <Tooltip content={text} buttonText="Esc" position="bottom">
        <Button
          type="dark_secondary"
          icon="base-close"
          aria-label={text}
          className={styles.close}
          onClick={close}
        />
      </Tooltip>
      {before}
      {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: as above. */}
      <div className={styles.stand} onClick={closeBeside}>
        <div
          ref={pictureRef}
          className={styles.picture}
          style={{ '--ratio': width / height } as CSSProperties}
        >
          <ResultMedia key={plain.id} result={result} copyWidth={COPY_PX} isOver />
          {isComparable && (
            <>
              <img src={plain.url} alt="" className={styles.plain} hidden={!isComparing} />
              <Tooltip content={i18n.get('ImageDetails_Compare_Tooltip')}>
                <button
                  type="button"
                  aria-pressed={isComparing}
                  aria-label={i18n.get('ImageDetails_Compare_Tooltip')}
                  className={styles.compare}
                  onPointerEnter={() => setIsComparing(true)}
                  onPointerLeave={() => setIsComparing(false)}
                  onClick={() => setIsComparing(!isComparing)}
                >
                  <SvgIcon icon="base-compare" size={ICON_PX} />
                  <kbd>{i18n.get('Common_SpaceKey_Label')}</kbd>
                </button>
              </Tooltip>
            </>
          )}
        </div>
        {task.isSuccess && !isGone && <ViewerActions result={result} origin={origin} />}
        {isGone && (
          <p role="status" className={styles.gone}>
            {i18n.get('Tasks_Gone_Title')}
          </p>
        )}
      </div>
      {after}
    </div>
  )
}

interface ViewerKeys {
  /**
   * Counts in the order of the list, not in directions on the screen.
   */
  step: (by: -1 | 1) => void
  /**
   * Gets true on each keydown, repeats included, and false on keyup, so the plain picture shows
   * for as long as the key is held.
   */
  compare: (isOn: boolean) => void
  close: () => void
}

/** Keys belong to the viewer while nothing lies over it. Those of the browser, and of a button, keep their meaning. */
function useViewerKeys(keys: ViewerKeys) {
  const popupKey = useInPopup()
  // Hidden popups are passed over, so one that is still in the stack but not visible doesn't take
  // the keys away.
  const isTop = usePopupStackStore(({ stack }) => stack.findLast(({ visible }) => visible)?.key === popupKey)
  const handle = useEffectEvent((event: KeyboardEvent) => {
    const { key, type, target, ctrlKey, metaKey, altKey, defaultPrevented } = event
    // Alt with an arrow, for one, goes back in the history of many browsers. An event that
    // somebody has already handled is left alone too.
    if (ctrlKey || metaKey || altKey || defaultPrevented) return
    const isDown = type === 'keydown'
    // On a button, link or video the space bar has a use of its own. The optional call covers
    // targets without closest, such as the document.
    if (key === ' ' && !(target as Element).closest?.('button, a, video')) {
      // The space bar would scroll the page otherwise.
      event.preventDefault()
      keys.compare(isDown)
    }
    // What had the focus may have gone: nobody else hears it then.
    if (key === 'Escape' && isDown && document.activeElement === document.body) keys.close()
    // From here on only keydown counts, or each press of an arrow would move two results.
    if (!isDown || !ARROWS.includes(key)) return
    event.preventDefault()
    // In a right-to-left page the left arrow leads on: ArrowLeft gives 1 and ArrowRight -1. Down
    // is 1 and up is -1 in both directions.
    const onwards = document.dir === 'rtl' ? 'ArrowLeft' : 'ArrowRight'
    keys.step(key === onwards || key === 'ArrowDown' ? 1 : -1)
  })
  useEffect(() => {
    // Once another popup covers this one the cleanup has removed both listeners, and they come
    // back when it is on top again.
    if (!isTop) return
    const listener = (event: KeyboardEvent) => handle(event)
    window.addEventListener('keydown', listener)
    window.addEventListener('keyup', listener)
    return () => {
      window.removeEventListener('keydown', listener)
      window.removeEventListener('keyup', listener)
    }
  }, [isTop])
}
