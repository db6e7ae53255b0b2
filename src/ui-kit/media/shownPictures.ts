const MAX_PICTURES = 300

/** Copies that the browser holds, by the picture's address without a size; the latest last. */
const copies = new Map<string, string>()

const pictureOf = (url: string) => url.split('?')[0]

/** To be called with every picture that others may lead to, once it is on the screen. */
export function noteShownPicture(url: string): void {
  const picture = pictureOf(url)
  copies.delete(picture)
  copies.set(picture, url)
  if (copies.size > MAX_PICTURES) copies.delete(copies.keys().next().value ?? '')
}

/** A copy of the picture that can be shown at once, most likely a smaller one. */
export const findShownCopy = (url: string): string | undefined => copies.get(pictureOf(url))
