import { useRef } from 'react'

/** Says when a pointer has moved in. To what appears below a resting one, nobody has pointed. */
export function usePointerArrival(onArrive: () => void) {
  const isNew = useRef(false)
  return {
    onMouseEnter() {
      isNew.current = true
    },
    onMouseMove() {
      if (!isNew.current) return
      isNew.current = false
      onArrive()
    },
  }
}
