import type { drawSheet } from '../canvases/drawSheet'
import { coverFilm, film } from '../clips/film'
import { joinFilms } from '../clips/joinFilms'
import { drawPicture } from '../pictures/drawPicture'
import { drawWithGuests } from '../pictures/drawWithGuests'
import type { PictureRequest } from '../pictures/Sketch'
import { changeBackground } from './changeBackground'
import { colourise } from './colouring/colourise'
import { cutOut } from './cutOut'
import { enlarge } from './enlarge'
import { seeFaces } from './openPhoto'
import { seeFood } from './seeFood'

/** All that the worker can be asked for. Values and results are copied between threads: plain data and bytes only. */
export const jobs = {
  seeFaces,
  seeFood,
  cutOut,
  changeBackground,
  colourise,
  enlarge,
  drawWithGuests,
  drawPicture: (request: PictureRequest) => drawPicture(request),
  film,
  coverFilm,
  joinFilms,
  /** Its packages are loaded by whoever draws a canvas. */
  drawSheet: async (...canvas: Parameters<typeof drawSheet>) =>
    (await import('../canvases/drawSheet')).drawSheet(...canvas),
}

export type Jobs = typeof jobs
