/**
 * As the `ref` of a picture: one that leaves the screen before it has come keeps the line from those that are looked at.
 * One that comes back with a screen that was covered is asked for again.
 */
export function letGoOfPicture(image: HTMLImageElement) {
  const { dataset } = image
  if (dataset.source) image.src = dataset.source
  delete dataset.source
  return () => {
    if (image.complete) return
    dataset.source = image.src
    image.removeAttribute('src')
  }
}
