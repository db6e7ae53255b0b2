import type { EventRecord } from './EventRecord'

const LOGIN_REQUIRED_ACTIONS = ['optimize_success', 'optimize', 'save_app', 'fork_app', 'image_publish']
const REQUIRED_FIELDS = ['business_type', 'theme', 'action', 'distinct_id', 'time', 'sessionId'] as const

/** The first key, however deep, whose value is missing. */
function findEmptyKey(value: object): string | undefined {
  for (const [key, member] of Object.entries(value)) {
    if (member === null || member === undefined) return key
    const deeper = typeof member === 'object' ? findEmptyKey(member) : undefined
    if (deeper) return deeper
  }
  return undefined
}

/** Says what keeps a record from being of use to the warehouse; nothing when it is sound. */
export function findLostValue(record: EventRecord): string | undefined {
  const emptyKey = findEmptyKey(record)
  if (emptyKey) return emptyKey
  if (!record.user_id && !record.uniqueId) return 'user_id 和 uniqueId 不能同时为空'
  if (!record.user_id && LOGIN_REQUIRED_ACTIONS.includes(record.action))
    return '需要登录的埋点事件出现了userId为空值的情况'
  return REQUIRED_FIELDS.find(field => !record[field])
}
