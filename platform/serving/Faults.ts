import type { NextFunction, Request, Response } from 'express'
import type { Id } from '#/foundation/api/records/common'

const MAX_WAIT_MS = 60_000

/** A fault that was ordered by hand: the next requests to an address go wrong in the named way. */
export type Fault = {
  /** A part of the address, such as "images/generate". */
  path: string
  /** How many requests it meets. */
  times: number
  /** Answer with this code and message… */
  code?: number
  msg?: string
  /** …or with this HTTP status, */
  status?: number
  /** or cut the line without any answer, */
  isSilent?: boolean
  /** or do what is asked, and cut the line before the answer. */
  isAnswerLost?: boolean
  /** Wait first, then go on as ordered (or as usual). */
  waitMs?: number
}

export class Faults {
  private list: (Fault & { userId?: Id })[] = []

  constructor(private readonly findCaller: (request: Request) => Id | undefined) {}

  /** With a user it meets only their requests. */
  order(fault: Partial<Fault>, userId?: Id) {
    if (typeof fault.path !== 'string' || !fault.path) return
    this.list.push({ ...fault, path: fault.path, times: Number(fault.times) || 1, userId })
  }

  clear() {
    this.list = []
  }

  readonly middleware = async (request: Request, response: Response, next: NextFunction) => {
    if (!this.list.length || request.path.startsWith('/platform/')) return next()
    const caller = this.findCaller(request)
    const fault = this.list.find(({ path, userId = caller }) => {
      return userId === caller && request.originalUrl.includes(path)
    })
    if (!fault) return next()
    fault.times--
    this.list = this.list.filter(({ times }) => times > 0)
    if (fault.waitMs)
      await new Promise(resolve => setTimeout(resolve, Math.min(MAX_WAIT_MS, Number(fault.waitMs) || 0)))
    // A browser sends a request again by itself when an open line ends before the first byte of an answer.
    const cut = () => request.socket.end('H')
    if (fault.isSilent) return void cut()
    if (fault.isAnswerLost) {
      response.end = () => {
        cut()
        return response
      }
    }
    const { status, code = status, msg = 'Ordered fault' } = fault
    if (code === undefined) return next()
    // A kept answer would outlive the fault.
    response.set('Cache-Control', 'no-store').status(Number(status) || 200)
    response.json({ code, msg, msg_cn: msg, key: null, data: null })
  }
}
