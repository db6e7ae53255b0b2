/*
 * Carries a planned flow through to its end. `advance` looks for waiting steps whose sources have
 * ended and starts or fails them; `start` makes the result and holds it back until the step's time
 * is up; `finish` or `fail` records and reports it, and then `advance` looks again. The state
 * lives in the flow's steps and in `flow.given`, so a run can be taken up from them after a
 * restart.
 */
import type { NodeResult } from '#/foundation/api/records/tasks'
import type { TaskRow } from '../keeping/World'
import type { Platform } from '../Platform'
import { ORDINARY_FAILURE } from '../runs/findRefusal'
import { keepResult } from '../runs/keepResult'
import { showImage } from '../show/showImage'
import { currentTime, SECOND_MS } from '../util/clock'
import { type Failure, type Flow, isSettled, type Step } from './Flow'
import { makeStep } from './makeStep'
import type { Made } from './Work'

/**
 * Runs each node as soon as all that feed it have ended, and tells in the node's own room how it went. Who lacks what a
 * failed node should have given fails too; all others go on. `end` hears how the final node ended.
 */
export function runFlow(platform: Platform, task: TaskRow, flow: Flow, end: (failure?: Failure) => void) {
  const { steps } = flow
  // Asked again when a timer fires: once the task has left this state, steps still pending change
  // nothing.
  const isOver = () => task.state !== 30

  const advance = () => {
    if (isOver()) return
    // Steps stand after their sources, so one pass carries a failure all the way down: the sheet
    // fails in the same round as a step between it and the failed one.
    for (const step of steps.filter(({ state }) => state === 'waiting')) {
      const before = steps.filter(({ id }) => step.feeds.some(({ from }) => from === id))
      if (!before.every(isSettled)) continue
      const missing = before.find(({ state }) => state === 'failed')
      if (missing) fail(step, missing.failure)
      else start(step)
    }
    if (steps.every(isSettled)) end(steps.find(({ isFinal }) => isFinal)?.failure)
  }

  const start = (step: Step) => {
    step.state = 'running'
    // A step taken up after a restart keeps its first start date. Having run 3 of its 8 seconds at
    // speed 1, it waits only 5 more.
    step.startDate ??= currentTime()
    const making = makeStep(platform, task, flow, step).then(made => {
      if ('picture' in made && made.picture) platform.files.prepare(made.picture.content)
      return made
    })
    // Whoever waits for it hears of a failure.
    making.catch(() => undefined)
    const spent = ((currentTime() - step.startDate) / SECOND_MS) * platform.speed
    platform.later(Math.max(0, step.seconds - spent), async () => {
      if (isOver()) return
      await making
        .then(made => finish(step, made))
        .catch(error => {
          console.error(error)
          fail(step)
        })
      advance()
    })
  }

  const finish = async (step: Step, made: Made) => {
    if ('failure' in made) return fail(step, made.failure)
    const { texts, picture } = made
    if (picture) {
      const { content, creationInfo } = picture
      // The step still counts as running while its result is being kept. Should the platform stop
      // here, the step is made again.
      const image = await keepResult(platform, task, content, { isStep: !step.isFinal, creationInfo })
      step.imageId = image.id
      if (step.isFinal) task.creationInfo = creationInfo
      for (const { id } of step.node.output) flow.given[id] = { file: `${task.job.folder}${image.image}` }
    }
    step.texts = texts?.map(({ id, text }) => ({ id, text, state: 0 }))
    // A final text node has both a picture and texts. The texts come second, so they are what its
    // ports give.
    for (const { id, text, shows } of texts ?? []) flow.given[id] = { text, shows }
    step.state = 'done'
    report(platform, task, step)
  }

  const fail = (step: Step, failure = ORDINARY_FAILURE) => {
    Object.assign(step, { state: 'failed', failure })
    report(platform, task, step)
  }

  // After a restart, what is done waits for whoever joins the rooms again.
  for (const step of steps) {
    if (isSettled(step)) report(platform, task, step)
    else if (step.state === 'running') start(step)
  }
  advance()
}

function report(platform: Platform, { traceId, userId }: TaskRow, step: Step) {
  const { realtime, world } = platform
  const { id: nodeId, texts, failure, node } = step
  const image = step.imageId ? world.images[step.imageId] : undefined
  const imageResp = image ? [showImage(platform, image, world.users[userId])] : []
  // A text node that has written nothing still names its outputs, each with an empty text and the
  // state -1.
  const missing =
    node.type === '2020' ? node.output.map(({ id }) => ({ id, text: '', state: -1 as const })) : []
  const result: NodeResult = { traceId, nodeId, imageResp, llmResp: texts ?? missing }
  realtime.send('node_app_base', `${traceId}_${nodeId}`, 'node_app_chain', result, failure)
}
