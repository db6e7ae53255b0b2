import type { SyntheticEvent } from 'react'

/** For a picture's `onError`: one that was missed while the connection was lost comes when it is back. */
export function retryOnline({ currentTarget: image }: SyntheticEvent<HTMLImageElement>): void {
  const { src } = image
  window.addEventListener(
    'online',
    () => {
      if (image.isConnected) image.src = src
    },
    { once: true },
  )
}
