import { spawn } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { findChromium } from '../scripts/prepare.mjs'

const OPTIONS = ['--headless=new', '--no-first-run', '--disable-gpu', '--disable-extensions']

/**
 * A Chromium that nobody listens to. Test tools follow their pages' console and network. Each message then has the
 * browser read large scripts once more to name its place, which took a third of the time until the first card, and
 * each collection of garbage has it copy the pictures that go.
 */
export async function openBareBrowser() {
  const profile = await mkdtemp(join(tmpdir(), 'bare-browser-'))
  const sandbox = process.getuid?.() === 0 ? ['--no-sandbox'] : []
  const program = spawn(
    await findChromium({ isWhole: true }),
    [...OPTIONS, ...sandbox, `--user-data-dir=${profile}`, '--remote-debugging-pipe', 'about:blank'],
    { stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'] },
  )
  const hasEnded = new Promise(resolve => program.once('exit', resolve))
  const [, , , input, output] = program.stdio
  const answers = new Map()
  let text = ''
  output.setEncoding('utf8').on('data', part => {
    const messages = (text + part).split('\0')
    text = messages.pop()
    for (const { id, result, error } of messages.map(message => JSON.parse(message))) {
      const answer = answers.get(id)
      answers.delete(id)
      if (error) answer?.reject(new Error(error.message))
      else answer?.resolve(result)
    }
  })

  let count = 0
  const send = (method, params = {}, sessionId) =>
    new Promise((resolve, reject) => {
      answers.set(++count, { resolve, reject })
      input.write(`${JSON.stringify({ id: count, method, params, sessionId })}\0`)
    })

  return {
    /** An empty page. `send` speaks to it, `run` answers what a function of its own gives there. */
    async openPage() {
      const { targetId } = await send('Target.createTarget', { url: 'about:blank' })
      const { sessionId } = await send('Target.attachToTarget', { targetId, flatten: true })
      const sendToPage = (method, params) => send(method, params, sessionId)
      return {
        send: sendToPage,
        async run(task) {
          const wanted = { expression: `(${task})()`, awaitPromise: true, returnByValue: true }
          const { result, exceptionDetails } = await sendToPage('Runtime.evaluate', wanted)
          if (exceptionDetails)
            throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text)
          return result.value
        },
        close: () => send('Target.closeTarget', { targetId }),
      }
    },
    async close() {
      await send('Browser.close')
      await hasEnded
      await rm(profile, { recursive: true, force: true, maxRetries: 5 })
    },
  }
}
