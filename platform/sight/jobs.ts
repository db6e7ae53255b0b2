import { coverGuest, filmGuest } from '../clips/filmGuest'
import { drawWithGuests } from '../pictures/drawWithGuests'
import { changeBackground } from './changeBackground'
import { colourise } from './colourise'
import { cutOut } from './cutOut'
import { enlarge } from './enlarge'
import { seeFaces } from './openPhoto'
import { treatPhoto } from './treatPhoto'

/** All that the worker can be asked for. Values and results are copied between threads: plain data and bytes only. */
export const jobs = {
  seeFaces,
  cutOut,
  changeBackground,
  colourise,
  enlarge,
  treatPhoto,
  drawWithGuests,
  filmGuest,
  coverGuest,
}

export type Jobs = typeof jobs
