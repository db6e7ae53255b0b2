import type { Request, Response } from 'express'
import type { ListPage, PageInfo } from '#/foundation/api/records/common'
import { isRecord } from '../util/isRecord'
import { CODE, Refusal } from './codes'
import type { RequiredField } from './requiredFields'

const MAX_PAGE_SIZE = 100

export type SentFile = { name: string; type: string; bytes: Buffer }

/** One request with its caller. Whatever the client sent is read through typed readers: it may be anything. */
export class Call<Caller> {
  readonly files: SentFile[] = []
  /** Shown to the user together with the answer. */
  message = 'success'
  private readonly input: Record<string, unknown>

  constructor(
    readonly request: Request,
    readonly response: Response,
    readonly user: Caller,
    { form, required = [] }: { form?: FormData; required?: RequiredField[] } = {},
  ) {
    const body = isRecord(request.body) && !Buffer.isBuffer(request.body) ? request.body : {}
    const beside = required
      .filter(({ isInQuery }) => isInQuery)
      .map(({ name }) => [name, request.query[name]])
    this.input = {
      ...(request.method === 'GET' ? request.query : { ...body, ...Object.fromEntries(form ?? []) }),
      ...Object.fromEntries(beside),
      ...request.params,
    }
    for (const { name, value } of required) {
      const sent = this.input[name] ?? undefined
      if (sent === undefined || (value && String(sent) !== value))
        throw new Refusal(CODE.BAD_PARAMETER, `This request lacks "${name}"`)
    }
  }

  /** The fields of a JSON body. */
  get body(): Record<string, unknown> {
    return isRecord(this.request.body) ? this.request.body : {}
  }

  /** The list that was sent as the whole body. */
  get bodyList(): unknown[] {
    return Array.isArray(this.request.body) ? this.request.body : []
  }

  get origin(): string {
    return this.request.header('x-app-origin') ?? ''
  }

  /** The language in which the caller reads and writes, such as "pt_BR". */
  get language(): string {
    const locale = this.header('x-language')
    return /^[a-z]{2}-[A-Z]{2}$/.test(locale) ? locale.replace('-', '_') : ''
  }

  header(name: string): string {
    return this.request.header(name) ?? ''
  }

  text(name: string): string {
    const value = this.input[name]
    return typeof value === 'string' ? value : typeof value === 'number' ? String(value) : ''
  }

  /** A text that people wrote: trimmed, and refused when it is too long. */
  words(name: string, maxLength: number): string {
    const value = this.text(name).trim()
    if ([...value].length > maxLength) {
      throw new Refusal(CODE.BAD_PARAMETER, `Please keep this under ${maxLength} characters`)
    }
    return value
  }

  number(name: string, fallback = 0): number {
    const value = Number(this.text(name) || Number.NaN)
    return Number.isFinite(value) ? value : fallback
  }

  flag(name: string): boolean {
    return this.input[name] === true || this.input[name] === 'true'
  }

  isSent(name: string): boolean {
    return this.input[name] !== undefined
  }

  has(name: string): boolean {
    return this.input[name] !== undefined && this.input[name] !== ''
  }

  record(name: string): Record<string, unknown> {
    const value = this.input[name]
    return isRecord(value) ? value : {}
  }

  /** A list of texts; a query has them joined by ",". */
  texts(name: string): string[] {
    if (this.request.method === 'GET') return this.text(name).split(',').filter(Boolean)
    const value = this.input[name]
    return Array.isArray(value)
      ? value.filter(item => typeof item === 'string' || typeof item === 'number').map(String)
      : []
  }

  records(name: string): Record<string, unknown>[] {
    const value = this.input[name]
    return Array.isArray(value) ? value.filter(isRecord) : []
  }

  /** Cuts the asked page out of a list; `pageName` names a record that holds the page's fields. */
  page<Item extends { id: string }, Shown = Item>(
    items: Item[],
    show: (item: Item) => Shown,
    { size = 20, pageName = '' } = {},
  ): ListPage<Shown> {
    const query = pageName
      ? this.record(pageName)
      : { pageSize: this.text('pageSize'), lastValue: this.text('lastValue') }
    const pageSize = Math.min(MAX_PAGE_SIZE, Math.max(1, Math.trunc(Number(query.pageSize)) || size))
    const start = findStart(items, String(query.lastValue ?? ''))
    const shown = items.slice(start, start + pageSize)
    const end = start + shown.length
    const page: PageInfo = {
      lastValue: shown.length ? `${end}_${shown.at(-1)?.id}` : '',
      hasMore: end < items.length,
      pageSize,
      pageNum: Math.floor(start / pageSize) + 1,
      total: items.length,
    }
    return { list: shown.map(show), page }
  }
}

/** A cursor names the last item sent, and its place for the case that the item has gone since. */
function findStart(items: { id: string }[], cursor: string): number {
  if (!cursor) return 0
  const [, place, id] = /^(\d{1,9})_(.+)$/.exec(cursor) ?? []
  if (!place) throw new Refusal(CODE.BAD_PARAMETER, 'This page does not exist')
  const index = items.findIndex(item => item.id === id)
  return index < 0 ? Number(place) : index + 1
}
