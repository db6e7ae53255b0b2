/*
 * Takes in batches of events and error reports, and counts a user's events on request. readBatch
 * turns whatever was posted into events of one shape, which are kept in the world and later
 * searched by countEvents. Events and reports are both capped, with the oldest dropped first.
 */
import type { Id } from '#/foundation/api/records/common'
import type { BehaviorQuery } from '#/foundation/api/records/people'
import type { AnalyticsEvent } from '../keeping/World'
import type { Platform } from '../Platform'
import type { Api } from '../serving/Api'
import { readCondition } from '../users/readCondition'
import { currentTime, dateText } from '../util/clock'
import { isRecord } from '../util/isRecord'
import { readJson } from '../util/readJson'

const KEPT_EVENTS = 20_000
const KEPT_REPORTS = 500
const KEPT_LENGTH = 20_000

/** The data warehouse, what it counts for a user, and reports of errors. */
export function answerAnalytics({ open, post }: Api, { world }: Platform) {
  // Built once from the stored events. Ids stay in the set after their events are dropped, so a
  // late repeat is still recognised until the next start.
  const known = new Set(world.events.map(event => event.distinct_id))

  open.post('/warehouse/events', ({ request }) => {
    for (const event of readBatch(request.body)) {
      // The page sends once more what it could not be sure of.
      if (known.has(event.distinct_id)) continue
      known.add(event.distinct_id)
      world.events.push(event)
    }
    // Cuts from the front: with 20,005 events the five oldest go.
    world.events.splice(0, Math.max(0, world.events.length - KEPT_EVENTS))
  })

  open.post('/warehouse/errors', ({ request, user }) => {
    world.reports.push({ userId: user?.id ?? '', date: dateText(), body: shorten(request.body) })
    world.reports.splice(0, Math.max(0, world.reports.length - KEPT_REPORTS))
  })

  post('/api/resources/statistic/v1/user-behaviour', ({ user, bodyList }) => {
    const queries = bodyList.filter(isRecord) as unknown as BehaviorQuery[]
    return queries.map(query => ({ ...query, totalValue: countEvents(user.id, query) }))
  })

  function countEvents(userId: Id, { action, properties }: BehaviorQuery): number {
    const wanted = isRecord(properties) ? properties : {}
    // `expr` is a condition for readCondition; every other property must equal the event's. Both
    // sides are compared as text, so 3 matches '3'.
    const { expr, ...values } = wanted
    const holds = readCondition(typeof expr === 'string' ? expr : '')
    return world.events.filter(event => {
      if (event.user_id !== userId || event.action !== action) return false
      const matches = Object.entries(values).every(
        ([name, value]) => String(event.properties[name]) === String(value),
      )
      return matches && holds(event.properties)
    }).length
  }
}

function readBatch(body: unknown): AnalyticsEvent[] {
  // The body may be text or already parsed, and a single record counts as a batch of one.
  const parsed = typeof body === 'string' ? readJson(body) : body
  const records = Array.isArray(parsed) ? parsed : [parsed]
  return records.filter(isRecord).flatMap(record => {
    const { theme, action, distinct_id, time, user_id, properties } = record
    // A malformed or oversized event is dropped alone; the rest of its batch is kept.
    if (typeof action !== 'string' || typeof distinct_id !== 'string') return []
    if (JSON.stringify(record).length > KEPT_LENGTH) return []
    return {
      theme: String(theme),
      action,
      distinct_id,
      time: Number(time) || currentTime(),
      user_id: String(user_id ?? ''),
      properties: isRecord(properties) ? properties : {},
    }
  })
}

/** What is kept of a report: all of it, or the beginning of a long one. */
function shorten(body: unknown): unknown {
  // JSON.stringify gives undefined for an undefined body, hence the fallback. A long object is
  // kept as cut text, a short one unchanged.
  const text = typeof body === 'string' ? body : (JSON.stringify(body) ?? '')
  return text.length > KEPT_LENGTH ? `${text.slice(0, KEPT_LENGTH)}…` : body
}
