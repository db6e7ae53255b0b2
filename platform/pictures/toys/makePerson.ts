import type { Face, Photo } from '../../sight/Seen'
import { trousersFor } from '../guests/ownClothes'
import { Pen, type Sheet } from '../kit/Pen'
import { drawArms, drawBody, TOY } from '../people/dolls'
import { drawFigurine, FIGURINE } from '../people/drawFigurine'
import { drawToyHead, TOY_HEAD } from './drawToyHead'
import { finishToy, SEAT, TOY_PIXELS } from './finishToy'
import { lookAtPerson } from './lookAtPerson'

const SIDE = TOY_PIXELS
/** How much of its square a head takes, without hair, and how far its chin is in the collar. */
const WIDE = { vinyl: 0.47, wool: 0.43 }
const SUNK = 0.02

/** Somebody as a toy, of wool or of vinyl: their hair, beard, glasses, hat and clothes in a few simple forms. */
export async function makePerson(photo: Photo, face: Face, isVinyl: boolean): Promise<Sheet> {
  const look = await lookAtPerson(photo, face)
  const pen = new Pen(7, SIDE, SIDE, 'round')
  const scale = SIDE / FIGURINE.side
  if (isVinyl)
    pen.place({ x: SIDE / 2, y: SIDE, scale }, () =>
      drawFigurine(pen, { ...look, shirt: look.print, trousers: trousersFor(look.cloth) }),
    )
  else
    pen.place(SEAT, () => {
      drawBody(pen, look)
      drawArms(pen, look)
    })
  const chin = isVinyl ? SIDE - (FIGURINE.chin - 6) * scale : SIDE * (TOY.eyes + TOY.length + SUNK)
  const size = (SIDE * (isVinyl ? WIDE.vinyl : WIDE.wool)) / 2 / TOY_HEAD.half
  pen.place({ x: SIDE / 2, y: chin - TOY_HEAD.chin * size, scale: size }, () =>
    drawToyHead(pen, look, isVinyl),
  )
  return finishToy(pen)
}
