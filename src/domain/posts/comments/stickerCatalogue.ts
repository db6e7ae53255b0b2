import fond from './stickers/fond.svg'
import hey from './stickers/hey.svg'
import inkhey from './stickers/inkhey.svg'
import inklove from './stickers/inklove.svg'
import inksleepy from './stickers/inksleepy.svg'
import love from './stickers/love.svg'
import proud from './stickers/proud.svg'
import shy from './stickers/shy.svg'
import sleepy from './stickers/sleepy.svg'
import sorry from './stickers/sorry.svg'
import starry from './stickers/starry.svg'
import tired from './stickers/tired.svg'

/**
 * The pictures of the stickers by their codes, in the order in which they are offered. Stored comments hold the codes:
 * "[", two to ten letters and "-A]". None may ever go.
 */
export const stickerCatalogue: ReadonlyMap<string, string> = new Map([
  ['[love-A]', love],
  ['[proud-A]', proud],
  ['[shy-A]', shy],
  ['[sleepy-A]', sleepy],
  ['[hey-A]', hey],
  ['[fond-A]', fond],
  ['[starry-A]', starry],
  ['[sorry-A]', sorry],
  ['[tired-A]', tired],
  ['[inklove-A]', inklove],
  ['[inkhey-A]', inkhey],
  ['[inksleepy-A]', inksleepy],
])
