import { useEffect, useRef } from 'react'
import { isField } from '#/ui-kit/hooks/isField'

/**
 * What lies around an open card can't be reached, so that a press there only closes it. Where somebody meant a field, the
 * returned function, called once the card has closed, lets them write there.
 */
export function useFieldBelow(isOpen: boolean): () => void {
  const press = useRef<MouseEvent>(null)

  useEffect(() => {
    if (!isOpen) return
    const note = (event: MouseEvent) => {
      press.current = event
    }
    const forget = () => {
      press.current = null
    }
    document.addEventListener('pointerdown', note, true)
    document.addEventListener('keydown', forget, true)
    return () => {
      document.removeEventListener('pointerdown', note, true)
      document.removeEventListener('keydown', forget, true)
    }
  }, [isOpen])

  return () => {
    const { clientX: x, clientY: y } = press.current ?? {}
    if (x === undefined || y === undefined) return
    // Until then the card holds the focus.
    requestAnimationFrame(() => {
      // The card may still be fading out above it.
      const below = document.elementsFromPoint(x, y).find(isField)
      const field = below?.closest<HTMLElement>('input, textarea, [contenteditable]')
      field?.focus()
      if (!field?.isContentEditable) return
      const selection = document.getSelection()
      const place = document.caretPositionFromPoint?.(x, y)
      if (place && field.contains(place.offsetNode)) {
        selection?.collapse(place.offsetNode, place.offset)
      } else {
        selection?.selectAllChildren(field)
        selection?.collapseToEnd()
      }
    })
  }
}
