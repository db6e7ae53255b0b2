import sharp from 'sharp'
import { jobs } from './jobs'

export type Question = { name: keyof typeof jobs; values: unknown[] }
export type Answer = { result?: unknown; error?: string }

// Every picture is another one: remembering steps would cost hundreds of megabytes and help nobody.
sharp.cache(false)

process.on('message', async ({ name, values }: Question) => {
  let answer: Answer
  try {
    const job = jobs[name] as (...values: unknown[]) => Promise<unknown>
    answer = { result: await job(...values) }
  } catch (error) {
    answer = { error: error instanceof Error ? (error.stack ?? error.message) : String(error) }
  }
  // Whoever asked may have gone meanwhile: that is no failure.
  process.send?.(answer, undefined, undefined, () => {})
})

// Whoever asked is gone.
process.on('disconnect', () => process.exit())
