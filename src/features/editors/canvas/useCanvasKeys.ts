import { type RefObject, useEffect, useEffectEvent } from 'react'

interface Options {
  rootRef: RefObject<HTMLElement | null>
  canvasId: string
  undo?: () => void
  redo?: () => void
  /** Without it nothing is selected. */
  remove?: () => void
  /** The canvas's own card on the board was pressed. */
  onCardPress: () => void
}

const FIELDS = 'input, textarea, [contenteditable]:not([contenteditable="false"])'
const hasCommandKey = /Mac|iPod|iPhone|iPad/.test(navigator.platform)

/** The keys of a canvas. They hold in its editor and on its card on the board. */
export function useCanvasKeys({ rootRef, canvasId, undo, redo, remove, onCardPress }: Options): void {
  const isOnCard = (target: Element) => target.closest(`[data-id="${CSS.escape(canvasId)}"]`) !== null

  const press = useEffectEvent((event: KeyboardEvent) => {
    const { target, key, code, shiftKey, altKey, ctrlKey, metaKey } = event
    if (!(target instanceof Element) || event.defaultPrevented) return
    const isInside = rootRef.current?.contains(target) ?? false
    // Whoever is typing means letters.
    if ((!isInside && !isOnCard(target)) || target.closest(FIELDS)) return
    const isCommand = hasCommandKey ? metaKey && !ctrlKey : ctrlKey && !metaKey
    if (code === 'KeyZ' && isCommand && !altKey) {
      event.preventDefault()
      if (shiftKey) redo?.()
      else undo?.()
    } else if ((key === 'Delete' || key === 'Backspace') && isInside && remove) {
      event.preventDefault()
      event.stopPropagation()
      remove()
    }
  })
  const leave = useEffectEvent(({ target }: MouseEvent) => {
    if (target instanceof Element && isOnCard(target)) onCardPress()
  })

  useEffect(() => {
    // Before the board takes the Delete key for its nodes.
    document.addEventListener('keydown', press, true)
    document.addEventListener('click', leave)
    return () => {
      document.removeEventListener('keydown', press, true)
      document.removeEventListener('click', leave)
    }
  }, [])
}
