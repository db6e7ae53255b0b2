import { coverGuest, filmGuest } from '../clips/filmGuest'
import { drawWithGuests } from '../pictures/drawWithGuests'
import { seePhoto } from './openPhoto'
import { swapFaces } from './swapFaces'
import { treatPhoto } from './treatPhoto'

/** All that the worker can be asked for. Values and results are copied between threads: plain data and bytes only. */
export const jobs = { seePhoto, treatPhoto, swapFaces, drawWithGuests, filmGuest, coverGuest }

export type Jobs = typeof jobs
