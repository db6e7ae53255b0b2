import { create } from 'zustand'
import { redactSecrets } from '#/foundation/log/redactSecrets'

interface ConsoleRecord {
  id: string
  title: string
  text: string
}

const LIMIT = 200
const TITLE_LIMIT = 80
const TEXT_LIMIT = 20_000
const LEVELS = ['log', 'info', 'warn', 'error'] as const

/** What the page has said and asked the server for, the newest first. */
export const usePageConsole = create<{ records: ConsoleRecord[] }>(() => ({ records: [] }))

function add(title: string, text: string): void {
  const time = new Date().toLocaleTimeString()
  const record = { id: crypto.randomUUID(), title: `${time} — ${title}`, text: text.slice(0, TEXT_LIMIT) }
  // Views that are being drawn write to the console, too, and may not change another one meanwhile.
  queueMicrotask(() =>
    usePageConsole.setState(({ records }) => ({ records: [record, ...records].slice(0, LIMIT) })),
  )
}

/** Listens to the console and the requests of the page, for those who have no other way to see them. */
export function recordPage(): () => void {
  const { log, info, warn, error } = console
  const { fetch } = window
  for (const level of LEVELS) {
    const write = console[level]
    console[level] = (...values: unknown[]) => {
      write.apply(console, values)
      const text = values.map(describe).join(' ')
      add(`${level}: ${text.slice(0, TITLE_LIMIT)}`, text)
    }
  }
  window.fetch = async (input, init) => {
    const start = performance.now()
    const { href, pathname } = new URL(input instanceof Request ? input.url : input, location.href)
    const request = `${init?.method ?? 'GET'} ${pathname}`
    const tell = (answer: string, text: string) =>
      add(`${answer} ${request} (${Math.round(performance.now() - start)} ms)`, `${href}\n\n${text}`)
    try {
      const response = await fetch(input, init)
      void readAnswer(response.clone()).then(text => tell(String(response.status), text))
      return response
    } catch (reason) {
      tell('no answer', describe(reason))
      throw reason
    }
  }
  return () => {
    Object.assign(console, { log, info, warn, error })
    window.fetch = fetch
  }
}

async function readAnswer(response: Response): Promise<string> {
  if (!response.headers.get('content-type')?.includes('json')) return ''
  return response.json().then(describe, describe)
}

function describe(value: unknown): string {
  if (typeof value === 'string') return value
  if (value instanceof Error) return value.stack ?? String(value)
  try {
    return JSON.stringify(redactSecrets(value), null, 2) ?? String(value)
  } catch {
    return String(value)
  }
}
