import { cdnImageUrl } from '#/foundation/util/imageUtils'
import { isVideoFileName } from '#/foundation/util/mediaUtils'

const WIDTH = '700'

/** What is seen of an app's banner before it moves. */
export const bannerPictureUrl = (src: string, poster: string): string =>
  cdnImageUrl((isVideoFileName(src) && poster) || src, { resize: WIDTH })
