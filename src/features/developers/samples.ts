import terrier from './pictures/clay-terrier.webp'
import bouquet from './pictures/gouache-bouquet.webp'
import village from './pictures/gouache-village.webp'
import lighthouse from './pictures/made-cuta5-2.webp'
import hat from './pictures/made-hat05-1.webp'
import bicycle from './pictures/made-snow2-1.webp'
import frog from './pictures/made-tav3n-2.webp'
import courtyard from './pictures/made-tile9-1.webp'
import ferry from './pictures/post-dawn-ferry.webp'
import fox from './pictures/sticker-fox.webp'
import taxi from './pictures/style-cinema-still.webp'
import portrait from './pictures/style-sunday-oil.webp'

/** What apps have made, none like its neighbour. */
export const SAMPLES = {
  bouquet,
  village,
  hat,
  bicycle,
  frog,
  courtyard,
  lighthouse,
  terrier,
  ferry,
  fox,
  taxi,
  portrait,
}
