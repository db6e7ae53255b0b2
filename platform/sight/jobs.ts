import { seePhoto } from './openPhoto'

/** All that the worker can be asked for. Values and results are copied between threads: plain data and bytes only. */
export const jobs = { seePhoto }

export type Jobs = typeof jobs
