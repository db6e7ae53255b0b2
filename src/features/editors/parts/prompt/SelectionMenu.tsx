import { type RefObject, useEffect, useState } from 'react'
import { createPortal } from 'react-dom'
import type { DescriptionInputType } from '#/foundation/config/formConstants'
import type { INPUT_TYPE_OPTIONS } from '#/foundation/config/formTexts'
import { i18n } from '#/foundation/i18n/i18n'
import { clamp } from '#/foundation/util/clamp'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SelectionMenu.module.css'

const QUIET_MS = 100
const GAP_PX = 8
const HEIGHT_PX = 190
/** From its middle to the edge of the window, at least. */
const MARGIN_PX = 120

interface SelectionMenuProps {
  /** Where words are selected. */
  fieldRef: RefObject<HTMLElement | null>
  types: readonly (typeof INPUT_TYPE_OPTIONS)[number][]
  /** Makes an input of the selected words. */
  onChoose: (type: DescriptionInputType) => void
}

/** Comes under words that were just selected with the mouse. Keys find the same in the card's own menu. */
export function SelectionMenu({ fieldRef, types, onChoose }: SelectionMenuProps) {
  const [place, setPlace] = useState<{ x: number; y: number; isAbove: boolean }>()

  useEffect(() => {
    let timer = 0
    const listening = new AbortController()
    const hide = () => {
      clearTimeout(timer)
      setPlace(undefined)
    }
    const show = () => {
      clearTimeout(timer)
      timer = window.setTimeout(() => setPlace(findPlace(fieldRef.current)), QUIET_MS)
    }
    const { signal } = listening
    document.addEventListener('mouseup', show, { signal })
    document.addEventListener('mousedown', hide, { signal })
    document.addEventListener('keydown', hide, { signal })
    document.addEventListener('scroll', hide, { signal, capture: true, passive: true })
    return () => {
      clearTimeout(timer)
      listening.abort()
    }
  }, [fieldRef])

  if (!place) return null
  return createPortal(
    <div
      role="menu"
      tabIndex={-1}
      aria-label={i18n.get('FormV2_Desc_Check_Title')}
      className={styles.menu}
      data-above={place.isAbove}
      style={{ left: place.x, top: place.y }}
      // The words stay selected, and the menu open until something is chosen.
      onMouseDown={event => {
        event.preventDefault()
        event.nativeEvent.stopPropagation()
      }}
    >
      <p className={styles.title}>{i18n.get('FormV2_Desc_Check_Title')}</p>
      {types.map(({ type, icon, title }) => (
        <button
          key={type}
          type="button"
          role="menuitem"
          className={styles.row}
          onClick={() => {
            setPlace(undefined)
            onChoose(type)
          }}
        >
          <SvgIcon icon={icon} size={18} />
          {i18n.get(title)}
        </button>
      ))}
    </div>,
    document.body,
  )
}

/** Below the selected words, or above them where the window ends. Nothing if there are none, or an input among them. */
function findPlace(field: HTMLElement | null) {
  const selection = document.getSelection()
  if (!field?.matches(':focus') || !selection?.rangeCount || !selection.toString().trim()) return undefined
  const range = selection.getRangeAt(0)
  if (!field.contains(range.commonAncestorContainer) || range.cloneContents().querySelector('[data-input]'))
    return undefined
  const { left, right, top, bottom } = range.getBoundingClientRect()
  const isAbove = bottom + GAP_PX + HEIGHT_PX > window.innerHeight
  const x = clamp((left + right) / 2, MARGIN_PX, window.innerWidth - MARGIN_PX)
  return { x, y: isAbove ? top - GAP_PX : bottom + GAP_PX, isAbove }
}
