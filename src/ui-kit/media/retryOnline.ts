import type { SyntheticEvent } from 'react'

const MISSED = 'data-missed'

let isWatching = false

/** Pictures are found on the page, not remembered: one that has left it with its screen must not be held. */
function retryMissed(): void {
  for (const image of document.querySelectorAll<HTMLImageElement>(`img[${MISSED}]`)) {
    const { src } = image
    image.src = src
  }
}

/**
 * For a picture's `onError`: one that was missed while the connection was lost comes when it is back. Until then its
 * place stays empty, without the browser's sign for a broken picture.
 */
export function retryOnline({ currentTarget: image }: SyntheticEvent<HTMLImageElement>): void {
  const show = () => {
    image.style.visibility = ''
    image.removeAttribute(MISSED)
  }
  image.style.visibility = 'hidden'
  image.setAttribute(MISSED, '')
  image.addEventListener('load', show, { once: true })
  if (isWatching) return
  isWatching = true
  window.addEventListener('online', retryMissed)
}
