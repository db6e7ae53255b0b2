import { useLayoutEffect, useRef } from 'react'
import { MarkerClass } from '#/foundation/markers'

/** Darker where the status bar and the sheet meet the picture. */
const SHADE =
  'linear-gradient(rgba(12, 10, 22, 0.5), transparent 14%, transparent 26%, rgba(12, 10, 22, 0.5) 34%)'

/** The result in the middle of the screen. Its neighbours are only a swipe away. */
function findResult(): HTMLImageElement | undefined {
  const middle = window.innerWidth / 2
  const results = document.querySelectorAll<HTMLImageElement>(`img.${MarkerClass.resultMedia}`)
  return [...results].findLast(result => {
    const { left, right, top, bottom } = result.getBoundingClientRect()
    return left < middle && right > middle && top < window.innerHeight && bottom > 0
  })
}

/** Keeps the result in sight that the sheet is about and would cover: it moves up, above the sheet. */
export function PictureAtStake() {
  const ref = useRef<HTMLSpanElement>(null)
  useLayoutEffect(() => {
    const picture = findResult()?.currentSrc
    const frame = ref.current?.closest('[data-popup-panel]')?.parentElement
    const mask = frame?.querySelector<HTMLElement>('[data-popup-mask]')
    if (!mask || !picture) return
    const address = JSON.stringify(picture)
    mask.style.background = `${SHADE}, url(${address}) top / 100% auto no-repeat, var(--night)`
  }, [])
  return <span ref={ref} hidden />
}
