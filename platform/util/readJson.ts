const MAX_DEPTH = 64
const [QUOTE, BACKSLASH, OPEN_LIST, CLOSE_LIST, OPEN_RECORD, CLOSE_RECORD] = Buffer.from('"\\[]{}')

/** Nested without end, JSON can be read but not written again, which would end the platform when it saves. */
export function isTooDeep(json: Uint8Array): boolean {
  let depth = 0
  let isText = false
  for (let index = 0; index < json.length; index++) {
    const byte = json[index]
    if (isText) {
      if (byte === BACKSLASH) index++
      else if (byte === QUOTE) isText = false
    } else if (byte === QUOTE) isText = true
    else if (byte === OPEN_LIST || byte === OPEN_RECORD) {
      if (++depth > MAX_DEPTH) return true
    } else if (byte === CLOSE_LIST || byte === CLOSE_RECORD) depth--
  }
  return false
}

/** Reads JSON from outside; `undefined` where it cannot be used. */
export function readJson(text: string): unknown {
  try {
    return isTooDeep(Buffer.from(text)) ? undefined : JSON.parse(text)
  } catch {
    return undefined
  }
}
