/*
 * Turns the answers of a form into a flow that can be run, with its expected seconds and the size
 * of its result. The answers are read and checked first, then `planFlow` lays out the steps, and
 * `guessSize` looks back from the final step for a shape. Nothing is run or stored here.
 */
import type { SizeTag } from '#/foundation/api/records/common'
import type { App } from '../keeping/World'
import type { Platform } from '../Platform'
import { checkLength } from '../runs/checkLength'
import { readForm, readGraph, SIZES } from '../runs/formAnswers'
import { isRecord } from '../util/isRecord'
import { readJson } from '../util/readJson'
import { type Flow, type Given, listArrived, type Step } from './Flow'
import { countSeconds, planFlow } from './planFlow'

/** What there is to do when somebody runs a workflow with these answers. */
export function orderFlow(platform: Platform, app: App, nodeParam: unknown) {
  const answers = new Map<string, Given>()
  for (const { id, param } of Array.isArray(nodeParam) ? nodeParam.filter(isRecord) : []) {
    const answer = readAnswer(app, param)
    if (answer) answers.set(String(id), answer)
  }
  // Each run writes other texts than the one before.
  const runs = Object.values(platform.world.tasks).filter(({ appId }) => appId === app.id)
  // The number of the app's tasks so far is the seed: the first run gets 0, the third gets 2.
  const flow = planFlow(readGraph(app.node), answers, runs.length)
  const final = flow.steps.find(({ isFinal }) => isFinal)
  const { width, height } = (final && guessSize(platform, flow, final)) ?? SIZES[1]
  const creationInfo: SizeTag = `size:${width}*${height}`
  return { flow, seconds: countSeconds(flow), creationInfo }
}

function readAnswer({ id }: App, param: unknown): Given | undefined {
  const answer = readJson(String(param))
  if (!isRecord(answer)) return undefined
  const { text, imageUrl, path } = answer
  // A text wins over a picture, even an empty one. A picture without a path is looked for in the
  // app's own form folder.
  if (typeof text !== 'string')
    return imageUrl ? { file: `${path || `assets/application/app_${id}/form/`}${imageUrl}` } : undefined
  checkLength(text)
  return { text }
}

type Size = { width: number; height: number }

/** The shape of what is to come. A film has that of its first picture. */
function guessSize(platform: Platform, flow: Flow, step: Step): Size | undefined {
  const { form, canvasInfo, type } = step.node
  if (canvasInfo) return { width: canvasInfo.size.w, height: canvasInfo.size.h }
  if (type === '2010') {
    const size = readForm(form).find(item => item.type === 'size')
    return size && SIZES[size.sizeId]
  }
  // Text nodes have no shape and are passed over. Two joined films thus lead back through the
  // first film to its picture.
  const before = flow.steps.find(
    ({ id, node }) => node.type !== '2020' && step.feeds.some(({ from }) => from === id),
  )
  if (before) return guessSize(platform, flow, before)
  // No step has run yet, so what has arrived can only be an answer from the form, such as a photo.
  const [photo] = [...listArrived(flow, step).values()].flatMap(given => ('file' in given ? given.file : []))
  const content = photo ? platform.files.find(photo) : undefined
  return content?.kind === 'picture' ? content.sketch : undefined
}
