import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'
import { isField } from '#/ui-kit/hooks/isField'
import { isCommand, readUndoKey } from '../parts/commandKeys'

interface Options {
  rootRef: RefObject<HTMLElement | null>
  canvasId: string
  undo?: () => void
  redo?: () => void
  selectAll: () => void
  /** Without it nothing is selected. */
  remove?: () => void
  /** The canvas's own card on the board was pressed. */
  onCardPress: () => void
}

/** What the tools open lies elsewhere in the page. */
export const TOOL_CARD = '[data-placement]'

/** The keys of a canvas. They hold in its editor and on its card on the board. */
export function useCanvasKeys(options: Options): void {
  const { rootRef, canvasId, undo, redo, selectAll, remove, onCardPress } = options
  /** Nothing has the focus once a card with tools has closed. Then keys are for where the last press was. */
  const wasPressed = useRef(false)
  const isOnCard = (target: Element) => target.closest(`[data-id="${CSS.escape(canvasId)}"]`) !== null
  const isInEditor = (target: Element) => rootRef.current?.contains(target) ?? false

  const press = useEffectEvent((event: KeyboardEvent) => {
    const { target, key } = event
    if (!(target instanceof Element) || event.defaultPrevented) return
    const isInside = isInEditor(target) || (target === document.body && wasPressed.current)
    const isInTool = wasPressed.current && target.closest(TOOL_CARD) !== null
    // Whoever is typing means letters.
    if (!(isInside || isInTool || isOnCard(target)) || isField(target)) return
    const turn = readUndoKey(event)
    if (turn) {
      event.preventDefault()
      if (turn === 'redo') redo?.()
      else undo?.()
    } else if (isCommand(event, 'A') && isInside) {
      // The browser would mark all words of the page.
      event.preventDefault()
      selectAll()
    } else if ((key === 'Delete' || key === 'Backspace') && isInside) {
      // With nothing selected, the board would take the whole canvas away.
      event.preventDefault()
      event.stopPropagation()
      remove?.()
    }
  })
  const notePress = useEffectEvent(({ target }: MouseEvent) => {
    if (target instanceof Element && !target.closest(TOOL_CARD)) wasPressed.current = isInEditor(target)
  })
  const leave = useEffectEvent(({ target }: MouseEvent) => {
    if (target instanceof Element && isOnCard(target)) onCardPress()
  })

  useEffect(() => {
    // Before the board takes the Delete key for its nodes.
    document.addEventListener('keydown', press, true)
    document.addEventListener('pointerdown', notePress, true)
    document.addEventListener('click', leave)
    return () => {
      document.removeEventListener('keydown', press, true)
      document.removeEventListener('pointerdown', notePress, true)
      document.removeEventListener('click', leave)
    }
  }, [])
}
