import {
  type ComponentProps,
  type CSSProperties,
  type MouseEvent,
  type ReactNode,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { Overlay } from 'react-aria/Overlay'
import { useModalOverlay } from 'react-aria/useModalOverlay'
import { useOverlayTriggerState } from 'react-stately/useOverlayTriggerState'
import { platform } from '#/foundation/platform/platform'
import { classNames } from '#/ui-kit/classNames'
import { useLowSpecModeStore } from '#/ui-kit/media/useLowSpecModeStore'
import styles from './PopupFrame.module.css'

/** VoiceOver finds a new dialog only once that has been on the screen. */
const VOICE_OVER_MS = 500

export interface PopupFrameProps {
  /** False on the way out. */
  isPopupVisible: boolean
  handleClose: () => void
  onClose?: () => void
  children: ReactNode
  /** A tap here closes it: on the mask, or on the content's own box where that covers the mask. */
  closesOn?: 'mask' | 'box'
  /** How the content comes and goes. */
  motion: 'rise' | 'slideIn' | 'drawer' | 'fade' | 'zoom'
  maskStyle?: CSSProperties
  /** Without one it is a page, which Escape leaves alone. */
  hasMask?: boolean
  /** A page has taken its place: it rests, and leaves that page alone. */
  isResting?: boolean
  frameRef?: RefObject<HTMLDivElement | null>
  /** Stands on the mask. */
  beside?: ReactNode
  className?: string
  style?: CSSProperties
  onContextMenu?: ComponentProps<'div'>['onContextMenu']
}

/** What all popups share: a layer over everything else, the mask, focus, Escape, coming and going. */
export function PopupFrame({
  isPopupVisible,
  handleClose,
  onClose,
  closesOn,
  motion,
  maskStyle,
  hasMask = true,
  isResting = false,
  frameRef,
  beside,
  className,
  style,
  onContextMenu,
  children,
}: PopupFrameProps) {
  const ownFrameRef = useRef<HTMLDivElement>(null)
  const ref = frameRef ?? ownFrameRef
  const dialogRef = useRef<HTMLDivElement>(null)
  const isStill = useLowSpecModeStore(state => state.isHideHighPerformanceAnimation)

  // The stack shows an entry one tick after it has pushed it. We come in at once and leave when it says so.
  const [hasShown, setHasShown] = useState(isPopupVisible)
  if (isPopupVisible && !hasShown) setHasShown(true)
  const isExiting = hasShown && !isPopupVisible

  // The stack takes it off the page once it has left.
  useEffect(() => (isExiting ? onClose : undefined), [isExiting])

  const state = useOverlayTriggerState({
    isOpen: !isExiting && !isResting,
    onOpenChange: isOpen => !isOpen && handleClose(),
  })
  useStayAbove(ref)
  const { modalProps } = useModalOverlay({ isKeyboardDismissDisabled: !hasMask }, state, ref)
  useDialogFocus(dialogRef, isExiting)

  function handleClick({ target, detail }: MouseEvent) {
    // A second tap on a popup that is leaving must not close the one below.
    if (isExiting || (target as HTMLElement).dataset.closes !== 'true') return
    // Whoever clicks twice wants what the first click has opened.
    if (detail < 2) handleClose()
  }

  return (
    <Overlay disableFocusManagement>
      {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: Escape does the same. */}
      <div
        {...modalProps}
        ref={ref}
        className={styles.frame}
        hidden={isResting}
        data-exiting={isExiting || undefined}
        data-still={isStill || undefined}
        onClick={handleClick}
        onContextMenu={onContextMenu}
      >
        {hasMask && (
          <div className={styles.mask} style={maskStyle} data-popup-mask data-closes={closesOn === 'mask'} />
        )}
        <div
          // `ScreenName` gives it a name once the content is there.
          role="dialog"
          tabIndex={-1}
          data-popup-panel
          data-closes={closesOn === 'box'}
          ref={dialogRef}
          className={classNames(styles.content, styles[motion], className)}
          style={style}
        >
          {children}
        </div>
        {beside}
      </div>
    </Overlay>
  )
}

/** For each open popup what had the focus before it, the popup below, and what had it before that: the nearest first. */
const openersOf = new WeakMap<Element, HTMLElement[]>()

/**
 * A new popup takes the focus, unless something in it has taken it already, and gives it back when it goes.
 *
 * React Aria's `useDialog` looks for a title first: that draws each popup three times, and runs all its effects before
 * anything can be seen. Its `FocusScope` holds Tab at the last control of a popup, or gives a field its focus back that
 * it had just lost to put the keyboard away. The browser needs no help with Tab, since all else is inert.
 */
function useDialogFocus(dialogRef: RefObject<HTMLElement | null>, isExiting: boolean): void {
  // Read before anything in the popup can take the focus.
  const [openers] = useState(listOpeners)

  useEffect(() => {
    const dialog = dialogRef.current
    if (!dialog || dialog.contains(document.activeElement)) return
    dialog.focus({ preventScroll: true })
    if (!platform.isIos) return

    const timer = setTimeout(() => {
      if (![dialog, document.body].includes(document.activeElement as HTMLElement)) return
      dialog.blur()
      dialog.focus({ preventScroll: true })
    }, VOICE_OVER_MS)
    return () => clearTimeout(timer)
  }, [dialogRef])

  useEffect(() => {
    const dialog = dialogRef.current
    if (!dialog) return
    // What had the focus may go, or make room for the next step. Outside the popup, Escape would no longer close it.
    const catchFocus = ({ target }: FocusEvent) =>
      requestAnimationFrame(() => {
        const element = target as HTMLElement
        const isGone = !element.isConnected || element.closest('[inert]')
        if (isGone && document.activeElement === document.body) dialog.focus({ preventScroll: true })
      })
    dialog.addEventListener('focusout', catchFocus)
    return () => dialog.removeEventListener('focusout', catchFocus)
  }, [dialogRef])

  useLayoutEffect(() => {
    const dialog = dialogRef.current
    if (!dialog) return
    openersOf.set(dialog, openers)
    return () => void requestAnimationFrame(() => giveFocusBack(openers))
  }, [dialogRef, openers])

  // Not only once it has gone: a second Escape is meant for the one below.
  useEffect(() => {
    const { activeElement } = document
    if (!isExiting || !dialogRef.current?.contains(activeElement)) return
    ;(activeElement as HTMLElement).blur()
    requestAnimationFrame(() => giveFocusBack(openers))
  }, [dialogRef, openers, isExiting])
}

/** What has the focus now. It may be gone by the time it is to have it back: then the popup that is open now will do. */
function listOpeners(): HTMLElement[] {
  const opener = document.activeElement as HTMLElement | null
  const below = Array.from(document.querySelectorAll<HTMLElement>('[data-popup-panel]')).at(-1)
  const openers = [opener, findTrigger(opener), below, ...((below && openersOf.get(below)) ?? [])]
  return openers.filter(element => element != null)
}

/** A popover closes when something in it opens a popup. The button that it belongs to stays. */
function findTrigger(element: HTMLElement | null): HTMLElement | null {
  const popover = element?.closest('[role=dialog][id], [role=menu][id]')
  return popover ? document.querySelector(`[aria-controls="${popover.id}"]`) : null
}

/** To the first one that is still there. Whoever has taken the focus meanwhile keeps it. */
function giveFocusBack(openers: HTMLElement[]): void {
  for (const opener of openers) {
    if (document.activeElement !== document.body) return
    opener.focus({ preventScroll: true })
  }
}

/**
 * An open popup makes inert whatever is added to the page. The next one is exempt until it is the modal one itself, which
 * it becomes after it has been drawn. To be called before `useModalOverlay`.
 */
function useStayAbove(frameRef: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    frameRef.current?.setAttribute('data-react-aria-top-layer', 'true')
  }, [frameRef])

  useEffect(() => {
    frameRef.current?.removeAttribute('data-react-aria-top-layer')
  }, [frameRef])
}
