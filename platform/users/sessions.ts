/*
 * Ties a browser to a user by a random token, kept in a cookie and as a key of `world.sessions`,
 * whose value is the user's id. Requests are matched by reading the cookie header directly.
 */
import { randomBytes } from 'node:crypto'
import type { Response } from 'express'
import type { User, World } from '../keeping/World'

const COOKIE = 'lunor_session'
const LIFETIME_MS = 400 * 24 * 60 * 60 * 1000

function readToken(cookies = ''): string {
  const cookie = cookies.split(/; */).find(part => part.startsWith(`${COOKIE}=`))
  return cookie?.slice(COOKIE.length + 1) ?? ''
}

export function findSessionUser(world: World, cookies: string | undefined): User | undefined {
  const token = readToken(cookies)
  // `Object.hasOwn` keeps a cookie such as `constructor` from finding something inherited by the
  // object.
  const userId = Object.hasOwn(world.sessions, token) ? world.sessions[token] : undefined
  const user = userId ? world.users[userId] : undefined
  // A frozen user counts as signed out, though the session itself stays stored.
  return user?.isFrozen ? undefined : user
}

export function startSession(world: World, response: Response, user: User) {
  const token = randomBytes(24).toString('base64url')
  world.sessions[token] = user.id
  response.cookie(COOKIE, token, { httpOnly: true, sameSite: 'lax', path: '/', maxAge: LIFETIME_MS })
}

/** Forgets a session that is over. False: the caller never had one. */
export function dropSession(response: Response, cookies: string | undefined): boolean {
  // Clears only the browser's cookie; `endSession` removes the stored entry too.
  if (!readToken(cookies)) return false
  response.clearCookie(COOKIE, { path: '/' })
  return true
}

export function endSession(world: World, response: Response, cookies: string | undefined) {
  delete world.sessions[readToken(cookies)]
  response.clearCookie(COOKIE, { path: '/' })
}
