import { type ComponentProps, type RefObject, useEffect, useRef } from 'react'
import type { ExposureObserver } from './createExposureObserver'

interface SeenProps extends Omit<ComponentProps<'div'>, 'ref'> {
  observer: ExposureObserver | undefined
  ref?: RefObject<HTMLDivElement | null>
}

/** A place in a list. The list's observer is told of it, with all that its data attributes say. */
export function Seen({ observer, ref: givenRef, ...attributes }: SeenProps) {
  const ownRef = useRef<HTMLDivElement>(null)
  const ref = givenRef ?? ownRef

  useEffect(() => {
    const element = ref.current
    if (!element || !observer) return
    observer.observe(element)
    return () => observer.unobserve(element)
  }, [observer, ref])

  return <div ref={ref} {...attributes} />
}
