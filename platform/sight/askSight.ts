import { type ChildProcess, fork } from 'node:child_process'
import { availableParallelism, freemem } from 'node:os'
import { compile } from '../compile'
import type { Jobs } from './jobs'
import type { Answer, Question } from './worker'

type Name = keyof Jobs
type Job = { question: Question; finish: (answer: Answer) => void }

const IDLE_MS = 30_000
const MOST_MS = 180_000
/** Half the machine stays free for everything else. */
const MOST_WORKERS = Math.max(1, Math.min(3, availableParallelism() >> 1))
/** What the largest jobs take, with some to spare. */
const LEAST_MEMORY = 500 * 1024 * 1024

const waiting: Job[] = []
const resting: ChildProcess[] = []
let working = 0
let idle: NodeJS.Timeout | undefined
let compiled: ReturnType<typeof compile> | undefined
let failures = 0

/** How often nobody could look so far: what was made meanwhile may lack what a look would have given. */
export const countFailedLooks = () => failures

/**
 * Has a worker look at photos or paint them. Workers start when they are first needed and end when nobody needs them.
 * Gives nothing when that isn't possible here, without weights or memory for example: whoever asks goes on without.
 */
export async function askSight<N extends Name>(
  name: N,
  ...values: Parameters<Jobs[N]>
): Promise<Awaited<ReturnType<Jobs[N]>> | undefined> {
  const { result, error } = await new Promise<Answer>(finish => {
    waiting.push({ question: { name, values }, finish })
    startNext()
  })
  if (error) {
    failures++
    console.error(`Sight could not do "${name}": ${error}`)
  }
  return result as Awaited<ReturnType<Jobs[N]>> | undefined
}

/** Whether workers are there already: then they may as well do what the server's own thread would have to. */
export function isSightAwake(): boolean {
  return working + resting.length > 0
}

async function startNext() {
  if (working >= MOST_WORKERS || !waiting.length) return
  if (isShortOfMemory() && !resting.length) {
    // Whoever works will be free soon. If nobody does, nobody will.
    if (!working) for (const { finish } of waiting.splice(0)) finish({ error: 'There is too little memory' })
    return
  }
  clearTimeout(idle)
  working++
  const { question, finish } = waiting.shift() as Job
  try {
    compiled ??= compile()
    const worker = resting.pop() ?? startWorker((await compiled).worker)
    finish(await run(worker, question))
  } catch (error) {
    compiled = undefined
    finish({ error: String(error) })
  }
  working--
  if (!working && !waiting.length) idle = setTimeout(endAll, IDLE_MS).unref()
  startNext()
}

/** A process of its own gives all memory back when it ends, and what holds it up holds up nobody else. */
function startWorker(file: string): ChildProcess {
  // Linux would keep a heap for each of its threads.
  const env = { ...process.env, MALLOC_ARENA_MAX: '2' }
  return fork(file, { serialization: 'advanced', execArgv: [], env })
}

function run(worker: ChildProcess, question: Question): Promise<Answer> {
  // The server may end while a worker rests, not while it works.
  worker.ref()
  worker.channel?.ref()
  return new Promise(resolve => {
    const end = () => {
      clearTimeout(limit)
      worker.off('message', answer).off('error', fail).off('exit', leave)
    }
    const answer = (given: Answer) => {
      end()
      worker.unref()
      worker.channel?.unref()
      resting.push(worker)
      resolve(given)
    }
    const fail = (error: unknown) => {
      end()
      worker.kill()
      resolve({ error: String(error) })
    }
    const leave = () => fail('The worker ended')
    const limit = setTimeout(() => fail('It took too long'), MOST_MS)
    worker.on('message', answer).on('error', fail).on('exit', leave)
    worker.send(question)
  })
}

/** Other systems count memory as taken that they would give back. */
function isShortOfMemory(): boolean {
  return process.platform === 'linux' && freemem() < LEAST_MEMORY
}

function endAll() {
  for (const worker of resting.splice(0)) worker.kill()
}
