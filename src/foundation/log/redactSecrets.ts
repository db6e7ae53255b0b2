const SECRET_NAMES = /password|passwd|credential|secret|cookie|authorization|idtoken|accesstoken/i
// The server's answer codes are numbers; codes that people receive by e-mail are texts.
const SECRET_CODE_NAMES = /^(p_)?code$/i
const MAX_DEPTH = 6
const REDACTED = '[redacted]'

const isSecret = (name: string, value: unknown) =>
  SECRET_NAMES.test(name) || (SECRET_CODE_NAMES.test(name) && typeof value === 'string')

/** A copy of a record without passwords, e-mail codes and credentials. Errors and other objects stay themselves. */
export function redactSecrets(value: unknown, depth = 0): unknown {
  if (typeof value !== 'object' || value === null || depth > MAX_DEPTH) return value
  if (Array.isArray(value)) return value.map(item => redactSecrets(item, depth + 1))
  if (Object.getPrototypeOf(value) !== Object.prototype) return value
  return Object.fromEntries(
    Object.entries(value).map(([name, member]) => [
      name,
      isSecret(name, member) ? REDACTED : redactSecrets(member, depth + 1),
    ]),
  )
}
