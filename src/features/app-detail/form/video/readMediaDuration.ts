/** Seconds of a sound or video; 0 when it has no end. Fails when it cannot be read. */
export function readMediaDuration(media: File | string): Promise<number> {
  const address = typeof media === 'string' ? media : URL.createObjectURL(media)
  const element = new Audio()
  element.preload = 'metadata'
  return new Promise<number>((resolve, reject) => {
    element.onloadedmetadata = () => resolve(Number.isNaN(element.duration) ? 0 : element.duration)
    element.onerror = () => reject(new Error(`The media could not be read: ${element.error?.message}`))
    element.src = address
  }).finally(() => {
    element.onloadedmetadata = null
    element.onerror = null
    if (address !== media) URL.revokeObjectURL(address)
  })
}
