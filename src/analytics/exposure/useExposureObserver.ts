import { type RefObject, useEffect, useRef, useState } from 'react'
import { createExposureObserver, type ExposureObserver, type ExposureOptions } from './createExposureObserver'

type Options = Pick<ExposureOptions, 'send' | 'onSendInView'> & {
  /** Is kept filled with the visible share of each card in view. */
  ratioRef?: RefObject<Map<string, number>>
  config?: Partial<Pick<ExposureOptions, 'duration' | 'threshold'>>
}

/**
 * Watches the cards of one list: `observer?.observe(element)`, with the card's data attributes on the element
 * (see `ExposureItem`, and `data-id`). There is no observer in the first render, the next one follows at once; and
 * none without options.
 */
export function useExposureObserver(options?: Options): ExposureObserver | undefined {
  const [observer, setObserver] = useState<ExposureObserver>()
  const latest = useRef(options)
  const isWanted = options !== undefined

  useEffect(() => {
    latest.current = options
  })

  useEffect(() => {
    if (!latest.current) return
    const { ratioRef, config } = latest.current
    const created = createExposureObserver({
      send: (ids, items) => latest.current?.send(ids, items),
      onSendInView: id => latest.current?.onSendInView?.(id),
      ratios: ratioRef?.current,
      duration: config?.duration ?? 400,
      threshold: config?.threshold ?? 0.3,
    })
    setObserver(created)
    return () => {
      created.stop()
      setObserver(undefined)
    }
  }, [isWanted])

  return observer
}
