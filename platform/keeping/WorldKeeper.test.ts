/*
 * Runs whole platforms against one temporary data folder and checks what survives on disk when
 * they close. Changes go in through a client over HTTP; results are read from the answers, the
 * world in memory and the folder's file names. Each platform is closed before the next one starts
 * on the same folder, since the later one reads what the earlier one saved.
 */
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, expect, test, vi } from 'vitest'
import { TestClient } from '../serving/testClient'
import { startPlatform } from '../startPlatform'

const dataFolder = mkdtempSync(join(tmpdir(), 'lunor-kept-'))
// The path is reused but not made again, so the second test starts without a folder there.
afterEach(() => rmSync(dataFolder, { recursive: true, force: true }))

test('a platform that cannot save says so, goes on, and saves when it can again', async () => {
  const complain = vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(console, 'info').mockImplementation(() => {})
  const { url, platform, close } = await startPlatform({ dataFolder })
  const client = new TestClient(url)
  rmSync(dataFolder, { recursive: true, force: true })
  // A plain file at the folder's path makes every write below it fail.
  writeFileSync(dataFolder, 'Nothing can be kept in a file.')
  await client.signIn('free@example.com')
  await vi.waitFor(() => expect(complain).toHaveBeenCalledOnce())
  expect((await client.ask('GET /api/user/v2/accounts')).code).toBe(0)
  rmSync(dataFolder)
  // No request follows the removal, so the change is reported by hand before closing.
  platform.noteChange()
  await close()
  // The exact list also rules out leftover drafts.
  expect(readdirSync(dataFolder)).toEqual(['world.json'])
})

test('a stopped platform goes on where it was, unless a fresh one is asked for', async () => {
  const first = await startPlatform({ dataFolder })
  const client = new TestClient(first.url)
  await client.signIn('free@example.com')
  await client.ask('POST /api/interaction/v1/follow/1810000000000000002', { addition: true })
  await first.close()
  const followsOf = ({ platform }: typeof first) => platform.world.users['1810000000000000102'].follows
  const second = await startPlatform({ dataFolder })
  expect(followsOf(second)).toContain('1810000000000000002')
  await second.close()
  const fresh = await startPlatform({ dataFolder, isFresh: true })
  expect(followsOf(fresh)).not.toContain('1810000000000000002')
  await fresh.close()

  vi.spyOn(console, 'warn').mockImplementation(() => {})
  // JSON that breaks off cannot be parsed; the damaged file must survive under another name beside
  // a new save.
  writeFileSync(join(dataFolder, 'world.json'), '{"users":')
  const afterDamage = await startPlatform({ dataFolder })
  await afterDamage.close()
  expect(readdirSync(dataFolder).sort()).toEqual(['world.json', 'world.json.unreadable'])
})
