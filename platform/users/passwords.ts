import { createHash, randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

const KEY_LENGTH = 32
// Low on purpose: the opening world hashes a dozen passwords at every fresh start.
const COST = { N: 1024 }

/** Clients send the MD5 digest of a password; the digest counts as the password. */
export function md5(text: string): string {
  return createHash('md5').update(text).digest('hex')
}

export function hashPassword(digest: string): string {
  const salt = randomBytes(16).toString('hex')
  return `${salt}:${scryptSync(digest, salt, KEY_LENGTH, COST).toString('hex')}`
}

export function isPassword(digest: string, stored: string): boolean {
  const [salt, key] = stored.split(':')
  if (!salt || !key) return false
  return timingSafeEqual(scryptSync(digest, salt, KEY_LENGTH, COST), Buffer.from(key, 'hex'))
}
