import type { ApiResponse } from '#/foundation/api/records/common'
import { AppOrigin } from '#/foundation/config/AppOrigin'
import { brandConfig } from '#/foundation/config/brandConfig'
import { authEvents } from '#/foundation/events/authEvents'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { changeClock } from '#/foundation/state/changeClock'
import { currentUser, watchUser } from '#/foundation/state/currentUser'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { serverClock } from '#/foundation/util/serverClock'
import type { ApiExchange, TransportReply } from './ApiExchange'
import { deliveryChannel } from './deliveryChannel'
import { NOT_SIGNED_IN_CODE } from './errorText'
import { handleReply } from './handleReply'
import { prepareRequest, withLanguage } from './prepareRequest'
import { requestCache } from './requestCache'

const DEFAULT_TIMEOUT_MS = 20_000

export type HttpCall = {
  /** A path of the platform, or an absolute address. */
  url: string
  /** The query of a GET, else the body. */
  data?: unknown
  headers?: Record<string, string>
  config?: {
    /** Answers from the request cache for five minutes. For GET only. */
    cache?: boolean
    /** In milliseconds. */
    timeout?: number
    signal?: AbortSignal
    /** False sends no cookies. */
    withCredentials?: boolean
    responseType?: 'json' | 'text' | 'blob'
    /** The user sees nothing of the answer yet: it counts as no visit. */
    isUnseen?: boolean
    /** It is sent even if the page is left at once: for small changes that show before the server has answered. */
    keepalive?: boolean
  }
}

function getAppOrigin(): string {
  const testOrigin = localStorage.getItem(STORAGE_KEYS.APP_ORIGIN_FOR_TEST)
  return Object.values(AppOrigin).find(origin => origin === testOrigin) ?? brandConfig.appOrigin
}

function getAppVersion(): string {
  const version = localStorage.getItem(STORAGE_KEYS.APP_VERSION) ?? hostBridge.getAppVersion?.() ?? ''
  // A damaged value that can't stand in a header would stop every request.
  return /^[ -~]*$/.test(version) ? version : ''
}

// A change of language or version loads the page anew, so these hold as long as it lives.
const clientType = platform.clientType()
const FIXED_HEADERS: Record<string, string> = {
  'Content-Type': 'application/json; charset=UTF-8;',
  ...(clientType && { 'X-Client-type': clientType }),
  'X-Language': currentLocale(),
  'X-App-Version': getAppVersion(),
  'X-App-Origin': getAppOrigin(),
}

function buildUrl(path: string, query: unknown): string {
  const url = new URL(path, `${window.location.origin}/`)
  for (const [name, value] of Object.entries(query ?? {})) {
    for (const item of Array.isArray(value) ? value : [value]) {
      if (item !== undefined && item !== null) url.searchParams.append(name, String(item))
    }
  }
  return url.href
}

function buildBody(data: unknown, headers: Headers): BodyInit | undefined {
  if (data === undefined) return undefined
  if (!(data instanceof FormData)) return JSON.stringify(data)
  // The browser names the boundary between the parts itself.
  headers.delete('Content-Type')
  return data
}

async function readBody(response: Response, type: 'json' | 'text' | 'blob' = 'json'): Promise<unknown> {
  if (type === 'blob') return response.blob()
  const text = await response.text()
  if (type === 'text') return text
  try {
    return JSON.parse(text) ?? text
  } catch {
    return text
  }
}

/** Fetches within the call's time. Rejects with nothing when no reply came, and as cancelled when it was. */
async function transport(
  url: string,
  init: RequestInit,
  config: HttpCall['config'] = {},
): Promise<TransportReply> {
  const { signal, timeout = DEFAULT_TIMEOUT_MS, responseType } = config
  const controller = new AbortController()
  const cancel = () => controller.abort()
  const timer = setTimeout(cancel, timeout)
  signal?.addEventListener('abort', cancel)
  if (signal?.aborted) cancel()
  try {
    const response = await fetch(url, { ...init, signal: controller.signal })
    serverClock.follow(response.headers.get('Date'), init.method === 'GET')
    const body = await readBody(response, responseType)
    return { status: response.status, headers: response.headers, body }
  } catch {
    if (!signal?.aborted) return await Promise.reject()
    throw new DOMException('The request was cancelled', 'AbortError')
  } finally {
    clearTimeout(timer)
    signal?.removeEventListener('abort', cancel)
  }
}

async function send<Data>(method: ApiExchange['method'], call: HttpCall): Promise<ApiResponse<Data>> {
  const { url, config } = call
  // Nothing is spent or said in the name of somebody who hasn't asked for it.
  if (method !== 'GET' && !currentUser.hasSession()) throw new Error('Another user has signed in')
  const isSameUser = watchUser()
  const askedAt = changeClock.now()
  const data = prepareRequest(method, url, call.data)
  const channel = { 'X-Delivery-Channel': deliveryChannel.name }
  const headers = new Headers({ ...FIXED_HEADERS, ...channel, ...call.headers })
  const isGet = method === 'GET'
  const reply = await transport(
    buildUrl(url, isGet ? data : undefined),
    {
      method,
      headers,
      body: isGet ? undefined : buildBody(data, headers),
      credentials: config?.withCredentials === false ? 'omit' : 'include',
      keepalive: config?.keepalive,
    },
    config,
  )
  if (reply.status < 200 || reply.status > 299) {
    logger.error(LogCategory.NETWORK_ERROR, `NETWORK_ERROR_${reply.status}`, reply)
    throw reply
  }
  const exchange = { ...reply, method, url, data, isUnseen: config?.isUnseen } as ApiExchange
  // A cookie can run out before its session does. What is only read says so at the next start.
  const isRefused = !isGet && exchange.body?.code === NOT_SIGNED_IN_CODE
  if (isRefused && currentUser.id && isSameUser()) authEvents.emit('sessionDoubted')
  // Lists carry the likes and follows of who has asked: the next user must not find them, nor who changes them meanwhile.
  const isCached = isGet && config?.cache === true && isSameUser() && changeClock.now() === askedAt
  return (await handleReply(exchange, isCached)) as ApiResponse<Data>
}

async function readCached<Data>({ url, data, config }: HttpCall): Promise<ApiResponse<Data> | undefined> {
  if (!config?.cache) return undefined
  const reply = await requestCache.read({ url, data: withLanguage('GET', url, data) })
  return reply as ApiResponse<Data> | undefined
}

/**
 * The one way to the platform's API. A refusal resolves like a success: test `code`.
 * Error statuses reject with `{ status, headers, body }`, time-outs and lost connections with nothing;
 * `errorText` has the words for all of them.
 */
export const httpClient = {
  async get<Data>(call: HttpCall): Promise<ApiResponse<Data>> {
    const askedAt = changeClock.now()
    const reply = (await readCached<Data>(call)) ?? (await send<Data>('GET', call))
    changeClock.date(reply, askedAt)
    return reply
  },
  post: <Data>(call: HttpCall): Promise<ApiResponse<Data>> => send<Data>('POST', call),
  patch: <Data>(call: HttpCall): Promise<ApiResponse<Data>> => send<Data>('PATCH', call),
  del: <Data>(call: Omit<HttpCall, 'data'>): Promise<ApiResponse<Data>> => send<Data>('DELETE', call),
}
