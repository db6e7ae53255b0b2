import { type HTMLAttributes, useRef, useState } from 'react'

/** A pointer that only crosses starts nothing. */
const REST_MS = 150

/** Whether somebody rests on an element, with the pointer or with the keys. Spread `attention` on it. */
export function useAttention() {
  const [isActive, setIsActive] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

  function leave() {
    clearTimeout(timer.current)
    setIsActive(false)
  }
  function come() {
    clearTimeout(timer.current)
    timer.current = setTimeout(() => setIsActive(true), REST_MS)
  }

  const attention: HTMLAttributes<HTMLElement> = {
    onPointerEnter: ({ pointerType }) => pointerType !== 'touch' && come(),
    onPointerLeave: leave,
    onFocus: ({ target }) => target.matches(':focus-visible') && come(),
    onBlur: ({ currentTarget, relatedTarget }) => !currentTarget.contains(relatedTarget) && leave(),
  }
  return { isActive, attention }
}
