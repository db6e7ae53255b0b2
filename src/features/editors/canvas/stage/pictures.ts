import { loadImage } from '#/foundation/media/drawImage'

interface Picture {
  image?: HTMLImageElement
  isFailed?: boolean
  /** Never fails. */
  settled: Promise<void>
}

/** As many are kept that may not be on any canvas at present. */
const MAX_KEPT = 60
/** By address. What undo brings back is there at once. */
const pictures = new Map<string, Picture>()

export function getPicture(address: string): Picture {
  const known = pictures.get(address)
  if (known) return known
  const picture: Picture = {
    settled: loadImage(address).then(
      image => void Object.assign(picture, { image }),
      () => void Object.assign(picture, { isFailed: true }),
    ),
  }
  pictures.set(address, picture)
  const [oldest] = pictures.keys()
  if (pictures.size > MAX_KEPT) pictures.delete(oldest)
  return picture
}

/** Those that have failed are asked for once more. */
export function forgetFailures(): void {
  for (const [address, { isFailed }] of pictures) if (isFailed) pictures.delete(address)
}
