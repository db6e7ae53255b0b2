import { parentPort } from 'node:worker_threads'
import { jobs } from './jobs'

export type Question = { id: number; name: keyof typeof jobs; values: unknown[] }
export type Answer = { id: number; result?: unknown; error?: string }

parentPort?.on('message', async ({ id, name, values }: Question) => {
  let answer: Answer
  try {
    const job = jobs[name] as (...values: unknown[]) => Promise<unknown>
    answer = { id, result: await job(...values) }
  } catch (error) {
    answer = { id, error: error instanceof Error ? (error.stack ?? error.message) : String(error) }
  }
  parentPort?.postMessage(answer)
})
