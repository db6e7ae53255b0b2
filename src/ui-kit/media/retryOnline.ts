import type { SyntheticEvent } from 'react'

/**
 * For a picture's `onError`: one that was missed while the connection was lost comes when it is back. Until then its
 * place stays empty, without the browser's sign for a broken picture.
 */
export function retryOnline({ currentTarget: image }: SyntheticEvent<HTMLImageElement>): void {
  const { src, style } = image
  const show = () => {
    style.visibility = ''
  }
  const retry = () => {
    if (image.isConnected && image.src === src) image.src = src
  }
  style.visibility = 'hidden'
  image.addEventListener('load', show, { once: true })
  window.addEventListener('online', retry, { once: true })
}
