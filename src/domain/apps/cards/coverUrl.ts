import { staticUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'

/** The address of a cover for a place of this width in CSS pixels. Videos come as they are. */
export function coverUrl(path: string | undefined, width: number): string {
  return path ? fittingImageUrl(staticUrl(path), width) : ''
}
