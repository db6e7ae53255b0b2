const URL_SAFE = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_-'

/** A random text that needs no encoding in an address. */
export function randomId(length = 21): string {
  return Array.from(
    crypto.getRandomValues(new Uint8Array(length)),
    byte => URL_SAFE[byte % URL_SAFE.length],
  ).join('')
}
