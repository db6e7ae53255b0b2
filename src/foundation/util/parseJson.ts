import { logger } from '#/foundation/log/logger'

/** Parses JSON text. What is no text passes through; text that is not JSON gives false. */
export function parseJson<Value = unknown>(value: unknown): Value | null | false {
  if (typeof value !== 'string') return value as Value
  try {
    return JSON.parse(value) as Value
  } catch (error) {
    logger.error('util', `parse json error: ${value}`, error)
    return false
  }
}

/** Whatever is not the text of a JSON list gives an empty list. */
export function parseJsonArray<Item = unknown>(text?: string | null): Item[] {
  const value = text && parseJson<Item[]>(text)
  return Array.isArray(value) ? value : []
}
