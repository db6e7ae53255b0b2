import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'

const WIDTH = '700'

/** What is seen of an app's banner before it moves. */
export const bannerPictureUrl = (src: string, poster: string): string =>
  cdnImageUrl((isVideoFileName(src) && poster) || src, { resize: WIDTH })
