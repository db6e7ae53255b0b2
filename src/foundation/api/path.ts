/** Makes any text one segment of an address, so that an id or a file name from outside cannot lead elsewhere. */
export function encodeSegment(text: string): string {
  // Browsers resolve "." and ".." even in their encoded form; encoded twice they are an unknown name.
  const isDotSegment = text === '.' || text === '..'
  return encodeURIComponent(isDotSegment ? text.replaceAll('.', '%2E') : text)
}

/**
 * Writes the address of a request. Every value is encoded: ids come from links and must not lead elsewhere.
 *
 *     path`/api/resources/v1/posts/${postId}`
 */
export function path(parts: TemplateStringsArray, ...values: (string | number)[]): string {
  return String.raw({ raw: parts }, ...values.map(value => encodeSegment(String(value))))
}

/** For the few requests that carry a query beside their body. */
export function withQuery(address: string, query: Record<string, string | number | boolean>): string {
  const entries = Object.entries(query).map(([name, value]) => [name, String(value)])
  return `${address}?${new URLSearchParams(entries)}`
}
