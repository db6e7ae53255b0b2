import { availableMemory } from 'node:process'
import { Worker } from 'node:worker_threads'
import { bundleWorker, CACHE_FOLDER, WEIGHTS_FOLDER } from './bundleWorker'
import type { Jobs } from './jobs'
import type { Answer, Question } from './worker'

type Name = keyof Jobs

const IDLE_MS = 30_000
/** What the largest jobs take, with some to spare. */
const LEAST_MEMORY = 500 * 1024 * 1024

let worker: Promise<Worker> | undefined
let last: Promise<unknown> = Promise.resolve()
let waiting = 0
let idle: NodeJS.Timeout | undefined
let lastId = 0

/**
 * Has the worker look at photos or paint them, one job at a time. Gives nothing when that isn't possible here, without
 * weights or memory for example: whoever asks goes on without.
 */
export function askSight<N extends Name>(
  name: N,
  ...values: Parameters<Jobs[N]>
): Promise<Awaited<ReturnType<Jobs[N]>> | undefined> {
  clearTimeout(idle)
  waiting++
  const result = last
    .then(() => run(name, values))
    .catch(error => {
      console.error(`Sight could not do "${name}":`, error)
      return undefined
    })
  last = result.finally(() => {
    if (--waiting === 0) idle = setTimeout(rest, IDLE_MS).unref()
  })
  return result as Promise<Awaited<ReturnType<Jobs[N]>> | undefined>
}

async function run(name: Name, values: unknown[]): Promise<unknown> {
  if (availableMemory() < LEAST_MEMORY) throw new Error('There is too little memory')
  worker ??= start()
  const running = await worker.catch(error => {
    worker = undefined
    throw error
  })
  const question: Question = { id: ++lastId, name, values }
  return new Promise((resolve, reject) => {
    const end = (error: unknown) => {
      worker = undefined
      reject(error)
    }
    const exit = () => end(new Error('The worker ended'))
    running.once('error', end).once('exit', exit)
    running.once('message', ({ result, error }: Answer) => {
      running.off('error', end).off('exit', exit)
      if (error) reject(new Error(error))
      else resolve(result)
    })
    running.postMessage(question)
  })
}

async function start(): Promise<Worker> {
  const file = await bundleWorker()
  const worker = new Worker(file, {
    workerData: { weightsFolder: WEIGHTS_FOLDER, cacheFolder: CACHE_FOLDER },
  })
  // The process may end while the worker rests.
  worker.unref()
  return worker
}

function rest() {
  worker?.then(running => running.terminate())
  worker = undefined
}
