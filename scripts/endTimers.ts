import { afterAll } from 'vitest'

// A test file's page goes as soon as its tests are done. What the client has put off until later would find no page
// then, and fail the whole run.

const timers = new Set<ReturnType<typeof setTimeout>>()
let isOver = false

function remember<Start extends typeof setTimeout | typeof setInterval>(start: Start): Start {
  const startAndRemember = (...values: Parameters<typeof setTimeout>) => {
    const timer = start(...values)
    if (isOver) clearTimeout(timer)
    timers.add(timer)
    return timer
  }
  return Object.assign(startAndRemember, start) as unknown as Start
}

globalThis.setTimeout = remember(globalThis.setTimeout)
globalThis.setInterval = remember(globalThis.setInterval)

afterAll(() => {
  isOver = true
  timers.forEach(clearTimeout)
})
