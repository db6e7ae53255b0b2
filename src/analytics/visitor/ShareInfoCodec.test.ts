// @vitest-environment happy-dom

import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type StartedPlatform, startPlatform } from '../../../platform/startPlatform'
import { ShareInfoCodec } from './ShareInfoCodec'

let platform: StartedPlatform

beforeAll(async () => {
  platform = await startPlatform()
  vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterAll(() => platform.close())

test('the server keeps all that was shared behind a short code', async () => {
  // `aeoGroupingId` has no place in a plain token, and `user_id` would lose its '-' and '_' there,
  // so an equal result proves that the server's code was used.
  const shared = { app_id: '42', type: 'app', aeoGroupingId: '99', user_id: 'not-plain_text' }
  const token = await ShareInfoCodec.encrypt(shared)
  expect(token).toMatch(/^\w{1,10}$/)
  expect(await ShareInfoCodec.decrypt(token)).toEqual(shared)
})

test('without the server the token itself holds letters and digits of the plain fields', async () => {
  platform.platform.faults.order({ path: '/short', times: 1, status: 500 })
  const token = await ShareInfoCodec.encrypt({ type: 'app', user_id: 'ab-12_c' })
  expect(token.length).toBeGreaterThan(10)
  // Nine fields give eight commas. `user_id` is the fifth, hence four commas before it, and its
  // '-' and '_' are dropped.
  expect(ShareInfoCodec.decodeString(token)).toBe(',,,,ab12c,app,,,')
  expect(await ShareInfoCodec.decrypt(token)).toMatchObject({ type: 'app', user_id: 'ab12c', app_id: '' })
})

test('a token that is none gives nothing', async () => {
  // With 12 characters it is too long for a short code, and the space is no digit of the alphabet,
  // so decoding throws and `decrypt` answers with an empty object.
  expect(await ShareInfoCodec.decrypt('not a token!')).toEqual({})
  expect(ShareInfoCodec.encodeString('')).toBe('0')
})
