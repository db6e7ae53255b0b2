import { logger } from '#/foundation/log/logger'

/** Parses JSON text. What is no text passes through; text that is not JSON or says "null" gives false. */
export function parseJson<Value = unknown>(value: unknown): Value | false {
  if (typeof value !== 'string') return value as Value
  try {
    return (JSON.parse(value) as Value) ?? false
  } catch (error) {
    logger.error('util', `parse json error: ${value}`, error)
    return false
  }
}
