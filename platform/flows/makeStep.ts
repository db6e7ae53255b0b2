import type { TaskRow } from '../keeping/World'
import type { Platform } from '../Platform'
import { findRefusal } from '../runs/findRefusal'
import { type Flow, listArrived, type Step } from './Flow'
import { joinFilms, makeFilm } from './films'
import { laySheet } from './laySheet'
import { paint } from './paint'
import type { Made, Work } from './Work'
import { writeAnswers } from './writeAnswers'

const MAKERS: Record<string, (work: Work) => Made | Promise<Made>> = {
  2010: paint,
  2020: writeAnswers,
  2040: laySheet,
  2050: makeFilm,
  2060: joinFilms,
}

/** The same words, pictures and seed always give the same: after a restart, too. */
export async function makeStep(platform: Platform, task: TaskRow, flow: Flow, step: Step): Promise<Made> {
  const arrived = listArrived(flow, step)
  // Only what somebody typed can be refused; what was written for them is harmless.
  const typed = [...arrived.values()].flatMap(given => ('text' in given && !given.shows ? given.text : []))
  const failure = findRefusal(typed.join(' '))
  if (failure) return { failure }
  const seed = flow.seed + Number(step.id.slice(-4))
  return MAKERS[step.node.type]({ platform, task, step, arrived, seed, reader: flow.reader })
}
