import { TestClient } from '../platform/serving/testClient'
import type { createAccount as create } from '../platform/users/createAccount'

export type Wishes = { like?: string; credits?: number; runs?: number } & Record<string, unknown>
/** With somebody at another device of theirs, who is signed in already. */
export type Account = ReturnType<typeof create> & { client: TestClient }

/** Requests outside of a page find neither `app.localhost` nor `desktop.localhost`. */
const SERVER = `http://localhost:${process.env.E2E_PORT}`

/** Somebody whom no other journey knows, with what this one needs: see "Make things happen" in docs/platform.md. */
export async function createAccount(wishes: Wishes = {}): Promise<Account> {
  const client = new TestClient(SERVER)
  const { code, msg, data } = await client.ask<ReturnType<typeof create>>('POST /platform/accounts', wishes)
  if (code !== 0) throw new Error(msg)
  await client.signIn(data.email)
  return { ...data, client }
}
