/*
 * Collects routes with their handlers and builds one Express router that wraps each returned value
 * in the same JSON envelope. Routes have to be declared before `createRouter` runs, because it
 * goes through the list once. A request passes the body parsers and then `reply`, which finds the
 * caller, reads a form, builds the `Call` and runs the handler. What is thrown on the way is meant
 * for `answerFailure`, which must be mounted behind the router.
 */
import { randomUUID } from 'node:crypto'
import express, { type NextFunction, type Request, type Response, type Router } from 'express'
import type { User } from '../keeping/World'
import { answerIn } from '../users/localName'
import { dropSession } from '../users/sessions'
import { isTooDeep } from '../util/readJson'
import { Call } from './Call'
import { CODE, Refusal } from './codes'
import { requiredFields } from './requiredFields'

type Method = 'get' | 'post' | 'patch' | 'delete'
type Answer<Caller> = (call: Call<Caller>) => unknown
type Routes<Caller> = Record<Method, (path: string, answer: Answer<Caller>) => void>
/**
 * `never` lets handlers for a signed-in user and for anyone share one list; `reply` casts the user
 * to match.
 */
type Route = { method: Method; path: string; isOpen: boolean; answer: Answer<never> }

/** The largest JSON is a whole workflow with its texts. Files come as forms. */
const JSON_LIMIT = '4mb'
const FORM_LIMIT = '110mb'

/**
 * The addresses of the platform. An answer returns the reply's `data`, or throws a Refusal.
 * Routes ask for a signed-in user, those of `open` answer anyone.
 */
export class Api implements Routes<User> {
  readonly routes: Route[] = []
  readonly get = this.declare<User>('get')
  readonly post = this.declare<User>('post')
  readonly patch = this.declare<User>('patch')
  readonly delete = this.declare<User>('delete')
  readonly open: Routes<User | undefined> = {
    get: this.declare('get', true),
    post: this.declare('post', true),
    patch: this.declare('patch', true),
    delete: this.declare('delete', true),
  }

  constructor(private readonly findCaller: (request: Request) => User | undefined) {}

  private declare<Caller>(method: Method, isOpen = false) {
    return (path: string, answer: Answer<Caller>) => {
      // `reply` makes sure that a caller is there wherever the answer expects one.
      this.routes.push({ method, path, isOpen, answer: answer as Answer<never> })
    }
  }

  createRouter(): Router {
    const router = express.Router()
    // Stands before the parsers, so that the answer to a body they refuse carries these headers
    // too.
    router.use(['/api', '/open-api', '/cmsapi', '/fe', '/warehouse'], (_request, response, next) => {
      response.set({ 'x-request-id': randomUUID(), 'Cache-Control': 'no-store' })
      next()
    })
    // Without `strict`, a bare text or number is a valid body as well. `verify` sees the raw bytes
    // before they are parsed.
    router.use(express.json({ limit: JSON_LIMIT, strict: false, verify: refuseDeepJson }))
    router.use(express.text({ limit: JSON_LIMIT }))
    // Leaves the form as a Buffer, by which `reply` tells it from JSON and text.
    router.use(express.raw({ limit: FORM_LIMIT, type: 'multipart/form-data' }))
    // "~" sorts behind all letters and digits, so fixed addresses stand before those with a parameter.
    const sortKey = ({ path }: Route) => path.replaceAll(':', '~')
    // Express tries routes in order: `/images/generate` must come before `/images/:id`, or
    // "generate" would be taken for an id.
    for (const route of this.routes.toSorted((a, b) => (sortKey(a) < sortKey(b) ? -1 : 1))) {
      router[route.method](route.path, (request, response) => this.reply(route, request, response))
    }
    // Has to stay behind the routes, since it throws for whatever under `/api` gets this far.
    router.use('/api', () => {
      throw new Refusal(404, 'There is nothing at this address')
    })
    return router
  }

  private async reply(route: Route, request: Request, response: Response) {
    const user = this.findCaller(request)
    if (!user && !route.isOpen) {
      const isOver = dropSession(response, request.header('cookie'))
      throw new Refusal(isOver ? CODE.SESSION_ENDED : CODE.NOT_SIGNED_IN, 'Please sign in first')
    }
    const form = Buffer.isBuffer(request.body) ? await readForm(request) : undefined
    const required = requiredFields(route.method, route.path)
    const call = new Call(request, response, user as never, { form, required })
    // Text fields are in the call's input already. Files are copied only now, after `Call` has
    // checked the required fields.
    for (const value of form?.values() ?? []) {
      if (typeof value === 'string') continue
      call.files.push({ name: value.name, type: value.type, bytes: Buffer.from(await value.arrayBuffer()) })
    }
    const data = await answerIn(request.header('x-language') ?? '', () => route.answer(call))
    // A handler may have answered through `call.response` itself; its return value is then
    // dropped. The message is read after the handler ran, so a handler can still change it.
    if (!response.headersSent) sendEnvelope(response, CODE.OK, call.message, data)
  }
}

function refuseDeepJson(_request: unknown, _response: unknown, body: Buffer) {
  if (isTooDeep(body)) throw new Refusal(CODE.BAD_PARAMETER, 'This request is nested too deeply')
}

async function readForm(request: Request): Promise<FormData> {
  const type = request.header('content-type') ?? ''
  try {
    // The content type carries the boundary between the parts, without which the form cannot be
    // split. `globalThis` is needed because `Response` is Express's type here.
    return await new globalThis.Response(request.body, { headers: { 'content-type': type } }).formData()
  } catch {
    throw new Refusal(CODE.BAD_PARAMETER, 'This form could not be read')
  }
}

function sendEnvelope(response: Response, code: number, msg: string, data: unknown) {
  response.json({ code, msg, msg_cn: msg, key: null, data: data ?? null })
}

// Express knows an error handler by its four parameters.
export function answerFailure(error: unknown, _request: Request, response: Response, _next: NextFunction) {
  if (response.headersSent) return void response.end()
  // Comes before the check of the status: the body parser marks an error thrown in `verify` with a
  // 4xx status, and the refusal's own message would be lost.
  if (error instanceof Refusal) {
    // Other refusals leave the HTTP status at 200, and clients tell them by the envelope's code.
    if (error.code === 404) response.status(404)
    return sendEnvelope(response, error.code, error.message, error.data)
  }
  // The body parsers' own errors carry a status, such as 413 for a body over the limit. An error
  // without one gives NaN, fails both comparisons and ends as 500.
  const status = Number((error as { status?: number }).status)
  if (status >= 400 && status < 500) {
    return sendEnvelope(response, CODE.BAD_PARAMETER, 'This request could not be read', null)
  }
  console.error(error)
  sendEnvelope(response.status(500), 500, 'Something went wrong on the platform', null)
}
